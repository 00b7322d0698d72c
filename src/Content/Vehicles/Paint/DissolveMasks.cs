using Orvel.Types;

namespace Orvel.Content.Vehicles;

/// <summary>The wavy edge that runs over a car from nose to tail when it comes, goes or changes its skin. White is the car as it will be.</summary>
internal static class DissolveMasks
{
    private const string Folder = "Textures/Cars/Dissolve/";
    private const string SinglePath = Folder + "Edge";
    private const string ShowPath = "Animations/Cars/Dissolve";
    private const int Frames = 24;

    public static void Register(ResourceStore resources)
    {
        resources.Register(SinglePath, static () => Textures.Paint("Edge", 128, 32, static at => Edge((at.X - 0.5f) * 2f, at.Y)));
        for (var i = 0; i < Frames; i++)
        {
            var reached = Numbers.Lerp(-0.15f, 1.15f, i / (Frames - 1f));
            resources.Register(Folder + i, () => Textures.Paint("Sweep", 48, 24, at => Edge(reached - at.X, at.Y)));
        }

        resources.Register(ShowPath, static () => new AnimationClip("Dissolve")
            .Field("", static (VehicleSkinTransition show) => ref show.m_TextureMaskRatio, (0f, 0f), (1f, 1f, Ease.Linear))
            .Field("", static (VehicleSkinTransition show) => ref show.m_ParticleRatio, (0f, -0.15f), (1f, 1.15f, Ease.Linear))
            .Field("", static (VehicleSkinTransition show) => ref show.m_TargetColourRatio, (0f, 1f), (0.85f, 1f), (1f, 0f)));
    }

    public static VehicleSkinTransition AddTransition(Transform visual)
    {
        var transition = new SceneObject("SkinTransition", visual).Add<VehicleSkinTransition>();
        transition.m_Timeline = transition.SceneObject.Add<SequencePlayer>();
        transition.m_Timeline.Clip = Resources.Load<AnimationClip>(ShowPath);
        transition.m_SkinTransitionDuration = 0.6f;
        transition.m_RespawnDuration = 0.45f;
        transition.m_DespawnDuration = 0.6f;
        transition.m_SequenceMaskPaths = new AssetLink[Frames];
        for (var i = 0; i < Frames; i++) transition.m_SequenceMaskPaths[i] = AssetLink.To(Folder + i);
        // The car covers half of the mask, and slides from one half onto the other.
        transition.m_SingleMaskPath = AssetLink.To(SinglePath);
        transition.m_MaskTiling = new Vector2(-0.5f, 0.8f);
        transition.m_MaskTransitionRange = new MinMaxFloat(-0.84f, 1.1f);
        transition.m_MaskTilingDespawn = new Vector2(0.5f, 0.8f);
        transition.m_MaskTransitionRangeDespawn = new MinMaxFloat(1.16f, -0.14f);
        return transition;
    }

    private static Color Edge(float beyond, float across)
    {
        var level = Numbers.Clamp01(0.5f + (beyond + 0.03f * MathF.Sin(across * 22f)) / 0.16f);
        return new Color(level, level, level);
    }
}
