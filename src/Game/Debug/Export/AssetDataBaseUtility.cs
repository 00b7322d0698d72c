namespace Orvel.Racing.Debug;

/// <summary>Folders of a modelling tool.</summary>
public static class AssetDataBaseUtility
{
    /// <summary>Stays callable for tools; the game's content lies in fixed folders.</summary>
    public static void SetupFolderStructure(string path)
    {
    }
}
