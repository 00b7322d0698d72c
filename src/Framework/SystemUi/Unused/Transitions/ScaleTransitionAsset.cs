namespace Orvel.SystemUi;

/// <summary>Scales its subject to the target.</summary>
public sealed class ScaleTransitionAsset : TransitionAsset
{
    private Tween _tweener;

    public override void StartTransition()
    {
        if (SubjectTransform is { } subject) _tweener = Timed(subject.ScaleTo(_target, Duration));
        OnStarted();
    }

    public override void CompleteTransition()
    {
        Finish(_tweener);
        OnCompleted();
    }

    public override void StopTransition()
    {
        _tweener.Kill();
        OnStopped();
    }
}
