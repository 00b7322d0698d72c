using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Scrolls the list below it when a button that is out of sight gets the selection.</summary>
public sealed partial class OTKAutoScroller : Behaviour
{
    // A button this far up the content counts as at its top.
    private const float TopOfContent = 0.75f;

    [Copied] public Ease _easeType = Ease.OutQuad;

    /// <summary>In seconds.</summary>
    [Copied] public float _animationDuration = 0.5f;

    /// <summary>How far a button may reach beyond the screen and still count as seen, in pixels.</summary>
    [Copied] public float _edgePadding = 100f;

    private readonly List<IOTKButton> _buttons = [];
    private OTKScrollRect? _scroller;
    private Tween _scrolling;
    private SceneObject? _revealed;

    /// <summary>True when the whole rectangle keeps so many pixels from the screen's edges.</summary>
    public static bool IsRectTransformOnScreen(Canvas canvas, RectTransform rectTransform, float padding)
    {
        ArgumentNullException.ThrowIfNull(canvas);
        ArgumentNullException.ThrowIfNull(rectTransform);
        var bounds = rectTransform.WorldBounds;
        var camera = canvas.EventCamera;
        var min = camera?.WorldToScreen(bounds.Min) ?? bounds.Min;
        var max = camera?.WorldToScreen(bounds.Max) ?? bounds.Max;
        return min.X - padding >= 0f && min.Y - padding >= 0f && max.X + padding <= Screen.Width && max.Y + padding <= Screen.Height;
    }

    protected override void OnCreate()
    {
        _scroller = GetInChildren<OTKScrollRect>();
        SceneObject.GetAllInChildren(_buttons, true);
    }

    protected override void OnEnable()
    {
        foreach (var button in _buttons) button.Selected += OnButtonSelected;
    }

    // The list's window is smaller than the screen, and some controls are made after the scroller has looked for them.
    protected override void OnLateFrame()
    {
        if (EventSystem.Current is not { IsNavigating: true, Selected: { } selected } || selected == _revealed || _scrolling.IsPlaying) return;
        _revealed = selected;
        if (_scroller.Exists() && selected.Transform.GetInParents<ScrollRect>() == _scroller) _scroller.Reveal(selected.Get<RectTransform>()!);
    }

    protected override void OnDisable()
    {
        foreach (var button in _buttons) button.Selected -= OnButtonSelected;
    }

    private void OnButtonSelected(IOTKButton button)
    {
        // The mouse selects what it passes over, and must not have the list run away under it.
        if (EventSystem.Current is { IsNavigating: false } || button is not CanvasBehaviour control || GetInParents<Canvas>() is not { } canvas)
            return;
        if (!IsRectTransformOnScreen(canvas, control.RectTransform, -_edgePadding)) ScrollTo(control.Transform);
    }

    private void ScrollTo(Transform target)
    {
        if (_scroller.IfExists() is not { Content: { } content } scroller) return;
        var position = Numbers.Clamp01((target.Position.Y - content.WorldBounds.Min.Y) / (TopOfContent * content.Size.Y));
        Tweens.KillAllOf(this);
        _scrolling =
            Tweens.Value(scroller, scroller.VerticalNormalizedPosition, position,
                _animationDuration, static (list, value) => list.VerticalNormalizedPosition = value)
            .Ease(_easeType).Of(this);
    }
}
