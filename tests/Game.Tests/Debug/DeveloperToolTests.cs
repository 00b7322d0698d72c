using System.Globalization;
using Orvel.Racing.Debug;

namespace Orvel.Game.Tests.Debug;

public sealed class DeveloperToolTests : EngineTest
{
    [Fact]
    public void A_mesh_is_exported_mirrored_and_the_same_in_any_language()
    {
        var shape = AddShape([new(1.5f, 0f, 0f), new(2f, 1f, 0f), new(0f, 0f, 1f / 3f)], [0, 1, 2]);
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };
        var text = OBJExportUtility.MeshToString(shape);
        CultureInfo.CurrentCulture = culture;
        Assert.Equal("g Tri\nv -1.5 0 0\nv -2 1 0\nv 0 0 0.3333333\n\n\n\nusemtl M\nusemap M\nf 2/2/2 1/1/1 3/3/3\n", text);

        shape.Mesh!.Normals = [Vector3.UnitX];
        shape.Mesh.UVs = [new Vector2(0.5f, 1f)];
        Assert.Contains("\n\nvn -1 0 0\n\nvt 0.5 1\n\nusemtl", OBJExportUtility.MeshToString(shape));
        shape.SharedMaterials = [];
        Assert.Throws<ArgumentException>(() => OBJExportUtility.MeshToString(shape));
    }

    [Fact]
    public void Triangles_that_face_alike_become_one_plane()
    {
        var shape = AddShape([new(0f, 0f, 0f), new(0f, 0f, 3f), new(3f, 0f, 3f), new(3f, 0f, 0f), Vector3.UnitY], [0, 1, 2, 4, 4, 4, 0, 2, 3]);
        shape.Mesh!.Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitX];
        shape.Transform.Position = Vector3.UnitY;
        var drawer = shape.SceneObject.Add<MeshGizmosDrawer>();
        drawer.m_MeshFilter = shape;
        Assert.Equal([new(new Vector3(1.5f, 1f, 1.5f), Vector3.UnitY), new(2f * Vector3.UnitY, Vector3.UnitX)], drawer.FindPlanes());
    }

    [Fact]
    public void The_frame_rate_is_shown_only_while_its_switch_is_on()
    {
        new SceneObject("Label").Add<FPSLabel>();
        FPSLabel.SetFPSLabelEnabled(true);
        Frames(FPSLabel.FRAME_BUFFER_SIZE);
        Assert.Equal($"FPS:{1f / Clock.Delta:0.0}\nTier:-\n@{Screen.Width}x{Screen.Height}", Assert.Single(Overlay.Items).Text);
        FPSLabel.SetFPSLabelEnabled(false);
        Frames(1);
        Assert.Equal((0, 0), (Overlay.Items.Count, Preferences.GetInt("FPSLabelEnabled", 1)));
    }

    private static MeshRenderer AddShape(Vector3[] vertices, int[] corners)
    {
        var shape = new SceneObject("Tri").Add<MeshRenderer>();
        shape.Mesh = new Mesh { Vertices = vertices, Triangles = [corners] };
        shape.SharedMaterial = new Material(Shader.Find("Engine/Unlit")!) { Name = "M" };
        return shape;
    }
}
