namespace Orvel.SystemUi;

public static class BuildInfo
{
    /// <summary>True in a build for the maker's other brand.</summary>
    public static bool IsOrvelGames => false;
}

/// <summary>Shows another picture in a build for the maker's other brand.</summary>
public sealed partial class OrvelGamesImage : Component
{
    [Copied] public OTKImage? _image;

    [Copied] public Texture? _texture;

    protected override void OnCreate()
    {
        if (BuildInfo.IsOrvelGames && _image.Exists()) _image.SetTexture(_texture);
    }
}
