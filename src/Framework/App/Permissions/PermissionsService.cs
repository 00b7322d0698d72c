namespace Orvel.Permissions;

/// <inheritdoc/>
public sealed class PermissionsService : IPermissionsService
{
    public event Action<Permission>? Updated;

    public Permission Camera { get; } = new("Permission.Camera");

    public Permission Microphone { get; } = new("Permission.Microphone");

    public bool IsAllowed(Permission permission) =>
        MediaTypeOf(permission) is { } mediaType && Permissions.GetDeviceStatus(mediaType) == PermissionStatusType.Granted;

    public void Request(Permission permission)
    {
        if (MediaTypeOf(permission) is { } mediaType && !IsAllowed(permission))
            Permissions.Instance.RequestPermission(mediaType, mediaType == PermissionMediaType.Camera ? OnCameraAnswered : OnMicrophoneAnswered);
    }

    private PermissionMediaType? MediaTypeOf(Permission permission)
    {
        ArgumentNullException.ThrowIfNull(permission);
        return permission == Camera ? PermissionMediaType.Camera : permission == Microphone ? PermissionMediaType.Mic : null;
    }

    private void OnCameraAnswered() => Updated?.Invoke(Camera);

    private void OnMicrophoneAnswered() => Updated?.Invoke(Microphone);
}
