using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>Draws meshes with materials into whatever is bound: groups of equal things, see-through things in their order, single ones.</summary>
internal sealed class GlBrush(GL gl, GlTrash trash, GlTextures textures, GraphicsSystem pictures)
{
    private const int NoVersion = -1;

    private readonly GlScratch _scratch = new();
    private readonly GlPlaces _places = new(gl);
    private readonly List<int> _starts = new(256);
    private GlProgram? _program;
    private Material? _material;

    public GlState State { get; } = new(gl);

    /// <summary>Draws solids, each group in one call; with the given material in place of their own, where there is one.</summary>
    public void DrawGroups(List<DrawGroup> groups, Camera? camera, Material? instead)
    {
        if (groups.Count == 0) return;
        var total = 0;
        foreach (var group in groups) total += group.Count;
        _places.Begin(total);
        _starts.Clear();
        foreach (var group in groups) _starts.Add(_places.Add(group.Places));
        Begin();
        for (var i = 0; i < groups.Count; i++) Draw(groups[i].Look, _starts[i], groups[i].Count, camera, instead);
    }

    /// <summary>Draws see-through things from back to front; equal neighbours share a call.</summary>
    public void DrawSheer(List<CameraDraws.SheerDraw> things, Camera camera)
    {
        if (things.Count == 0) return;
        var all = CollectionsMarshal.AsSpan(things);
        _places.Begin(all.Length);
        foreach (ref readonly var thing in all) _places.Add(thing.Place);
        Begin();
        for (var start = 0; start < all.Length;)
        {
            var end = start + 1;
            while (end < all.Length && all[end].Look.Equals(all[start].Look)) end++;
            Draw(all[start].Look, start, end - start, camera, null);
            start = end;
        }
    }

    /// <summary>Draws one mesh at one place.</summary>
    public void DrawOne(Mesh mesh, in Matrix4x4 matrix, Material material, int pass)
    {
        _places.Begin(1);
        _places.Add(new DrawPlace(matrix));
        Begin();
        Take(material, material.Shader, pass, NoVersion);
        Draw(mesh, 0, 0, 1, false, false);
    }

    private void Begin()
    {
        _places.End();
        (_program, _material) = (null, null);
    }

    private void Draw(in DrawLook look, int start, int count, Camera? camera, Material? instead)
    {
        var material = instead ?? look.Material!;
        var (shader, version) = (material.Shader, NoVersion);
        if (camera is not null && !camera.ChooseShader(material, out shader, out version)) return;
        Take(material, shader, 0, version);
        Draw(look.Mesh, look.Slot, start, count, look.IsMirrored != (camera?.InvertCulling ?? false), look.IsShadowed);
    }

    private void Draw(Mesh mesh, int slot, int start, int count, bool isMirrored, bool isShadowed)
    {
        var copy = GlMesh.Of(mesh, gl, trash, _scratch);
        State.SetMirrored(isMirrored);
        _program!.SetLook(mesh.Facing, isShadowed);
        _places.Bind();
        pictures.Figures.Triangles += copy.Draw(slot, start, count);
        pictures.Figures.DrawCalls++;
        pictures.Figures.Meshes += count;
    }

    private void Take(Material material, Shader shader, int pass, int version)
    {
        var keywords = material.State.KeywordsOf(material, shader, pictures.Globals);
        var program = GlPrograms.Find(shader, keywords, pass, version, gl, trash, pictures.Globals);
        if (program == _program && material == _material) return;
        program.Use(material, textures, pictures.Globals);
        State.Set(shader.Text, material, pass);
        (_program, _material) = (program, material);
    }
}
