using Orvel.Core;
using Orvel.Initialization;
using Orvel.Platforms;

namespace Orvel.Hardware;

public sealed partial class HardwareSettings : ModuleSettings
{
    /// <summary>The narrowest shape, width by height, that screens are laid out for; narrower ones get bars.</summary>
    [Copied] public float _minAspectRatio;

    /// <summary>The widest shape, width by height, that screens are laid out for; wider ones get bars.</summary>
    [Copied] public float _maxAspectRatio = float.MaxValue;

    /// <summary>How devices may be held, by the shape of their screen; the first that fits counts.</summary>
    [Copied] public List<ScreenAspectProfile> _screenAspectProfiles = [];

    /// <summary>How they may be held while another program has a part of the screen.</summary>
    [Copied] public ScreenAspectProfile? _splitScreenAspectProfile = new();
}

/// <summary>The module that brings the computer's devices. It fails where there is no room for the player's data.</summary>
public sealed partial class HardwareInitializer : ModuleInitializer<HardwareSettings>
{
    protected override void InitializeModule()
    {
        var service = new HardwareService();
        CoreServices.Set<IHardwareService>(service);
        if (service.TryGetDevice<IDisplay>(out var display)) ConfigureDisplay(display, Settings!);
        if (service.TryGetDevice<IStorage>(out var storage) && !storage.HasDiskSpace)
        {
            ShowStorageDialog();
            throw Failure("Insufficient disk space.");
        }

        OnSuccess();
    }

    protected override bool IsModuleInitialized() => CoreServices.TryGet<IHardwareService>(out _);

    private static void ConfigureDisplay(IDisplay display, HardwareSettings settings)
    {
        display.MaxAspectRatio = settings._maxAspectRatio;
        display.MinAspectRatio = settings._minAspectRatio;
        display.SplitScreenAspectProfile = settings._splitScreenAspectProfile;
        foreach (var profile in settings._screenAspectProfiles) display.AddProfile(profile);
    }

    private static void ShowStorageDialog()
    {
        if (!CoreServices.TryGet<IPlatformService>(out var platform)) return;
        var dialog = platform.CreateNativeDialog();
        dialog.IsLocalized = true;
        dialog.Title = "ERROR_STORAGE_01";
        dialog.Message = "ERROR_STORAGE_02";
        dialog.IsCancellable = false;
        dialog.Show();
    }
}
