using Orvel.Engine.UI;

namespace Orvel.SystemUi;

[Flags]
public enum LayoutComponentMask
{
    AspectRatioFitter = 1,
    CanvasScalar = 2,
    ContentSizeFitter = 4,
    LayoutElement = 8,
    LayoutGroup = 16,
    Default = int.MaxValue,
}

/// <summary>Switches layout components off once they have done their work.</summary>
public sealed partial class LayoutFinalizer : CanvasBehaviour
{
    [Copied] public LayoutComponentMask _componentsMask = LayoutComponentMask.Default;

    [Copied] public bool _includeChildren;

    [Copied] public bool _includeSelf = true;

    private CanvasElementEvents? _events;

    public static void SetBehavioursEnabled<T>(SceneObject owner, bool enabled, bool includeChildren, bool includeSelf) where T : Behaviour
    {
        if (includeSelf)
            foreach (var component in owner.Components)
                if (component is T behaviour) behaviour.Enabled = enabled;
        if (!includeChildren) return;
        foreach (var child in owner.Transform.Children) SetBehavioursEnabled<T>(child.SceneObject, enabled, includeChildren: true, includeSelf: true);
    }

    protected override void OnCreate() => _events = SceneObject.GetOrAdd<CanvasElementEvents>();

    protected override void OnEnable() => _events!.LayoutCompleted += OnLayoutCompleted;

    protected override void OnDisable() => _events!.LayoutCompleted -= OnLayoutCompleted;

    private void OnLayoutCompleted()
    {
        SwitchOff<AspectRatioFitter>(LayoutComponentMask.AspectRatioFitter);
        SwitchOff<ContentSizeFitter>(LayoutComponentMask.ContentSizeFitter);
        SwitchOff<LayoutElement>(LayoutComponentMask.LayoutElement);
        SwitchOff<LayoutGroup>(LayoutComponentMask.LayoutGroup);
    }

    private void SwitchOff<T>(LayoutComponentMask kind) where T : Behaviour
    {
        if ((_componentsMask & kind) != 0) SetBehavioursEnabled<T>(SceneObject, false, _includeChildren, _includeSelf);
    }
}
