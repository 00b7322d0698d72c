using Orvel.Patterns.Singleton;

namespace Orvel.Permissions;

/// <summary>Asks the system what the program may use.</summary>
public partial class Permissions : SingletonComponent<Permissions>
{
    private const string Plugin = "com.orvel.permissions.Permissions";

    /// <summary>Where the system's own question stands on the screen, in interface units.</summary>
    public static Bounds NativePopupBounds { get; } = new(new Vector3(0.55f, 0.2f, 0f), new Vector3(269.99f, 126.3f, 1f));

    /// <summary>Where the button stands that allows it.</summary>
    public static Bounds NativeOkButtonBounds { get; } = new(new Vector3(68.2f, -40.4f, 0f), new Vector3(135.4f, 44.6f, 1f));

    public static PermissionStatusType GetDeviceStatus(PermissionMediaType mediaType) =>
        Plugins.Call<bool>(Plugin, "CheckPermission", (int)mediaType) ? PermissionStatusType.Granted : PermissionStatusType.Unknown;

    /// <summary>Lets the system ask the player; the answer goes to a method of an object, both by name.</summary>
    public static void RequestPermission(PermissionMediaType mediaType, string callbackObject, string callbackMethod) =>
        Plugins.Call(Plugin, "RequestPermission", (int)mediaType, callbackObject, callbackMethod);
}
