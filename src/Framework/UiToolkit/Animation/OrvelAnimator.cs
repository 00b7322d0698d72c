using Orvel.Patterns.Observer;

namespace Orvel.UI.Animations;

/// <summary>
/// Plays animations by their names on the animator of this object or below it: at once, one after another, and idle ones while there is nothing else.
/// The controller needs a trigger for each clip, named like it, and the float <see cref="SpeedParameterId"/>; the clips need the events that
/// <see cref="AddEventsToAnimationClip"/> adds.
/// </summary>
public partial class OrvelAnimator : Subject
{
    /// <summary>Told to observers, as a <see cref="Notification"/> with the object and the animation's name; so are the others.</summary>
    public const string OnPlayAnimation = "ON_PLAY_ANIMATION";

    public const string OnAnimationEnded = "ON_ANIMATION_ENDED";
    public const string OnAnimationDestroyed = "ON_ANIMATION_DESTROYED";
    public const string IdleStateId = "__Idle__";
    public const string SpeedParameterId = "__Speed__";
    public const string OnAnimationEndCallbackName = "OnAnimationClipEnd";
    public const string OnAnimationStartCallbackName = "OnAnimationClipStart";

    /// <summary>How a controller names the slots for clips that are added later, by their numbers.</summary>
    public const string RuntimeClipNameFormat = SlotName + "{0:D3}";

    /// <summary>Chooses idle animations by chance, not in turn.</summary>
    [Copied] public bool _playDefaultAtRandom;

    /// <summary>How long a fade takes unless it is told, in seconds.</summary>
    [Copied] public float _crossFadeDuration = 0.1f;

    [Copied] private AnimationClip?[] _defaultAnimations = [];
    [Copied] private WrapMode _wrapMode;
    [Copied] private float _speed = 1f;
    private Animator? _animator;
    private SceneObject? _rootTransform;
    private WrapMode _initialWrapMode;
    private float _initialSpeed = 1f;
    private string?[] _defaultAnimationNames = [];
    private bool _isInitialized;

    /// <summary>What plays while nothing else does.</summary>
    public AnimationClip?[] DefaultAnimations
    {
        get => _defaultAnimations;
        set
        {
            _defaultAnimations = value;
            UpdateDefaultAnimationNames();
        }
    }

    /// <summary>Played each time that the component is enabled.</summary>
    [Copied] public AnimationClip? OnEnabledAnimation { get; set; }

    /// <summary>Plays idle animations by itself.</summary>
    [Copied] public bool PlayAutomatically { get; set; } = true;

    /// <summary>What follows the end of the animation that plays now.</summary>
    public WrapMode CurrentWrapMode
    {
        get => _wrapMode;
        set => _wrapMode = value;
    }

    /// <summary>1 is as fast as authored.</summary>
    public float Speed
    {
        get => GetSpeed();
        set => SetSpeed(value);
    }

    /// <summary>The name of what plays, or of what played last; of a slot for a clip that was added.</summary>
    public string CurrentAnimation => _lastAnimationName;

    public bool IsRuntimeControllerNull => !_animator.Exists() || !_animator.Controller.Exists();

    public Animator? InternalAnimator
    {
        get
        {
            Initialize();
            return _animator;
        }
    }

    /// <summary>Whether the object named Root is switched on; true without one.</summary>
    public bool IsRootActive => GetRootTransform() is not { ActiveSelf: false };

    public void ToggleRoot(bool toggle) => GetRootTransform()?.SetActive(toggle);

    /// <summary>Stops the animation where it is until it is resumed.</summary>
    public void PauseAnimation() => SetAnimatorEnabled(false);

    public void ResumeAnimation() => SetAnimatorEnabled(true);

    public void SetIdleAnimations(AnimationClip?[] animations, Dictionary<AnimationParameters, object?>? parameters = null) =>
        DefaultAnimations = animations;

    public void SetIdleAnimations(string?[] animations, Dictionary<AnimationParameters, object?>? parameters = null) =>
        _defaultAnimationNames = animations;

    protected override void OnEnable()
    {
        Initialize();
        if (OnEnabledAnimation.Exists()) PlayOnEnableAnimation();
        else if (PlayAutomatically) PlayDefaultAnimation();
    }

    protected override void OnDisable()
    {
        if (_lastAnimationName.Length > 0) Tell(OnAnimationEnded, _lastAnimationName);
        Stop();
    }

    protected override void OnDestroy()
    {
        if (_lastAnimationName.Length > 0) Tell(OnAnimationDestroyed, _lastAnimationName);
        base.OnDestroy();
        FreeSlots();
    }

    private void Initialize()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        InitializeAnimator();
        UpdateDefaultAnimationNames();
        _initialWrapMode = _wrapMode;
        SetSpeed(_speed);
        GetRootTransform();
    }

    private void UpdateDefaultAnimationNames() => _defaultAnimationNames = Array.ConvertAll(_defaultAnimations, static clip => clip.IfExists()?.Name);

    private void SetAnimatorEnabled(bool enabled)
    {
        if (InternalAnimator.Exists()) _animator!.Enabled = enabled;
    }

    private float GetSpeed()
    {
        if (_animator.Exists() && _animator.HasParameter(SpeedParameterId)) _speed = _animator.GetFloat(SpeedParameterId);
        return _speed;
    }

    // What was set last is also what later animations begin with.
    private void SetSpeed(float speed)
    {
        _speed = _initialSpeed = speed;
        if (_animator.Exists() && _animator.HasParameter(SpeedParameterId)) _animator.SetFloat(SpeedParameterId, speed);
    }

    private void ResetParameters()
    {
        SetSpeed(_initialSpeed);
        _wrapMode = _initialWrapMode;
    }

    private SceneObject? GetRootTransform()
    {
        if (_rootTransform.Exists()) return _rootTransform;
        _rootTransform = FindRoot(SceneObject);
        if (_rootTransform is null) Log.Warning("Could not find root. OrvelAnimators expecting root transform named Root.", this);
        return _rootTransform;
    }

    private static SceneObject? FindRoot(SceneObject at)
    {
        if (at.Name.Equals("Root", StringComparison.OrdinalIgnoreCase)) return at;
        foreach (var child in at.Transform.Children)
            if (FindRoot(child.SceneObject) is { } found) return found;
        return null;
    }

    private void Tell(string key, string animationName) => NotifyObservers(new Notification(key, SceneObject, animationName));
}
