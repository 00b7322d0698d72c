using Orvel.Core;
using Orvel.Initialization;
using Orvel.Permissions;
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

    public float MinAspectRatio => _minAspectRatio;

    public float MaxAspectRatio => _maxAspectRatio;

    public IReadOnlyList<IScreenAspectProfile> ScreenAspectProfiles => _screenAspectProfiles;

    public IScreenAspectProfile? SplitScreenAspectProfile
    {
        get => _splitScreenAspectProfile;
        set => _splitScreenAspectProfile = value as ScreenAspectProfile;
    }
}

/// <summary>The module that brings the computer's devices. Where little space is left for the player's data, it says so.</summary>
public sealed partial class HardwareInitializer : ModuleInitializer<HardwareSettings>
{
    protected override void InitializeModule()
    {
        // They answer the same whether their module has started yet or not.
        var service = CreateService(CoreServices.Get<IPermissionsService>() ?? new PermissionsService());
        CoreServices.Set<IHardwareService>(service);
        if (service.TryGetDevice<IDisplay>(out var display)) ConfigureDisplay(display, Settings!);
        if (service.TryGetDevice<IStorage>(out var storage) && !storage.HasDiskSpace) ShowStorageDialog();
        OnSuccess();
    }

    public static IHardwareService CreateService(IPermissionsService permissions) => new HardwareService(permissions);

    protected override bool IsModuleInitialized() => CoreServices.TryGet<IHardwareService>(out _);

    private static void ConfigureDisplay(IDisplay display, HardwareSettings settings)
    {
        display.MaxAspectRatio = settings.MaxAspectRatio;
        display.MinAspectRatio = settings.MinAspectRatio;
        display.SplitScreenAspectProfile = settings.SplitScreenAspectProfile;
        foreach (var profile in settings.ScreenAspectProfiles) display.AddProfile(profile);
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
