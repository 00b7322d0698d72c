using System.Linq;
using System.Text.RegularExpressions;

namespace Orvel.Content.Tests.Boards;

internal static class BoardText
{
    /// <summary>All that a file would hold of the objects, a line each, in the order of the alphabet.</summary>
    /// <param name="counts">Leaves out what it says no to.</param>
    public static string Describe(this GridObjectManager objects, Predicate<GridObject>? counts = null) =>
        string.Join('\n', objects.SnappingGridObjects.Concat(objects.FreeformGridObjects)
            .Where(thing => thing.m_IsSavable && !thing.HasGridObjectComponent<VehicleComponent>() && counts?.Invoke(thing) != false)
            .Select(Describe).Order(StringComparer.Ordinal));

    /// <summary>A board's file to compare: turned parts lie a hair beside their tiles, differently on each processor.</summary>
    public static string Rounded(string json) =>
        Regex.Replace(json.Trim(), @"(?<= )-?\d[\d.E-]*", static number => $"{Math.Round(double.Parse(number.Value), 3) + 0.0}");

    private static string Describe(GridObject thing)
    {
        var grounds = string.Join(' ', thing.AssociatedGridObjects.Select(part => part.GetGridObjectComponent<TerrainComponent>()?.m_TerrainType));
        var paints = string.Join(' ', thing.GetTrackPieceComponents(true, false).Select(piece => piece.RoadLiquidType));
        return $"{thing.m_ItemID} at {Short(thing.Transform.Position.X)} {Short(thing.Transform.Position.Z)} turned " +
            $"{MathF.Round(thing.Transform.Euler.Y) % 360f}" +
            (grounds.Length > 0 ? $" on {grounds}" : "") + (paints.Length > 0 ? $" road {paints}" : "");
    }

    // Adding zero takes the sign from a zero.
    private static string Short(float place) => $"{MathF.Round(place, 2) + 0f}";
}
