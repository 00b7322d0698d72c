using Orvel.Content.Templates;

namespace Orvel.Content.Rewards;

/// <summary>Flat sheets of the interface that a shader paints.</summary>
public static class Sheets
{
    /// <summary>Light of one colour: a soft spot, or with a keyword "RAYS" or "RING".</summary>
    public static Material Shine(Color color, string? keyword = null) => Paint("Interface/Shine", keyword, color);

    public static MeshRenderer AddShine(string name, float diameter, Material shine, Transform parent) =>
        Add(name, new Rect(-diameter / 2f, -diameter / 2f, diameter, diameter), 2f / diameter, shine, parent);

    internal static Material Paint(string shader, string? keyword, Color color)
    {
        var material = new Material(Shader.Find(shader)!) { Name = keyword ?? shader, Color = color };
        if (keyword is not null) material.SetKeyword(keyword, true);
        return material;
    }

    /// <param name="uvPerUnit">Its coordinates are its places times this.</param>
    internal static MeshRenderer Add(string name, Rect area, float uvPerUnit, Material material, Transform parent)
    {
        Vector2[] corners = [area.Min, new(area.Min.X, area.Max.Y), area.Max, new(area.Max.X, area.Min.Y)];
        var sheet = Widgets.AddPart(name, parent).Add<MeshRenderer>();
        sheet.Mesh = new Mesh
        {
            Name = name,
            Vertices = Array.ConvertAll(corners, corner => new Vector3(corner, 0f)),
            UVs = Array.ConvertAll(corners, corner => corner * uvPerUnit),
            Triangles = [[0, 1, 2, 0, 2, 3]],
        };
        sheet.Mesh.Apply();
        (sheet.SharedMaterial, sheet.CastsShadow) = (material, false);
        return sheet;
    }
}
