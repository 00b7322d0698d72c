namespace Orvel.TouchInput.Transformables;

/// <summary>Tracks each finger on the screen with a <see cref="FingerComponent"/>, and lends these to objects that are moved with fingers.</summary>
[FrameRank(-1002)]
public partial class FingerController : Behaviour
{
    public const int MaxFingerCount = 5;

    private readonly List<FingerComponent> _availableFingers = [];
    private readonly Queue<FingerComponent> _inactiveFingers = [];
    private readonly Dictionary<int, FingerComponent> _activeFingers = [];

    /// <summary>True when a finger is down that hasn't been lent to an object.</summary>
    public bool FingerIsAvailable => _availableFingers.Count > 0;

    /// <summary>Updates which fingers are down. Called once per frame, and whenever an object needs the current state immediately.</summary>
    public void UpdateFingers()
    {
        foreach (var finger in Touches.Fingers)
        {
            if (finger.Phase == FingerPhase.Began) Begin(finger.Id);
            else if (!finger.IsDown) End(finger.Id);
        }
    }

    /// <summary>Lends the finger that came last.</summary>
    public FingerComponent GetAvailableFinger() => Lend(_availableFingers.Count - 1);

    /// <summary>Lends a certain finger; null when it isn't free.</summary>
    public FingerComponent? GetFinger(int fingerId)
    {
        var index = _availableFingers.FindLastIndex(finger => finger.FingerId == fingerId);
        return index < 0 ? null : Lend(index);
    }

    /// <summary>Takes a finger back.</summary>
    public void SetFingerAvailable(FingerComponent? finger)
    {
        if (!finger.Exists()) return;
        finger.SetOnFingerEnded(null);
        // A finger that has lifted in the meantime is already among the inactive ones.
        if (finger.IsActive) _availableFingers.Add(finger);
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < MaxFingerCount; i++)
        {
            var finger = new SceneObject(FormattableString.Invariant($"Finger{i}"), Transform).Add<FingerComponent>();
            finger.SetCamera(Camera.Main);
            _inactiveFingers.Enqueue(finger);
        }
    }

    protected override void OnFrame() => UpdateFingers();

    protected override void OnDestroy()
    {
        _availableFingers.Clear();
        _inactiveFingers.Clear();
        _activeFingers.Clear();
    }

    private void Begin(int id)
    {
        if (_activeFingers.ContainsKey(id) || !_inactiveFingers.TryDequeue(out var finger)) return;
        finger.SetFingerId(id);
        _availableFingers.Add(finger);
        _activeFingers.Add(id, finger);
    }

    private void End(int id)
    {
        if (!_activeFingers.Remove(id, out var finger)) return;
        finger.OnFingerEnded();
        finger.SetInactive();
        _availableFingers.Remove(finger);
        _inactiveFingers.Enqueue(finger);
    }

    private FingerComponent Lend(int index)
    {
        var finger = _availableFingers[index];
        _availableFingers.RemoveAt(index);
        finger.Transform.LocalRotation = Quaternion.Identity;
        finger.Transform.LocalScale = Vector3.One;
        return finger;
    }
}
