using Orvel.Cameras;
using Orvel.TouchInput;
using Orvel.TouchInput.Components;

namespace Orvel.UI.Components;

/// <summary>The half of a <see cref="UIDirectionalButton"/> that a finger holds.</summary>
public enum UIButtonDirection
{
    None = 0,
    Left = 1,
    Right = 2,
}

/// <summary>A touch area for a left and a right button, between which the finger can slide. It presses the buttons but never fires them.</summary>
public partial class UIDirectionalButton : BaseTouchable, ITouchable
{
    private static readonly object[] s_directions = [UIButtonDirection.None, UIButtonDirection.Left, UIButtonDirection.Right];
    private static readonly string[] s_notes = Array.ConvertAll(s_directions, static direction => $"Dir: {direction}");

    /// <summary>Lower values receive touches first.</summary>
    [Copied] public TouchPriority TouchPriority;

    /// <summary>Touches on the area don't reach what lies behind it.</summary>
    [Copied] public bool SwallowsTouches = true;

    /// <summary>Accepts touches while other fingers are down.</summary>
    [Copied] public bool UseMultiTouches = true;

    [Copied] public UIButton? ButtonLeft;

    [Copied] public UIButton? ButtonRight;

    private TouchableComponent? _touchableComponent;

    public UIButtonDirection CurrentDirection { get; private set; }

    public virtual bool OnTouchBegan(TouchEvent touch)
    {
        Follow(touch);
        return true;
    }

    public virtual void OnTouchEnded(TouchEvent touch)
    {
        if (CurrentDirection == UIButtonDirection.Left) ButtonLeft.IfExists()?.OnButtonCancel();
        if (CurrentDirection == UIButtonDirection.Right) ButtonRight.IfExists()?.OnButtonCancel();
        Tell(UIButtonDirection.None);
    }

    public virtual void OnTouchMoved(TouchEvent touch) => Follow(touch);

    protected override void OnFirstFrame()
    {
        _touchableComponent = new TouchableComponent(this, SwallowsTouches);
        _touchableComponent.RegisterTouchComponent(TouchPriority);
        _touchableComponent.TouchHandler.HandleMultipleTouch = UseMultiTouches;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _touchableComponent?.UnregisterTouchComponent();
    }

    private void Follow(TouchEvent touch)
    {
        if (CameraManager.Instance.GUICamera is not { } camera || Get<Collider>() is not { } area) return;
        var direction = FindDirection(area.Bounds, camera.ScreenToWorld(new Vector3(touch.Position, 0f)));
        Log.Info(s_notes[(int)direction], this);
        if (direction == CurrentDirection) return;
        Hold(ButtonLeft, direction == UIButtonDirection.Left);
        Hold(ButtonRight, direction == UIButtonDirection.Right);
        Tell(direction);
    }

    private static UIButtonDirection FindDirection(Bounds area, Vector3 point)
    {
        if (!area.Contains(point with { Z = area.Center.Z })) return UIButtonDirection.None;
        return point.X < area.Center.X ? UIButtonDirection.Left : UIButtonDirection.Right;
    }

    private static void Hold(UIButton? button, bool isHeld)
    {
        if (!button.Exists()) return;
        if (isHeld) button.OnButtonDown();
        else button.OnButtonCancel();
    }

    private void Tell(UIButtonDirection direction)
    {
        CurrentDirection = direction;
        NotifyObservers(s_directions[(int)direction]);
    }
}
