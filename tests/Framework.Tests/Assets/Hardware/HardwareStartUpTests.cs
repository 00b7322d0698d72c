using Orvel.Core;
using Orvel.Hardware;
using Orvel.Permissions;
using Orvel.Platforms;

namespace Orvel.Framework.Tests.Assets.Hardware;

public sealed class HardwareStartUpTests : EngineTest
{
    private FixedPlatform Platform => (FixedPlatform)Engine.Device.Platform;

    [Theory]
    [InlineData(100_000_000, true)]
    [InlineData(99_999_999, false)]
    public void The_program_starts_only_where_it_can_keep_what_the_player_makes(long space, bool starts)
    {
        Platform.Space = space;
        DataAsset.Create<PlatformsInitializer>().Initialize();
        var module = DataAsset.Create<HardwareInitializer>();
        var hasFailed = false;
        module.Failed += _ => hasFailed = true;
        module.HaltOnFailure = true;
        module.Initialize();
        Assert.Equal((starts, !starts), (module.IsInitialized, hasFailed));
        Assert.Equal(starts ? [] : ["ERROR_STORAGE_01|ERROR_STORAGE_02|OK"], Platform.Messages);
        Assert.Equal(!starts, Problems.Count == 1 && Problems[0].Contains("HardwareInitializer: Insufficient disk space.", StringComparison.Ordinal));
        Assert.Equal(space, CoreServices.Get<IHardwareService>()!.GetDevice<IStorage>()!.AvailableFreeSpace);
    }

    [Fact]
    public void The_settings_shape_the_display()
    {
        Resources.Register("Initialization/FrameworkSettings", () => new Orvel.Initialization.FrameworkSettings
        {
            Settings = [new HardwareSettings { _minAspectRatio = 1.5f, _maxAspectRatio = 1.6f }],
        });
        DataAsset.Create<HardwareInitializer>().Initialize();
        Assert.Equal(1.6f, CoreServices.Get<IHardwareService>()!.GetDevice<IDisplay>()!.ContentAspectRatio);
    }

    [Fact]
    public void Devices_are_found_by_kind_and_place()
    {
        var service = new HardwareService(new PermissionsService());
        Assert.Null(service.GetDevice<IBattery>());
        Platform.BatteryLevel = 0.5f;
        Assert.Equal(0.5f, new HardwareService(new PermissionsService()).GetDevice<IBattery>()!.Level);
        Assert.Null(service.GetDevice<IDisplay>(1));
        Assert.True(service.GetDevice<ICamera>() is null && service.GetDevice<IMicrophone>() is null && service.GetDevice<IAccelerometer>() is null);
        Assert.Throws<ArgumentOutOfRangeException>("index", () => service.GetDevice<IDisplay>(-1));
        var second = new GenericStorage();
        service.AddDevice<IStorage>(second);
        service.AddDevice<IStorage>(second);
        Assert.Equal(2, service.GetDevices<IStorage>()!.Count);
        Assert.True(service.TryGetDevice<IStorage>(out var found, 1) && found == second);
        service.SystemMemorySize = -5;
        Assert.Equal(0, service.SystemMemorySize);
    }
}
