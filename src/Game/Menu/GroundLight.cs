namespace Orvel.Racing.Menu;

/// <summary>
/// Paints the shadows and the glow of all that stands still into one small picture, seen from above, which floor and roads read.
/// It takes the place of the sun's shadow where a processor draws; call <see cref="Paint"/> again when the board changes.
/// </summary>
public sealed partial class GroundLight : Behaviour
{
    /// <summary>Materials with this tag take part: "Solid" or "Road".</summary>
    public const string Tag = "GroundLight";

    /// <summary>What is left out because it moves.</summary>
    [Copied] public List<SceneObject> Moving = [];

    /// <summary>The part of the ground that is painted, in tiles around the world's middle.</summary>
    [Copied] public Vector2 Size = new(26f, 20f);

    private const int PixelsEachTile = 20;

    private RenderTexture? _picture;

    public void Paint()
    {
        _picture ??= new RenderTexture((int)Size.X * PixelsEachTile, (int)Size.Y * PixelsEachTile, 0);
        var camera = new SceneObject("Above", Transform).Add<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(0f, 4f, 0f), Rotations.FromEuler(90f, 0f, 0f));
        (camera.IsOrthographic, camera.OrthographicSize, camera.Far, camera.CullingMask) = (true, Size.Y / 2f, 5f, 1 << SceneObject.Layer);
        (camera.Clear, camera.Background, camera.TargetTexture) = (CameraClear.Color, Color.Clear, _picture);
        (camera.ReplacementShader, camera.ReplacementTag) = (Shader.Find("World/GroundLight"), Tag);
        var hidden = Moving.ConvertAll(static thing => thing.Layer);
        foreach (var thing in Moving) thing.SetLayerOfTree(0);
        camera.Render();
        for (var i = 0; i < hidden.Count; i++) Moving[i].SetLayerOfTree(hidden[i]);
        camera.SceneObject.DestroyNow();
        Soften(_picture);
        Graphics.Globals.SetTexture("_GroundLight", _picture);
        Graphics.Globals.SetVector("_GroundReach", new Vector4(1f / Size.X, 1f / Size.Y, 0f, 0f));
    }

    protected override void OnFirstFrame() => Paint();

    private void Soften(RenderTexture picture)
    {
        var material = new Material(Shader.Find("World/Soften")!);
        var between = RenderTexture.GetTemporary(picture.Info);
        material.SetVector("_Step", new Vector4(1f / Size.X, 0f, 0f, 0f));
        Graphics.Copy(picture, between, material);
        material.SetVector("_Step", new Vector4(0f, 1f / Size.Y, 0f, 0f));
        Graphics.Copy(between, picture, material);
        RenderTexture.ReleaseTemporary(between);
    }
}
