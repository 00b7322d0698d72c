namespace Orvel.UI.Components;

/// <summary>Changes an object while the button on this object is pressed.</summary>
public abstract partial class UIButtonEffect : Behaviour
{
    /// <summary>The object to change; this object if null.</summary>
    [Copied] public SceneObject? GameObjectToEffect;

    private UIButton? _button;

    protected override void OnCreate()
    {
        GameObjectToEffect = GameObjectToEffect.IfExists() ?? SceneObject;
        _button = Get<UIButton>();
        if (_button is null) return;
        _button.ButtonCancelResponse += OnButtonCancel;
        _button.ButtonDownResponse += OnButtonDown;
        _button.ButtonFiredResponse += OnButtonFire;
        _button.ButtonUpResponse += OnButtonUp;
    }

    protected override void OnDestroy()
    {
        if (_button is null) return;
        _button.ButtonCancelResponse -= OnButtonCancel;
        _button.ButtonDownResponse -= OnButtonDown;
        _button.ButtonFiredResponse -= OnButtonFire;
        _button.ButtonUpResponse -= OnButtonUp;
    }

    protected abstract void OnButtonCancel();

    protected abstract void OnButtonDown();

    protected abstract void OnButtonFire();

    protected abstract void OnButtonUp();
}
