namespace Orvel.Content.Worlds;

/// <summary>The layer of everything three-dimensional, so that the cameras of the interface don't draw it.</summary>
internal static class WorldLayer
{
    public const int Index = 8;
    public const string Name = "World";
}
