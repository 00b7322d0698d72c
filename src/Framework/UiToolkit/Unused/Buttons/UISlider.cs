using Orvel.Cameras;
using Orvel.Patterns.Observer;
using Orvel.TouchInput;
using Orvel.TouchInput.Components;

namespace Orvel.UI.Components;

/// <summary>
/// A slider with a knob that a finger drags, and with optional buttons that decrease and increase the value. Observers receive each new value.
/// </summary>
public partial class UISlider : SubjectObserver, ITouchable
{
    /// <summary>Makes the value smaller while a finger moves on it.</summary>
    [Copied] public UIButton? MinButton;

    /// <summary>Makes the value larger while a finger moves on it.</summary>
    [Copied] public UIButton? MaxButton;

    /// <summary>The knob's place at the smallest value.</summary>
    [Copied] public Transform? MinBound;

    /// <summary>The knob's place at the largest value.</summary>
    [Copied] public Transform? MaxBound;

    [Copied] public float MinValue;

    [Copied] public float MaxValue = 1f;

    /// <summary>How fast a button changes <see cref="Ratio"/>, per second.</summary>
    [Copied] public float ValueVelocity = 0.4f;

    /// <summary>The knob.</summary>
    [Copied] public Transform? Slider;

    /// <summary>Lower values receive touches first.</summary>
    [Copied] public TouchPriority TouchPriority = TouchPriority.Interface6;

    /// <summary>Touches on the slider don't reach what lies behind it.</summary>
    [Copied] public bool SwallowsTouches = true;

    /// <summary>The camera that shows the slider; the interface camera when left empty.</summary>
    [Copied] public Camera? Camera;

    /// <summary>Where the knob is at first, 0 to 1.</summary>
    [Copied] public float InitialRatio = 0.5f;

    /// <summary>The knob moves sideways, not up and down.</summary>
    [Copied] public bool IsHorizontal = true;

    /// <summary>Accepts touches while other fingers are down.</summary>
    [Copied] public bool UseMultiTouches = true;

    private float _ratio = 0.5f;
    private float _minPlace;
    private float _maxPlace;

    public TouchableComponent? TouchableComponent { get; private set; }

    /// <summary>How far the knob is from the smallest value, 0 to 1.</summary>
    public float Ratio
    {
        get => _ratio;
        set => SetRatio(value);
    }

    public float CurrentValue
    {
        get => MinValue + _ratio * (MaxValue - MinValue);
        set => SetRatio(Numbers.InverseLerp(MinValue, MaxValue, value));
    }

    public virtual void SetRatio(float ratio)
    {
        _ratio = Numbers.Clamp01(ratio);
        if (Slider.Exists())
        {
            var place = Numbers.Lerp(_minPlace, _maxPlace, _ratio);
            Slider.Position = Transform.TransformPoint(new Vector3(IsHorizontal ? place : 0f, IsHorizontal ? 0f : place, Slider.LocalPosition.Z));
        }

        NotifyObservers(CurrentValue);
    }

    public virtual bool OnTouchBegan(TouchEvent touch)
    {
        UpdateRatio(touch);
        return true;
    }

    public virtual void OnTouchMoved(TouchEvent touch) => UpdateRatio(touch);

    public virtual void OnTouchEnded(TouchEvent touch)
    {
    }

    protected override void OnCreate()
    {
        TouchableComponent = new TouchableComponent(this, SwallowsTouches);
        TouchableComponent.RegisterTouchComponent(TouchPriority);
        TouchableComponent.TouchHandler.HandleMultipleTouch = UseMultiTouches;
        Camera = Camera.IfExists() ?? CameraManager.Instance.GUICamera;
        if (MinButton.Exists() && MaxButton.Exists())
        {
            MinButton.ButtonDownResponse += Decrease;
            MaxButton.ButtonDownResponse += Increase;
            SubjectsList.Add(MinButton);
            SubjectsList.Add(MaxButton);
        }

        _minPlace = PlaceOf(MinBound);
        _maxPlace = PlaceOf(MaxBound);
        SetRatio(InitialRatio);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchableComponent?.UnregisterTouchComponent();
        if (MinButton.Exists()) MinButton.ButtonDownResponse -= Decrease;
        if (MaxButton.Exists()) MaxButton.ButtonDownResponse -= Increase;
    }

    /// <summary>Brings the knob under the finger.</summary>
    protected virtual void UpdateRatio(TouchEvent touch)
    {
        if (!Camera.Exists() || _minPlace == _maxPlace) return;
        var place = Transform.InverseTransformPoint(Camera.ScreenToWorld(new Vector3(touch.Position, 0f)));
        SetRatio(((IsHorizontal ? place.X : place.Y) - _minPlace) / (_maxPlace - _minPlace));
    }

    private void Decrease() => SetRatio(_ratio - ValueVelocity * Clock.Delta);

    private void Increase() => SetRatio(_ratio + ValueVelocity * Clock.Delta);

    private float PlaceOf(Transform? bound)
    {
        if (!bound.Exists()) return 0f;
        var place = Transform.InverseTransformPoint(bound.Position);
        return IsHorizontal ? place.X : place.Y;
    }
}
