using Orvel.Debugging;
using Orvel.Engine.UI;
using Orvel.Extensions;
using Orvel.Flow;

namespace Orvel.SystemUi;

/// <summary>A screen for grown-ups, on a canvas. It hands a style to its widgets and takes input only while it is open and in front.</summary>
public partial class OTKView : View
{
    private const string DefaultStylePath = "UI/Styles/DefaultStyle";

    /// <summary>Replaced when the view loads: by the parameter "STYLE", else by the app's style.</summary>
    [Copied] public OTKStyleResource? _style;

    [Copied] public OTKCanvas? _canvas;

    /// <summary>The view's own, on an object of its own.</summary>
    [Copied] public OTKEventSystem? _eventSystem;

    /// <summary>How long the canvas takes to come and to go, in seconds.</summary>
    [Copied] public float FadeDuration;

    public OTKStyleResource? Style => _style;

    /// <summary>Styles everything on the view's object and below it.</summary>
    public void SetStyle(OTKStyleResource? style)
    {
        if (!style.Exists()) return;
        foreach (var stylable in SceneObject.GetAllInChildren<IOTKStylable<OTKStyleResource>>(true))
            if (!ReferenceEquals(stylable, this)) stylable.Style = style;
    }

    /// <summary>A parameter, or the type's default when it is missing. One of another type is the caller's mistake, and throws.</summary>
    public T? GetParameterValue<T>(string? key)
    {
        if (string.IsNullOrEmpty(key) || Parameters is null || !Parameters.TryGetValue(key, out var value)) return default;
        return value is T || (value is null && default(T) is null)
            ? (T?)value
            : throw new InvalidCastException($"The parameter \"{key}\" of \"{Name}\" must be a {typeof(T).Name}.");
    }

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        SetStyle(_style = FindStyle());
        if (!_canvas.Exists() || parameters is null) return;
        if (parameters.GetValue("DISABLE_CAMERA", false)) _canvas.DestroyCamera();
        if (GetParameterValue<string>("CANVAS_RENDER_MODE") is not { Length: > 0 } mode) return;
        if (Enum.IsDefined(typeof(RenderMode), mode)) _canvas.SetRenderMode(Enum.Parse<RenderMode>(mode));
        else Vudiror.LogWarningFormat(nameof(OTKView), "\"{0}\" is no render mode of a canvas.", mode);
    }

    protected override void OnCreate()
    {
        if (_eventSystem.Exists()) _eventSystem.SceneObject.SetActive(false);
        base.OnCreate();
    }

    protected override void StartOpeningSequence() => Fade(0f, 1f, base.StartOpeningSequence);

    protected override void StartClosingSequence()
    {
        // A second tap on a screen that is going would act twice.
        TakeInput(false);
        Fade(1f, 0f, base.StartClosingSequence);
    }

    protected override void OnViewOpened()
    {
        base.OnViewOpened();
        // What was told of the opening may have led on already.
        if (State == ViewStateId.Opened) TakeInput(true);
    }

    protected override void OnFocusGain()
    {
        TakeInput(true);
        base.OnFocusGain();
    }

    protected override void OnFocusLost()
    {
        TakeInput(false);
        base.OnFocusLost();
    }

    private OTKStyleResource? FindStyle()
    {
        var wish = GetParameterValue<object>("STYLE");
        var style = wish as OTKStyleResource;
        if (wish is string { Length: > 0 } path && (style = Resources.Load<OTKStyleResource>(path)) is null)
            Vudiror.LogWarningFormat(nameof(OTKView), "Failed to load OTKResource: \"{0}\".", path);
        return style.IfExists() ?? OTKStyle.Instance?.Style.IfExists() ?? Resources.Load<OTKStyleResource>(DefaultStylePath);
    }

    private void TakeInput(bool takes)
    {
        if (_canvas.Exists()) _canvas.IsTouchable = takes;
        if (_eventSystem.Exists()) _eventSystem.SceneObject.SetActive(takes);
    }

    private void Fade(float from, float to, Action then)
    {
        if (FadeDuration > 0f && _canvas.IfExists()?.Get<CanvasGroup>() is { } group && SceneObject.IsActive) StartRoutine(Run(group));
        else then();

        // A routine, since the global pause holds tweens.
        System.Collections.IEnumerator Run(CanvasGroup faded)
        {
            for (var time = 0f; time < FadeDuration; time += Clock.UnscaledDelta)
            {
                faded.Alpha = Numbers.Lerp(from, to, time / FadeDuration);
                yield return null;
            }

            faded.Alpha = to;
            then();
        }
    }
}
