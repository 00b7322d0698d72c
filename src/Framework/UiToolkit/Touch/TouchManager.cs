using Orvel.Patterns.Singleton;

namespace Orvel.TouchInput;

/// <summary>
/// Hands each finger to the handlers of what lies under it, by their priority and then by nearness, as the registered cameras see it. The first that
/// takes and swallows a finger ends the search; who took one hears of it until it lifts.
/// </summary>
[FrameRank(-1000)]
public partial class TouchManager : SingletonComponent<TouchManager>
{
    private readonly List<TouchHandler> _touchHandlers = [];
    private readonly List<TouchHandler> _allowedTouchHandlers = [];
    private readonly Dictionary<SceneObject, TouchHandler> _gameObjectTouchHandlerMap = [];
    private bool _isHandlingTouches = true;

    /// <summary>Raised for every finger before anybody is offered it; so are the others.</summary>
    public event Action<TouchEvent>? OnTouchBegan;

    public event Action<TouchEvent>? OnTouchMoved;

    public event Action<TouchEvent>? OnTouchEnded;

    /// <summary>Off, no finger is read. Switching off cancels all that are held.</summary>
    public bool IsHandlingTouches
    {
        get => _isHandlingTouches;
        set
        {
            if (_isHandlingTouches && !value)
            {
                CancelAllTouches();
                // Who has just left hears nothing, but may be back before fingers are read again.
                foreach (var handler in _activeTouchHandlersToRemove) handler.ClaimedTouches.Clear();
            }

            _isHandlingTouches = value;
        }
    }

    /// <summary>Further fingers are not read.</summary>
    public int MaxTouchesCount { get; set; } = 5;

    public void SetIsHandlingTouches(bool value) => IsHandlingTouches = value;

    /// <summary>Registers a handler for its receiver's object. An object has one; a second changes nothing.</summary>
    public void AddTouchHandler(TouchHandler handler)
    {
        var owner = OwnerOf(handler)
            ?? throw new ArgumentException("A touch handler needs a delegate with an object before it can be registered.", nameof(handler));
        if (!_gameObjectTouchHandlerMap.TryAdd(owner, handler)) return;
        _touchHandlers.Add(handler);
        // One that comes back at once goes on with its fingers.
        _activeTouchHandlersToRemove.Remove(handler);
    }

    /// <summary>The handler gets no new finger; what it holds still reaches it until the frame's fingers are through.</summary>
    public void RemoveTouchHandler(TouchHandler handler)
    {
        // Another handler may have the place: then this one never was registered.
        if (OwnerOf(handler) is { } owner && _gameObjectTouchHandlerMap.GetValueOrDefault(owner) == handler) _gameObjectTouchHandlerMap.Remove(owner);
        if (_activeTouchHandlers.Contains(handler) && !_activeTouchHandlersToRemove.Contains(handler)) _activeTouchHandlersToRemove.Add(handler);
        _allowedTouchHandlers.Remove(handler);
        _touchHandlers.Remove(handler);
    }

    public void CancelAllTouches()
    {
        foreach (var handler in _touchHandlers.ToArray()) handler.CancelAllTouches();
    }

    /// <summary>While any handler is allowed by name, only those can take new fingers.</summary>
    public void AddToAllowableTouches(TouchHandler handler)
    {
        if (!_allowedTouchHandlers.Contains(handler)) _allowedTouchHandlers.Add(handler);
    }

    public void AddToAllowableTouches(IReadOnlyList<TouchHandler> handlers)
    {
        foreach (var handler in handlers) AddToAllowableTouches(handler);
    }

    public void RemoveFromAllowableTouches(TouchHandler handler) => _allowedTouchHandlers.Remove(handler);

    public void RemoveFromAllowableTouches(IReadOnlyList<TouchHandler> handlers)
    {
        foreach (var handler in handlers) RemoveFromAllowableTouches(handler);
    }

    public void ClearAllowableTouches() => _allowedTouchHandlers.Clear();

    public override void Clear()
    {
        base.Clear();
        _activeTouchHandlers.Clear();
        _activeTouchHandlersToRemove.Clear();
        _touchHandlers.Clear();
        _gameObjectTouchHandlerMap.Clear();
        _windows.Clear();
    }

    protected override void Initialize()
    {
        base.Initialize();
        if (_cameras.Count == 0 && Camera.Main is { } main) AddCamera(main);
        GameEngine.Current.Script.HolderOf = HolderOf;
        GameEngine.Current.Script.TakesFingers = () => _isHandlingTouches;
    }

    protected override void OnFrame()
    {
        if (_isHandlingTouches) UpdateTouchInput();
    }

    /// <summary>The handler that stands for an object, or null.</summary>
    internal TouchHandler? HandlerOf(SceneObject owner) => _gameObjectTouchHandlerMap.GetValueOrDefault(owner);

    private static SceneObject? OwnerOf(TouchHandler handler) => handler.Delegate?.Owner;
}
