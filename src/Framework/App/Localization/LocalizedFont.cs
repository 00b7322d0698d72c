namespace Orvel.Localization;

/// <summary>A font for languages that others don't serve well.</summary>
[Record]
public sealed partial class LocalizedFont
{
    public Font? Font;

    /// <summary>Moves the texts that it is used for, in units.</summary>
    public Vector3 Offset = Vector3.One;

    /// <summary>A factor on the size of the letters.</summary>
    public float Scale = 1f;
}
