using Orvel.Utilities;

namespace Orvel.UI.Components;

/// <summary>Scales and moves an object while its button is pressed.</summary>
public partial class UIButtonScaleAndOffsetEffect : UIButtonScaleEffect
{
    /// <summary>When the object's resting position is recorded.</summary>
    public enum SetupTiming
    {
        Awake = 0,
        Start = 1,

        /// <summary>A frame after the start, when layouts have settled.</summary>
        LateStart = 2,
    }

    /// <summary>How far the pressed object moves, in units.</summary>
    [Copied] public Vector3 _offset;

    [Copied] public SetupTiming _setupTiming;

    private Vector3 _initialPosition;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_setupTiming == SetupTiming.Awake) TakePosition();
    }

    protected override void OnFirstFrame()
    {
        if (_setupTiming == SetupTiming.Start) TakePosition();
        if (_setupTiming == SetupTiming.LateStart) DelayCall.ByOneFrame(TakePosition);
    }

    protected override void OnButtonDown()
    {
        Target.LocalPosition = _initialPosition + _offset;
        base.OnButtonDown();
    }

    protected override void OnButtonUp()
    {
        Target.LocalPosition = _initialPosition;
        base.OnButtonUp();
    }

    private void TakePosition()
    {
        if (GameObjectToEffect.Exists()) _initialPosition = GameObjectToEffect.Transform.LocalPosition;
    }
}
