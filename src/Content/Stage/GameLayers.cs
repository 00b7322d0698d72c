using Orvel.CrossPromo;

namespace Orvel.Content.Stages;

/// <summary>The layers of the game, beside the engine's own. This is the one place that gives them their numbers.</summary>
public static class GameLayers
{
    public const string Loading = "Loading", Filming = "Filming";

    private const int First = 10;

    private static readonly string[] s_names =
    [
        Loading, "RaceCam", "RaceCam2", "CollisionDetection", "NoBloom", "Highlights",
        "Previews", "GUI", "GridHandler", "DragPlane", "GridPainter", Filming,
    ];

    public static void Register()
    {
        for (var i = 0; i < s_names.Length; i++) Layers.SetName(First + i, s_names[i]);
        Layers.SetName(OrvelNetworkHubInitializer.Layer, OrvelNetworkHubInitializer.LayerName);
    }
}
