using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>An authored transition. It serves one subject at a time, so each user takes a copy.</summary>
public abstract partial class TransitionAsset : DataAsset, ITransition
{
    [Copied] public Ease _easeType;

    /// <summary>The place or the scale that is reached.</summary>
    [Copied] public Vector3 _target;

    public event Action<ITransition>? Completed;

    public event Action<ITransition>? Started;

    public event Action<ITransition>? Stopped;

    public event Action<ITransition, float>? Updated;

    [Copied] public float Delay { get; set; }

    [Copied] public float Duration { get; set; }

    public object? Subject { get; set; }

    protected Transform? SubjectTransform => ((Subject as RectTransform)?.Transform ?? Subject as Transform).IfExists();

    public abstract void CompleteTransition();

    public abstract void StartTransition();

    public abstract void StopTransition();

    protected void OnCompleted() => Completed?.Invoke(this);

    protected void OnStarted() => Started?.Invoke(this);

    protected void OnStopped() => Stopped?.Invoke(this);

    protected void OnUpdated(float progress) => Updated?.Invoke(this, progress);

    /// <summary>
    /// Applies the delay and the easing of the asset to a tween. The end of the tween completes the transition. The tween is stopped when the asset
    /// is destroyed.
    /// </summary>
    protected T Timed<T>(T tween) where T : struct, ITween => tween.Delay(Delay).Ease(_easeType).Of(this).Done(CompleteTransition);

    /// <summary>Skips a running tween to its end, which also completes the transition.</summary>
    protected static void Finish<T>(T tween) where T : struct, ITween
    {
        if (!tween.IsComplete) tween.Complete();
    }
}
