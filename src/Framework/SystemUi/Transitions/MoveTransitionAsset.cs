using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Moves its subject: a rectangle from its anchors, anything else in its parent's space.</summary>
public sealed partial class MoveTransitionAsset : TransitionAsset
{
    /// <summary>The target is a way from where the subject stands.</summary>
    [Copied] public bool _isRelative;

    private Tween _tweener;
    private Vector3 _initialPosition;
    private Vector3 _targetPosition;
    private Transform? _transform;

    public override void StartTransition()
    {
        _transform = SubjectTransform;
        _initialPosition = _transform?.Get<RectTransform>()?.AnchoredPosition3D ?? _transform?.LocalPosition ?? Vector3.Zero;
        _targetPosition = _isRelative ? _initialPosition + _target : _target;
        _tweener = Timed(Tweens.Value(0f, 1f, Duration, Place));
        OnStarted();
    }

    /// <summary>Called early, it leaves the subject where it stands.</summary>
    public override void CompleteTransition()
    {
        _transform = null;
        Finish(_tweener);
        OnCompleted();
    }

    public override void StopTransition()
    {
        _transform = null;
        _tweener.Kill();
        OnStopped();
    }

    private void Place(float ratio)
    {
        if (!_transform.Exists()) return;
        var position = Vector3.Lerp(_initialPosition, _targetPosition, Numbers.Clamp01(ratio));
        if (_transform.Get<RectTransform>() is { } rect) rect.AnchoredPosition3D = position;
        else _transform.LocalPosition = position;
    }
}
