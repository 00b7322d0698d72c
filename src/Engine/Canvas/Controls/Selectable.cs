namespace Orvel.Engine.UI;

/// <summary>A control: it can be pointed at, pressed and chosen by keys, and tints a graphic to show that.</summary>
public partial class Selectable : CanvasBehaviour, IPointerHoverHandler, IPointerPressHandler, ISelectHandler
{
    private static readonly Vector3[] s_directions = [Vector3.UnitY, -Vector3.UnitY, -Vector3.UnitX, Vector3.UnitX];

    /// <summary>What is tinted; nothing is without one.</summary>
    [Copied] public Graphic? TargetGraphic;

    /// <summary>What that graphic shows while the control is pressed, if it is an image.</summary>
    [Copied] public Sprite? PressedSprite;
    [Copied] public Navigation Navigation = new() { Mode = NavigationMode.Automatic };

    private SelectionState _shown;
    private int _pointersInside;
    private bool _isPressed;

    [Copied]
    public ColorBlock Colors
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled) DoStateTransition(_shown, true);
        }
    } = ColorBlock.Default;

    /// <summary>The control's own switch; a <see cref="CanvasGroup"/> above it can lock it too.</summary>
    [Copied]
    public virtual bool Interactable
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>True when it runs, and neither its own switch nor a group locks it.</summary>
    public bool IsInteractable => IsActiveAndEnabled && Interactable && CanvasGroup.AllowInteraction(Transform);

    /// <summary>True while a pointer is over it.</summary>
    protected bool IsHovered => _pointersInside > 0;

    private SelectionState State =>
        !IsInteractable ? SelectionState.Disabled
        : _isPressed ? SelectionState.Pressed
        : EventSystem.Current is { IsNavigating: true } system && system.Selected == SceneObject ? SelectionState.Selected
        : IsHovered ? SelectionState.Highlighted : SelectionState.Normal;

    private static List<Selectable> Running => GameEngine.Current.Canvases.Selectables;

    private bool CanBeChosen => IsInteractable && Navigation.Mode != NavigationMode.None && IsInReach(SceneObject);

    private Vector3 Middle => RectTransform.WorldBounds.Center;

    public void Select() => EventSystem.Current?.Select(SceneObject);

    public virtual void OnPointerEnter(Pointer pointer) => Change(ref _pointersInside, _pointersInside + 1);

    public virtual void OnPointerExit(Pointer pointer) => Change(ref _pointersInside, Math.Max(0, _pointersInside - 1));

    public virtual void OnPointerDown(Pointer pointer)
    {
        if (CanBeChosen) Select();
        Change(ref _isPressed, true);
    }

    public virtual void OnPointerUp(Pointer pointer) => Change(ref _isPressed, false);

    public virtual void OnSelect() => ShowState();

    public virtual void OnDeselect() => ShowState();

    public virtual void OnSubmit()
    {
    }

    public virtual void OnMove(MoveDirection direction)
    {
        if (FindNeighbour(direction) is { IsActiveAndEnabled: true } next) next.Select();
    }

    /// <summary>The control that an arrow key leads to, or null.</summary>
    public Selectable? FindNeighbour(MoveDirection direction) => (Navigation.Mode, direction) switch
    {
        (NavigationMode.Explicit, MoveDirection.Up) => Navigation.Up,
        (NavigationMode.Explicit, MoveDirection.Down) => Navigation.Down,
        (NavigationMode.Explicit, MoveDirection.Left) => Navigation.Left,
        (NavigationMode.Explicit, MoveDirection.Right) => Navigation.Right,
        (NavigationMode.Automatic, _) or (NavigationMode.Vertical, <= MoveDirection.Down) or (NavigationMode.Horizontal, >= MoveDirection.Left) =>
            FindToward(Transform.TransformDirection(s_directions[(int)direction])),
        _ => null,
    };

    /// <summary>False on a screen that lies behind another.</summary>
    internal static bool IsInReach(SceneObject control) => control.IsActive && CanvasGroup.AllowTouches(control.Transform);

    /// <summary>Where the first arrow key leads: to the control that has been there longest.</summary>
    internal static Selectable? FindFirst() => Running.Find(static control => control.CanBeChosen);

    internal override void RunningChanged(bool running)
    {
        if (running) Running.Add(this);
        else Running.Remove(this);
        _pointersInside = 0;
        _isPressed = false;
    }

    protected override void OnEnable() => DoStateTransition(_shown = State, true);

    // A group may have locked it.
    protected override void OnLateFrame() => ShowState();

    protected override void OnDisable()
    {
        if (TargetGraphic.Exists()) TargetGraphic.CrossFadeColor(Color.White, 0f);
    }

    /// <summary>Shows a state that has begun.</summary>
    protected virtual void DoStateTransition(SelectionState state, bool instant)
    {
        if (TargetGraphic is Image image) image.OverrideSprite = state == SelectionState.Pressed ? PressedSprite : null;
        var tint = Colors[state].ToVector4() * Colors.Multiplier;
        if (TargetGraphic.Exists())
            TargetGraphic.CrossFadeColor(new Color(tint.X, tint.Y, tint.Z, MathF.Min(1f, tint.W)), instant ? 0f : Colors.FadeDuration);
    }

    // Near and straight ahead is best; what lies behind counts only to wrap around, the farther the better.
    private Selectable? FindToward(Vector3 direction)
    {
        Selectable? best = null;
        var bestScore = float.MinValue;
        foreach (var other in Running)
        {
            if (other == this || !other.CanBeChosen) continue;
            var way = other.Middle - Middle;
            var ahead = Vector3.Dot(way, direction);
            if (MathF.Abs(ahead) < 1f || (ahead < 0f && !Navigation.WrapAround)) continue;
            var score = ahead > 0f ? ahead / way.LengthSquared() : 1f / ahead;
            if (score > bestScore)
            {
                best = other;
                bestScore = score;
            }
        }

        return best;
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        ShowState();
    }

    private void ShowState()
    {
        if (IsActiveAndEnabled && State != _shown) DoStateTransition(_shown = State, false);
    }
}
