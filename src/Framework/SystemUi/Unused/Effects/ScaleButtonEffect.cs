namespace Orvel.SystemUi;

/// <summary>Gives a button another size while it is pressed.</summary>
public sealed partial class ScaleButtonEffect : OTKButtonEffect
{
    /// <summary>What is scaled; without one the effect's own object.</summary>
    [Copied] public Transform? TransformToAffect;

    [Copied] public Vector3 _downScale = Vector3.One;

    /// <summary>The pressed size is the resting one times <see cref="_scaleByFactor"/>.</summary>
    [Copied] public bool _useScaleByFactor;

    [Copied] public float _scaleByFactor = 1f;

    private Vector3 _initialScale = Vector3.One;

    private Transform Scaled => TransformToAffect.IfExists() ?? Transform;

    protected override void OnCreate()
    {
        base.OnCreate();
        _initialScale = Scaled.LocalScale;
        if (_useScaleByFactor) _downScale = _initialScale * _scaleByFactor;
    }

    protected override void OnButtonPressed(IOTKButton button) => Scaled.LocalScale = _downScale;

    protected override void OnButtonReleased(IOTKButton button) => Scaled.LocalScale = _initialScale;

    protected override void OnButtonSelected(IOTKButton button) => Scaled.LocalScale = _initialScale;

    protected override void OnButtonDeselected(IOTKButton button) => Scaled.LocalScale = _initialScale;
}
