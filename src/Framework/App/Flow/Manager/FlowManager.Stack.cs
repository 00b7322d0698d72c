namespace Orvel.Flow;

// The views on the screen, their depths, and the overlay behind popups.
public sealed partial class FlowManager
{
    private SceneObject? _overlayTemplate;
    private SceneObject? _overlayInstance;

    /// <summary>For each view on the screen, whether it asked for the overlay.</summary>
    public Stack<bool> OverlayStack { get; } = new();

    /// <summary>What is shown behind popups; it is copied when it is first needed.</summary>
    public SceneObject? OverlayTemplate
    {
        set => _overlayTemplate = value;
    }

    /// <summary>Takes the top view off. Its scene goes now, or when the change under way ends.</summary>
    public void PopView(bool destroyNow)
    {
        if (_viewStack.Pop() is not { } view) return;
        OverlayStack.Pop();
        // Some go without a closing sequence, which would have done this.
        view.EndTelemetry();
        if (destroyNow) Unload(view);
        else _viewToPopStack.Push(view);
    }

    private static void Unload(View view)
    {
        if (!view.Exists()) return;
        view.SceneObject.SetActive(false);
        Scenes.Unload(view.SceneObject.Scene);
    }

    private void PopViews(ViewChange change)
    {
        var (action, target) = (change.Action, change.Target);
        if (target is null)
        {
            PopView(false);
            RefreshOverlay(action, target);
            return;
        }

        if (_viewStack.Count == 0) return;
        if (_viewStack.IndexOf(target.Key) is var lowest and >= 0) PopDownTo(lowest + 1, action.Loading);
        if (CurrentView?.Key != target.Key) MakeRoom(action, target);
        else if (action.Reload) PopView(action.Loading);
        if (action.Loading) RefreshOverlay(action, target);
    }

    private void MakeRoom(ActionNode action, ViewNode target)
    {
        if (!action.Popup)
        {
            PopDownTo(0, action.Loading);
            return;
        }

        var height = _viewStack.Count;
        if (action.UnstackAllPopup) PopDownTo(1, action.Loading);
        else if (action.UnstackPreviousPopup) PopDownTo(Math.Max(1, height - 1), action.Loading);
        if (_viewStack.Count < height) RefreshOverlay(action, target);
    }

    private void PopDownTo(int count, bool destroyNow)
    {
        while (_viewStack.Count > count) PopView(destroyNow);
    }

    private void Push(View view, ActionNode action)
    {
        if (action.Reposition)
        {
            var depth = action.Popup ? s_popupDepth.Value + s_popupDepthOffset.Value * _viewStack.Count : 0f;
            view.Transform.LocalPosition = new Vector3(0f, 0f, depth);
        }

        _viewStack.Push(view);
        OverlayStack.Push(action is { Popup: true, Overlay: true });
    }

    private void RefreshOverlay(ActionNode? action, ViewNode? target)
    {
        if (!OverlayStack.Contains(true) && action is not { Overlay: true, Popup: true })
        {
            if (_overlayInstance.Exists()) _overlayInstance.SetActive(false);
            return;
        }

        if (!_overlayInstance.Exists()) _overlayInstance = _overlayTemplate.IfExists()?.Clone(Transform);
        if (!_overlayInstance.Exists()) return;
        _overlayInstance.Transform.LocalPosition = new Vector3(0f, 0f, FindOverlayDepth(target));
        _overlayInstance.SetActive(true);
    }

    /// <summary>Behind the top view, but never farther back than the overlay's own depth.</summary>
    private float FindOverlayDepth(ViewNode? target)
    {
        var offset = target?.OverlayOffset ?? (s_overlayOffset.Value == 0f ? null : s_overlayOffset.Value);
        return CurrentView is { } view && offset is { } distance
            ? MathF.Min(view.Transform.LocalPosition.Z + distance, s_overlayDepth.Value)
            : s_overlayDepth.Value;
    }
}
