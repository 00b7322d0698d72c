using Orvel.Patterns.Singleton;
using Orvel.Saving;

namespace Orvel.Permissions;

/// <summary>Asks the system what the program may use.</summary>
public sealed partial class Permissions : SingletonComponent<Permissions>
{
    public const string PermissionCallbackGranted = "GRANTED";
    public const string PermissionCallbackDenied = "DENIED";
    public const string PermissionCallbackUnrestricted = "UNRESTRICTED";

    private const string OrvelStatusSaveKeySuffix = "_ORVEL_PERMISSION_STATUS";

    private Action? _permissionCallback;

    /// <summary>Where the system's own question stands on the screen, in interface units.</summary>
    public static Bounds NativePopupBounds { get; } = new(new Vector3(0.55f, 0.2f, 0f), new Vector3(269.99f, 126.3f, 1f));

    /// <summary>Where the button stands that allows it.</summary>
    public static Bounds NativeOkButtonBounds { get; } = new(new Vector3(68.2f, -40.4f, 0f), new Vector3(135.4f, 44.6f, 1f));

    /// <summary>Whether everything is allowed that the program can't do without.</summary>
    public static bool AreRequiredPermissionsGranted() => AndroidPermissionsWorker.AreRequiredPermissionsGranted();

    public static PermissionStatusType GetDeviceStatus(PermissionMediaType mediaType) =>
        AndroidPermissionsWorker.CheckPermission(mediaType) ? PermissionStatusType.Granted : PermissionStatusType.Unknown;

    /// <summary>What the app remembers of an answer, whatever the system says now.</summary>
    public static PermissionStatusType GetOrvelStatus(PermissionMediaType mediaType) =>
        (PermissionStatusType)SaveManager.Instance.Load(mediaType + OrvelStatusSaveKeySuffix, 0);

    /// <inheritdoc cref="GetOrvelStatus"/>
    public static void SetOrvelStatus(PermissionMediaType mediaType, PermissionStatusType status) =>
        SaveManager.Instance.Save(mediaType + OrvelStatusSaveKeySuffix, (int)status);

    /// <summary>Only some systems have such a page; this one doesn't.</summary>
    public static void GoToPrivacySettings()
    {
    }

    /// <summary>Lets the system ask the player; the answer goes to a method of an object, both by name.</summary>
    public static void RequestPermission(PermissionMediaType mediaType, string callbackObject, string callbackMethod) =>
        AndroidPermissionsWorker.RequestPermission(mediaType, callbackObject, callbackMethod);

    /// <summary>Lets the system ask the player. The callback runs at this answer and at all later ones, whatever they are about.</summary>
    public void RequestPermission(PermissionMediaType mediaType, Action callback)
    {
        _permissionCallback -= callback;
        _permissionCallback += callback;
        RequestPermission(mediaType, Name, nameof(TriggerPermissionCallback));
    }

    /// <summary>The system calls it by name when the player has answered.</summary>
    public void TriggerPermissionCallback() => _permissionCallback?.Invoke();
}
