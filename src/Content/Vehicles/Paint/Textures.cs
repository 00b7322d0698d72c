namespace Orvel.Content.Vehicles;

internal static class Textures
{
    /// <summary>Makes a texture from the colour of each of its points, which run from 0 to 1 both ways.</summary>
    /// <param name="isData">See <see cref="Texture2D.IsData"/>.</param>
    public static Texture2D Paint(string name, int width, int height, Func<Vector2, Color> colorAt, bool isData = false)
    {
        var texture = new Texture2D(width, height) { Name = name, KeepsDetail = true, IsData = isData };
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++) texture.SetPixel(x, y, colorAt(new Vector2((x + 0.5f) / width, (y + 0.5f) / height)));
        texture.Apply();
        return texture;
    }

    /// <summary>A ramp with a band for each car's colour, from the last to the first; a band without a colour is plain.</summary>
    public static Texture2D CarBands(string name, IReadOnlyDictionary<eVehicleID, Color> colours, Color plain)
    {
        var bands = Enum.GetNames<ColourRampingUtilities.eVehicleColour>();
        return Paint(
            name, bands.Length, 1,
            at => Enum.TryParse<eVehicleID>(bands[^(1 + (int)(at.X * bands.Length))], out var car) ? colours.GetValueOrDefault(car, plain) : plain);
    }
}
