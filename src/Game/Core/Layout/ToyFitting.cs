namespace Orvel.Racing.Collection;

/// <summary>Makes toys of any size fill the place where they are shown.</summary>
public static class ToyFitting
{
    /// <summary>Pictures are less high than wide, so a tall toy counts for so many times its height.</summary>
    private const float Tall = 1.45f;

    /// <summary>Centres a visual on its anchor and scales the anchor until the visual, as it is turned now, fills a box of the world.</summary>
    public static void FillBox(Transform anchor, SceneObject visual, Vector3 room)
    {
        if (Centre(anchor, visual) is { } size) anchor.LocalScale *= MathF.Min(room.X / size.X, MathF.Min(room.Y / size.Y, room.Z / size.Z));
    }

    /// <summary>For a visual that keeps its size and will be turned: it is centred, and the camera stands so many times its size before it.</summary>
    public static void StepBack(Transform camera, Transform anchor, SceneObject visual, float sizes)
    {
        if (Centre(anchor, visual) is { } size)
            camera.Position = anchor.Position - camera.Forward * (sizes * MathF.Max(size.Length(), size.Y * Tall));
    }

    /// <summary>
    /// Takes the camera back from where a visual stands, until both its sides are in the picture. The ground below it keeps its place there.
    /// </summary>
    /// <param name="reach">How far the picture reaches to each side, for each unit ahead.</param>
    public static void ShowWidth(Transform camera, Transform anchor, SceneObject visual, float reach)
    {
        var toCamera = Quaternion.Conjugate(camera.Rotation);
        var place = camera.Position;
        var missing = 0f;
        EachCorner(visual.GetAllInChildren<MeshRenderer>(false).FindAll(static part => part.Enabled), corner =>
        {
            var seen = toCamera.Rotate(corner - place);
            missing = MathF.Max(missing, MathF.Abs(seen.X) / reach - seen.Z);
        });
        camera.Position += (place - anchor.Position).Normalized() * missing;
    }

    // By the corners of the meshes: the box round a turned box is much too large.
    private static Vector3? Centre(Transform anchor, SceneObject visual)
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        EachCorner(visual.GetAllInChildren<MeshRenderer>(false), corner => { least = Vector3.Min(least, corner); most = Vector3.Max(most, corner); });
        if (least.X >= most.X) return null;
        visual.Transform.Position += anchor.Position - (least + most) / 2f;
        return most - least;
    }

    private static void EachCorner(List<MeshRenderer> parts, Action<Vector3> see)
    {
        foreach (var part in parts)
        {
            var toWorld = part.Transform.ToWorld;
            foreach (var corner in part.Mesh?.Vertices ?? []) see(Vector3.Transform(corner, toWorld));
        }
    }
}
