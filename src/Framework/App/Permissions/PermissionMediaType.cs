namespace Orvel.Permissions;

/// <summary>What the player can allow or forbid; the numbers are those of the system's side.</summary>
public enum PermissionMediaType
{
    Camera,
    Mic,
    Contacts,
    Location,
    Phone,
    Sensors,
    Sms,
    Storage,
    Photo,
}

public enum PermissionStatusType
{
    Unrestricted = -1,

    /// <summary>Not asked yet.</summary>
    Unknown = 0,
    Granted = 1,
    Denied = 2,
    Restricted = 3,
}
