namespace Orvel.Content.Films;

/// <summary>A film while it is built: its things under one root, and one clip that moves them by their names.</summary>
internal sealed class FilmSet
{
    public FilmSet(string name, float seconds)
    {
        (Root, Clip) = (new SceneObject(name).Transform, new AnimationClip(name, seconds));
        Root.SceneObject.Add<SequencePlayer>().Clip = Clip;
    }

    public Transform Root { get; }

    public AnimationClip Clip { get; }

    public Camera AddCamera(Vector3 from, Vector3 to, Color background)
    {
        var camera = new SceneObject("Camera", Root).Add<Camera>();
        (camera.Enabled, camera.Clear, camera.Background, camera.FieldOfView) = (false, CameraClear.Color, background, 30f);
        (camera.Transform.LocalPosition, camera.Transform.LocalRotation, camera.Near, camera.Far) = (from, Rotations.Look(to - from), 0.2f, 60f);
        return camera;
    }

    /// <summary>Puts a thing on a holder of that name, for the clip to move.</summary>
    public Transform Put(string name, SceneObject thing, Vector3 place = default, float turn = 0f, float size = 1f, Transform? parent = null)
    {
        var holder = new SceneObject(name, parent ?? Root).Transform;
        holder.LocalPosition = place;
        thing.Transform.SetParent(holder, keepWorld: false);
        (thing.Transform.LocalEuler, thing.Transform.LocalScale) = (new Vector3(0f, turn, 0f), new Vector3(size));
        return holder;
    }
}
