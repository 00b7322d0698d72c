using System.Globalization;
using Orvel.Networking;
using Orvel.UI.Components;
using static Orvel.CrossPromo.OrvelNetworkHubButtonService;
using LocationEntry = Orvel.CrossPromo.OrvelNetworkHubButtonConfig.LocationEntry;

namespace Orvel.CrossPromo;

/// <summary>The button that leads to the hub. It slides in, and shows the icons of the maker's apps one after another.</summary>
public partial class OrvelNetworkHubButton : Behaviour
{
    private const int ResolutionStep = 128;

    [Copied] public UIButton m_Button = null!;

    /// <summary>Tells how wide the button is.</summary>
    [Copied] public Collider? m_ButtonCollider;

    [Copied] public OrvelNetworkHubButtonUIPanel m_OrvelNetworkHubButtonUIPanel = null!;
    [Copied] public OrvelNetworkHubButtonUIEffect m_OrvelNetworkHubButtonUIEffect = null!;

    /// <summary>Shows the icon; that of the tapped object when left empty. Textures in its material are destroyed when others come.</summary>
    [Copied] public Renderer? m_ButtonRenderer;

    private LocationEntry m_LocationEntry = LocationEntry.Empty;
    private bool m_IsVisible = true;

    public static float ScreenScale => PromotionMedia.ScreenScale;

    public OrvelNetworkHubButtonService Service { get; } = new();

    public OrvelNetworkHubButtonStatus CurrentStatus => Service.CurrentStatus;

    public string LocationName { get; private set; } = "";

    /// <summary>Off while it slides in; it takes no finger then.</summary>
    public bool IsVisible { get => m_IsVisible; set => m_Button.SetActive(m_IsVisible = value); }

    public UIButton Button => m_Button;

    public Collider? ButtonCollider => m_ButtonCollider;

    public OrvelNetworkHubButtonUIPanel OrvelNetworkHubButtonUIPanel => m_OrvelNetworkHubButtonUIPanel;

    public virtual float ButtonColliderWidth => m_ButtonCollider.IfExists()?.Bounds.Size.X ?? 0f;

    protected virtual Material? ButtonRendererMaterial => m_ButtonRenderer.IfExists()?.Material;

    private static OrvelNetworkHubButtonManager Manager => OrvelNetworkHubButtonManager.Instance;

    private bool IsAnimating => CurrentStatus is OrvelNetworkHubButtonStatus.SLIDING_IN or OrvelNetworkHubButtonStatus.SLIDING_OUT;

    /// <summary>In pixels.</summary>
    public static Vector2 GetButtonResolution() =>
        new((Manager.Configuration?.StandardImageResolution ?? 0) / ResolutionStep * ScreenScale * ResolutionStep);

    /// <summary>Written as in a document, or else as the player's language writes it. 0 for what is no number.</summary>
    public static float ParseFloat(string text)
    {
        const NumberStyles Any = NumberStyles.Any;
        var isNumber = float.TryParse(text, Any, CultureInfo.InvariantCulture, out var number) ||
            float.TryParse(text, Any, CultureInfo.CurrentCulture, out number);
        return isNumber && float.IsFinite(number) ? number : 0f;
    }

    public void InitializeButton(LocationEntry entry, string location)
    {
        m_LocationEntry = entry;
        LocationName = location;
        var percent = entry.ButtonOffsetPercentage.Split(',') is [var x, var y, ..] ? new Vector2(ParseFloat(x), ParseFloat(y)) : Vector2.Zero;
        var way = percent / 100f * Transform.LocalPosition.XY();
        var panel = m_OrvelNetworkHubButtonUIPanel;
        var axis = panel.m_CustomSlideAxis == OrvelNetworkHubButtonUIPanel.eSlideAxis.VERTICAL ? Vector2.UnitY : Vector2.UnitX;
        panel.HiddenPositionDiff = new Vector3((panel.HiddenPositionDiff.XY() + way) * axis, panel.HiddenPositionDiff.Z);
        Transform.LocalPosition -= new Vector3(way, 0f);
        // Now, so that it isn't seen for a frame where it will stand.
        panel.Initialize();
    }

    public void SetCurrentStatus(OrvelNetworkHubButtonStatus status)
    {
        Service.SetOrvelNetworkHubButtonStatus(status);
        if (status == OrvelNetworkHubButtonStatus.SWITCH_ICON && CanShowButton(CurrentImageIndex)) RestartCycle();
    }

    /// <summary>Does nothing while the icon whose turn it is hasn't come.</summary>
    public void ShowButton()
    {
        LoadCycleSettings();
        _appOfThisTurn = null;
        if (!CanShowButton(CurrentImageIndex)) return;
        RestartCycle();
        if (m_Button.IsEnabled) Show();
    }

    public void Show()
    {
        if (!OrvelInternetReachability.Instance.IsInternetReachable || IsAnimating || !(m_Button.IsEnabled || CanShowButton(CurrentImageIndex)))
            return;
        StartAnimation();
        Manager.LogShowButtonTelemetry();
        Manager.LogTelemetryEventWithLocation("OrvelNetworkHubButton.ButtonServed");
    }

    public void StartAnimation()
    {
        if (LoadedImageSetIndex() < 0)
        {
            SetCurrentStatus(OrvelNetworkHubButtonStatus.NO_APP_ICONS_FOUND);
            HideImmediately();
            return;
        }

        if (CurrentStatus == OrvelNetworkHubButtonStatus.DISPLAYED || IsAnimating) return;
        // The wait that ShowButton has begun is begun anew, so it is still to come in full.
        StopAllRoutines();
        m_InitialWaitDone &= CurrentStatus == OrvelNetworkHubButtonStatus.SWITCH_ICON;
        if (Apps.Count > 1) RestartCycle();
        SetCurrentStatus(OrvelNetworkHubButtonStatus.WILL_DISPLAY);
        m_OrvelNetworkHubButtonUIPanel.Show(useUnscaledTime: Manager.UseUnscaledTime);
        m_OrvelNetworkHubButtonUIEffect.PlaySlideEffect();
    }

    public void Hide()
    {
        if (CurrentStatus != OrvelNetworkHubButtonStatus.HIDDEN)
        {
            m_OrvelNetworkHubButtonUIEffect.StopEffect(false);
            m_OrvelNetworkHubButtonUIPanel.Hide(useUnscaledTime: Manager.UseUnscaledTime);
        }

        CleanUp();
    }

    public void HideImmediately()
    {
        m_OrvelNetworkHubButtonUIEffect.StopEffect(true);
        m_OrvelNetworkHubButtonUIPanel.HideImmediate();
        SetCurrentStatus(OrvelNetworkHubButtonStatus.HIDDEN);
        m_IsVisible = false;
        CleanUp();
    }

    protected virtual void AssignRenderer() => m_ButtonRenderer = m_ButtonRenderer.IfExists() ?? m_Button.Get<Renderer>();

    /// <summary>The material has new textures. Until the first, a template may keep the renderer off.</summary>
    protected virtual void RefreshRenderer() => m_ButtonRenderer!.Enabled = true;

    protected override void OnDestroy()
    {
        CleanUp();
        ButtonRendererMaterial?.MainTexture?.Destroy();
    }
}
