namespace Orvel.Permissions;

/// <summary>What the player allows the app to use.</summary>
public interface IPermissionsService
{
    /// <summary>Raised after the player has answered; ask again with <see cref="IsAllowed"/>.</summary>
    event Action<Permission>? Updated;

    Permission Camera { get; }

    Permission Microphone { get; }

    bool IsAllowed(Permission permission);

    /// <summary>Lets the system ask the player, unless it is allowed already.</summary>
    void Request(Permission permission);
}

/// <summary>Something that the player can allow, known by its id.</summary>
public sealed record Permission
{
    public Permission(string id)
    {
        ArgumentNullException.ThrowIfNull(id);
        ID = id;
    }

    public string ID { get; }
}
