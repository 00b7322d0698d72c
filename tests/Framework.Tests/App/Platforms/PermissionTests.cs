using Orvel.Permissions;

namespace Orvel.Framework.Tests.App.Platforms;

public sealed class PermissionTests : EngineTest
{
    private const string Plugin = "com.orvel.permissions.Permissions";

    private readonly HashSet<int> _granted = [];

    [Fact]
    public void An_answer_is_told_for_everything_that_was_asked_so_far()
    {
        var service = Start();
        service.Request(service.Camera);
        Frames(1);
        service.Request(service.Microphone);
        service.Request(new Permission("Permission.Moon"));
        _granted.Add((int)PermissionMediaType.Mic);
        Frames(1);
        Assert.Equal(["Permission.Camera", "Permission.Camera", "Permission.Microphone"], Heard);
        Assert.Equal((false, true, false),
            (service.IsAllowed(service.Camera), service.IsAllowed(new Permission("Permission.Microphone")),
                service.IsAllowed(new Permission("Permission.Moon"))));
    }

    [Fact]
    public void Nobody_is_asked_for_what_is_allowed()
    {
        var service = new PermissionsService();
        service.Updated += permission => Heard.Add(permission.ID);
        service.Request(service.Camera);
        Frames(2);
        Assert.Empty(Heard);
        Assert.True(service.IsAllowed(service.Camera));
        Assert.True(Permissions.Permissions.AreRequiredPermissionsGranted());
    }

    [Fact]
    public void The_app_remembers_an_answer_of_its_own()
    {
        Assert.Equal(PermissionStatusType.Unknown, Permissions.Permissions.GetOrvelStatus(PermissionMediaType.Storage));
        Permissions.Permissions.SetOrvelStatus(PermissionMediaType.Storage, PermissionStatusType.Unrestricted);
        Assert.Equal(PermissionStatusType.Unrestricted, Permissions.Permissions.GetOrvelStatus(PermissionMediaType.Storage));
        Assert.Equal(-1, Preferences.GetInt("Storage_ORVEL_PERMISSION_STATUS"));
    }

    private List<string> Heard { get; } = [];

    private PermissionsService Start()
    {
        Plugins.Register(Plugin, "CheckPermission", call => _granted.Contains(call.Get<int>(0)));
        var service = new PermissionsService();
        service.Updated += permission => Heard.Add(permission.ID);
        return service;
    }
}
