namespace Orvel.SystemUi;

/// <summary>Leads its subject to a scale.</summary>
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
