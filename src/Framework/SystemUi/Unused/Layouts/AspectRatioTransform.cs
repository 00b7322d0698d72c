using Orvel.Cameras;
using Orvel.Types;

namespace Orvel.SystemUi;

/// <summary>Activates, scales, moves and rotates objects depending on the aspect ratio of the screen.</summary>
public sealed partial class AspectRatioTransform : Behaviour
{
    /// <summary>Aspect ratios are multiplied by this factor and then compared as integers.</summary>
    public const float AspectPrecision = 1000f;

    /// <summary>Whether the transformers are applied at the start, and then again each time the aspect ratio changes.</summary>
    [Copied] public bool _rescaleOnAwake = true;

    /// <summary>Applied in this order.</summary>
    [Copied] public List<Transformer> _transformers = [];

    private int _previousAspectRatio;

    /// <summary>Determines for which aspect ratios a transformer is applied.</summary>
    public enum ClampMode
    {
        AllAspects = 0,

        /// <summary>From the minimum (inclusive) to the maximum (exclusive).</summary>
        ClampToRange = 1,
        ClampToMinOnly = 2,
        ClampToMaxOnly = 3,
    }

    private static int CurrentAspect => Round(CameraManager.Instance.GUICamera?.Aspect ?? Screen.Aspect);

    public void Rescale()
    {
        if (_transformers.Count == 0) return;
        _previousAspectRatio = CurrentAspect;
        foreach (var transformer in _transformers) transformer.Apply(_previousAspectRatio);
    }

    protected override void OnCreate()
    {
        if (_rescaleOnAwake) Rescale();
    }

    protected override void OnFrame()
    {
        if (_previousAspectRatio != 0 && CurrentAspect != _previousAspectRatio) Rescale();
    }

    private static int Round(float aspect) => Numbers.ToInt(MathF.Floor(aspect * AspectPrecision));

    [Record]
    public sealed partial class Transformer(Vector2 aspectMin, Vector2 aspectMax)
    {
        /// <summary>A width and a height, such as 4 and 3.</summary>
        public Vector2 _aspectMin = aspectMin;

        public Vector2 _aspectMax = aspectMax;
        public ClampMode _clampMode = ClampMode.ClampToRange;
        public List<Activator> _activators = [];
        public List<Transformable> _transformables = [];

        public void Apply(int current)
        {
            var min = Round(_aspectMin.X / _aspectMin.Y);
            var max = Round(_aspectMax.X / _aspectMax.Y);
            var holds = (min <= current && current < max) || _clampMode switch
            {
                ClampMode.AllAspects => true,
                ClampMode.ClampToMinOnly => current > min,
                ClampMode.ClampToMaxOnly => current < max,
                _ => false,
            };
            if (!holds) return;
            foreach (var activator in _activators) activator.Apply();
            ApplyTransformables(min == max ? 0f : Numbers.Clamp01((float)(current - min) / (max - min)));
        }

        public void ApplyTransformables(float ratio)
        {
            foreach (var transformable in _transformables) transformable.Apply(ratio);
        }
    }

    [Record]
    public sealed partial class Activator(List<SceneObject> roots)
    {
        public List<SceneObject> _roots = roots;
        public bool _isActive = true;

        public void Apply()
        {
            foreach (var root in _roots) root.IfExists()?.SetActive(_isActive);
        }
    }

    /// <summary>
    /// Local values for the two ends of the range, between which they are interpolated. Each kind is only applied if its flag is set.
    /// </summary>
    [Record]
    public sealed partial class Transformable(List<Transform> roots)
    {
        public List<Transform> _roots = roots;
        public bool _scale;
        public MinMaxFloat _scaleRange = new(1f, 1f);

        /// <summary>Whether each axis is scaled separately. Ignored if <see cref="_scale"/> is true.</summary>
        public bool _splitAxes;

        public Vector3 _scaleMin = Vector3.One, _scaleMax = Vector3.One;
        public bool _reposition;
        public Vector3 _localPositionMin, _localPositionMax;
        public bool _rotate;
        public Vector3 _localRotationMin, _localRotationMax;

        public void Apply(float ratio)
        {
            foreach (var root in _roots)
            {
                if (!root.Exists()) continue;
                if (_scale) root.LocalScale = new Vector3(_scaleRange.Lerp(ratio));
                else if (_splitAxes) root.LocalScale = Vector3.Lerp(_scaleMin, _scaleMax, ratio);
                if (_reposition) root.LocalPosition = Vector3.Lerp(_localPositionMin, _localPositionMax, ratio);
                if (_rotate) root.LocalEuler = Vector3.Lerp(_localRotationMin, _localRotationMax, ratio);
            }
        }
    }
}
