namespace Orvel.TouchInput.Components;

/// <summary>The world's axes along which something can be dragged.</summary>
public enum DragAxis
{
    XAxis = 0,
    YAxis = 1,
    ZAxis = 2,
    XyAxis = 3,
    XzAxis = 4,
    YzAxis = 5,
    AllAxis = 6,
}

/// <summary>Lets its owner's object follow the finger, at the distance from the camera that it had when the finger landed.</summary>
public sealed class DraggableComponent : BaseTouchComponent
{
    private readonly ITouchable _draggable;
    private Vector3 _offSet;
    private Vector3 _screenPoint;

    /// <param name="owner">An <see cref="ITouchable"/> component.</param>
    /// <param name="camera">The camera that shows the object; null for the main camera.</param>
    public DraggableComponent(Component owner, Camera? camera = null)
        : base(owner)
    {
        _draggable = OwnerAs<ITouchable>(owner, nameof(DraggableComponent));
        AssignedCamera = camera ?? Camera.Main;
        TouchHandler.SwallowsTouches = true;
    }

    public Camera? AssignedCamera { get; set; }

    public DragAxis Axis { get; set; } = DragAxis.AllAxis;

    // 1 for each coordinate that follows the finger, and 0 for the others.
    private Vector3 Mask => Axis switch
    {
        DragAxis.XAxis => Vector3.UnitX,
        DragAxis.YAxis => Vector3.UnitY,
        DragAxis.ZAxis => Vector3.UnitZ,
        DragAxis.XyAxis => new Vector3(1f, 1f, 0f),
        DragAxis.XzAxis => new Vector3(1f, 0f, 1f),
        DragAxis.YzAxis => new Vector3(0f, 1f, 1f),
        _ => Vector3.One,
    };

    public override bool FingerBegin(TouchEvent touch)
    {
        if (TouchHandler.ClaimedTouches.Count > 0 || !Owner.Exists() || !AssignedCamera.Exists() || !_draggable.OnTouchBegan(touch)) return false;
        var position = Owner.Transform.Position;
        _screenPoint = AssignedCamera.WorldToScreen(position);
        _offSet = position - WorldPoint(touch, AssignedCamera) * Mask;
        return true;
    }

    public override void FingerMove(TouchEvent touch)
    {
        if (Owner.Exists() && AssignedCamera.Exists()) Owner.Transform.Position = _offSet + WorldPoint(touch, AssignedCamera) * Mask;
        _draggable.OnTouchMoved(touch);
    }

    public override void FingerEnd(TouchEvent touch) => _draggable.OnTouchEnded(touch);

    public override void FingerCancel(TouchEvent touch) => _draggable.OnTouchEnded(touch);

    private Vector3 WorldPoint(TouchEvent touch, Camera camera) => camera.ScreenToWorld(new Vector3(touch.Position, _screenPoint.Z));
}
