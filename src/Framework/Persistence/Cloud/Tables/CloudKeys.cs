namespace Orvel.Saving.Cloud;

/// <summary>A key for the system's own store, which the account server never sees.</summary>
public readonly record struct ICloudKey(string KeyName, bool IsEncrypted);

/// <summary>Says which saved values are kept at the account server too.</summary>
public sealed partial class CloudKeys : DataAsset
{
    public const string SaveKeysPath = "CloudSaving/CloudSaveKeys";

    [Copied] public TableKey[] Keys { get; set; } = [];

    [Copied] public ICloudKey[] ICloudKeys { get; set; } = [];

    public bool IsICloudKey(string name) => Array.Exists(ICloudKeys, key => key.KeyName == name);
}
