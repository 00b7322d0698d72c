namespace Orvel.Animations;

/// <summary>Event assets by keys.</summary>
public sealed partial class ScriptableStringAnimatorEventPairings : DataAsset
{
    [Copied] public List<StringEventPair> _stringEventPairs = [];

    /// <summary>An empty pair for a key that isn't there, letter for letter.</summary>
    public StringEventPair Find(string key) => _stringEventPairs.Find(pair => pair.Key == key) ?? new StringEventPair("");

    public sealed record StringEventPair(
        string Key, ScriptableAnimatorStateEvent? AnimatorStateEvent = null, ScriptableAnimatorStateMachineEvent? AnimatorStateMachineEvent = null);
}

/// <summary>Lets a clip's event raise event assets by their key, with the state that one layer is in.</summary>
public sealed partial class AnimatorStateEventInvokerBehaviour : Component
{
    [Copied] public Animator? _animator;
    [Copied] public int _layerIndex;
    [Copied] public ScriptableStringAnimatorEventPairings? _stringEventPairs;

    public void InvokeEvent(string eventKey)
    {
        if (_stringEventPairs?.Find(eventKey) is not { } pair || !_animator.Exists()) return;
        var state = _animator.StateOf(_layerIndex);
        pair.AnimatorStateEvent?.Invoke(new AnimatorStateEventArgs().Fill(_animator, state, _layerIndex));
        pair.AnimatorStateMachineEvent?.Invoke(new AnimatorStateMachineEventArgs(_animator, state.PathHash));
    }
}
