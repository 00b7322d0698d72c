using System.Collections;
using System.Linq;
using Orvel.OrvelNetwork.Configurations;
using Orvel.Saving;

namespace Orvel.CrossPromo;

// The cycle of the icons. Where it stands is shared by all buttons.
public partial class OrvelNetworkHubButton
{
    public const string AppPositionSaveKey = "OrvelNetworkHubButtonAppPosition";

    // An app with this in its name is the maker's own sign, which only passes by.
    private const string MakersIcon = "orvelicon";

    private static readonly PerEngine<int> s_currentImageIndex = new(static () => 0);

    // Null until the button was asked to show; it has nothing to save before.
    private OrvelNetworkHubCycle.eType? m_CycleType;
    private bool m_InitialWaitDone;

    // An effect asks for the change in each frame near its peak, and the files are read for the first of them only.
    private string? _appOfThisTurn;

    private static int CurrentImageIndex { get => s_currentImageIndex.Value; set => s_currentImageIndex.Value = value; }

    private static IReadOnlyList<string> Apps => Manager.Configuration?.Apps ?? [];

    /// <summary>A texture that isn't given leaves its slot as it is.</summary>
    public static void SetTextures(Material material, Texture? texture, Texture? mask, Texture? outline)
    {
        ArgumentNullException.ThrowIfNull(material);
        Replace("_MainTex", texture);
        Replace("_MaskTex", mask);
        Replace("_OutlineTex", outline);

        void Replace(string slot, Texture? next)
        {
            if (next is null) return;
            material.GetTexture(slot)?.Destroy();
            material.SetTexture(slot, next);
        }
    }

    public static bool CanShowButton(int index) => Apps.ElementAtOrDefault(index) is { } app && OrvelNetworkHubButtonManager.IsTextureAvailable(app);

    /// <summary>The first app whose icon has come; -1 for none.</summary>
    public static int LoadedImageSetIndex() => Enumerable.Range(0, Apps.Count).FirstOrDefault(CanShowButton, -1);

    /// <summary>The app whose turn it is; empty for none.</summary>
    public static string GetCurrentImage() => Apps.ElementAtOrDefault(CurrentImageIndex) ?? "";

    /// <summary>Passes over apps whose icons haven't come.</summary>
    public static void SetNextImageIndex()
    {
        for (var tries = Apps.Count; tries > 0; tries--)
            if (CanShowButton(CurrentImageIndex = (CurrentImageIndex + 1) % Apps.Count)) return;
    }

    /// <summary>Stops the cycle and saves where it stands.</summary>
    public void CleanUp()
    {
        StopAllRoutines();
        SaveCycleSettings();
        m_InitialWaitDone = false;
        _appOfThisTurn = null;
    }

    private static Wait WaitForSeconds(float seconds, bool realTime) => realTime ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);

    private void LoadCycleSettings()
    {
        m_CycleType = Manager.Configuration?.CycleType;
        if (m_CycleType == OrvelNetworkHubCycle.eType.ResumeCycle)
            CurrentImageIndex = SaveManager.Instance.Load(AppPositionSaveKey, CurrentImageIndex);
        if (m_CycleType == OrvelNetworkHubCycle.eType.NoCycle || CurrentImageIndex < 0 || CurrentImageIndex >= Apps.Count) CurrentImageIndex = 0;
    }

    private void SaveCycleSettings()
    {
        if (m_CycleType == OrvelNetworkHubCycle.eType.NoCycle) CurrentImageIndex = 0;
        else if (m_CycleType == OrvelNetworkHubCycle.eType.ResumeCycle && !SaveManager.IsInstanceNull)
            SaveManager.Instance.Save(AppPositionSaveKey, CurrentImageIndex);
    }

    private void RestartCycle()
    {
        StopAllRoutines();
        StartRoutine(WaitAndFlipImage());
    }

    // The effect tells when the next icon is due, and that starts this anew.
    private IEnumerator WaitAndFlipImage()
    {
        var app = GetCurrentImage();
        ShowIcon(app);
        if (!m_IsVisible) yield return null;
        if (!m_InitialWaitDone)
        {
            m_InitialWaitDone = true;
            yield return WaitForSeconds(m_LocationEntry.CycleStartDelayInSecs, Manager.UseUnscaledTime);
        }

        yield return WaitForSeconds(
            app.Contains(MakersIcon, StringComparison.OrdinalIgnoreCase) ? 0 : m_LocationEntry.AppCycleTimeInSecs, Manager.UseUnscaledTime);
        SetNextImageIndex();
        _appOfThisTurn = null;
        if (m_LocationEntry.AppCycleTimeInSecs >= 1) m_OrvelNetworkHubButtonUIEffect.StartEffect();
    }

    private void ShowIcon(string app)
    {
        AssignRenderer();
        if (app == _appOfThisTurn || ButtonRendererMaterial is not { } material || OrvelNetworkHubButtonManager.GetTexture(app) is not { } icon)
            return;
        _appOfThisTurn = app;
        SetTextures(material, icon, Manager.GetMaskTexture(), Manager.GetOutlineTexture());
        RefreshRenderer();
    }
}
