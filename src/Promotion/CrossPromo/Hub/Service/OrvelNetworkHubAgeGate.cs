using Orvel.AgeGates;
using Orvel.Cameras;
using Orvel.Flow;
using Orvel.Initialization;
using Orvel.OrvelNetwork.CrossPromotion;
using Orvel.OrvelNetwork.Utilities;
using Orvel.Utilities;

namespace Orvel.CrossPromo;

/// <summary>One showing of the gate that stands between a tap in the hub and the way out of the app.</summary>
public sealed class OrvelNetworkHubAgeGate
{
    private readonly ExitGateVisit _visit = new();
    private Action<AgeGateChallengeResult>? _callback;

    public void Show(CachedAd ad, Action<AgeGateChallengeResult> callback, Texture icon, string? appTitle)
    {
        _callback = callback;
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.EntryPoint, ad.AdEntry.EntryPoint);
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.EntryPointDetails, OrvelNetworkHubAdHandler.EntryPointDetails(ad.AdEntry));
        var gate = new AgeGateBuilder
        {
            ChallengeType = AgeGateChallengeType.ExitShapeImage,
            ChallengeParameters = { ["IMAGE_SHAPE_GATE"] = icon, ["APP_NAME"] = appTitle },
        };
        if (ad.TappedApp is { Url.Length: > 0 }) gate.ChallengeParameters["EXTERNAL_URL"] = true;
        if (!OrvelNetworkHardwareSettings.IsPortrait &&
            FrameworkSettings.Instance.IfExists()?.Get<OrvelNetworkCrossPromotionSettings>() is { ShouldRequestChangeLayer: true })
        {
            gate.ChallengeParameters[AgeGateChallenge.ChangeToLayer] = OrvelNetworkHubInitializer.LayerName;
        }

        gate.Opened += OnOpened;
        gate.Closed += OnClosed;
        _visit.Begin();
        gate.ShowAgeGate();
    }

    /// <summary>Closes it as soon as the flow takes actions: a gate that is still opening would stay, unseen without the hub's camera.</summary>
    public void Close()
    {
        UpdateRunner.UpdateCallback -= Close;
        if (_callback is null) return;
        if (FlowManager.Instance.IsBusy) UpdateRunner.UpdateCallback += Close;
        else if (FlowManager.Instance.CurrentView is AgeGateView) FlowManager.Instance.TriggerAction("CLOSE");
        // Another screen has taken it away, which tells no result.
        else OnClosed(AgeGateChallengeResult.Cancelled);
    }

    // Upright, the gate keeps its own layer, which the hub would cover.
    private static void SetHubCameraEnabled(bool enabled)
    {
        if (!OrvelNetworkHardwareSettings.IsPortrait) return;
        var cameras = CameraManager.Instance;
        var popup = OrvelNetworkHubAdService.MoreOrvelAdService?.MoreOrvelHub;
        popup?.RegisterCamera();
        cameras.Find(OrvelNetworkHubMoreOrvel.HubCameraName)?.Enabled = enabled;
        popup?.SetInGameCamerasEnabled(!enabled);
    }

    private static void OnOpened() => SetHubCameraEnabled(false);

    private void OnClosed(AgeGateChallengeResult result)
    {
        Guard.Raise(_callback, result);
        _callback = null;
        _visit.End(result);
        SetHubCameraEnabled(true);
    }
}
