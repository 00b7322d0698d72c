using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>Has a draft of the board kept soon after a child has done something to it, and never while something is held.</summary>
internal sealed class DraftKeeper
{
    /// <summary>Seconds from the first touch that isn't kept yet.</summary>
    private const float Delay = 3f;

    private BuilderModeContext? _builder;
    private float? _due;

    public void Initialize(BuilderModeContext builder)
    {
        _builder = builder;
        TouchManager.Instance.OnTouchEnded += OnTouchEnded;
    }

    public void Update(float deltaTime)
    {
        if (_builder is not { IsFirstFTUXStep: false, CurrentState: BuilderModePlayState or BuilderModePaintingState }) return;
        if ((_due -= deltaTime) is not <= 0f || TrackDraft.IsBeingWritten) return;
        if (_builder.StageElementsAccessor is not { GridObjectManager: { SelectedGridObject: null } board } stage) return;
        _due = null;

        // What was blown up is gone, and the track that lies on the disk stays until another one takes its place.
        if (board.IsEmptyMap()) TrackDraft.Discard();
        else TrackDraft.Keep(stage.Stage);
    }

    public void CleanUp()
    {
        _builder = null;
        if (!TouchManager.IsInstanceNull) TouchManager.Instance.OnTouchEnded -= OnTouchEnded;
    }

    private void OnTouchEnded(TouchEvent touch) => _due ??= Delay;
}
