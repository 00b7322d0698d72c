namespace Orvel.Content.Sounds;

/// <summary>What the pools of <see cref="AudioManager3DMain"/> are filled with: sources that carry across the board.</summary>
internal static class SpatialSoundTemplates
{
    public static void Register(ResourceStore resources)
    {
        resources.RegisterTemplate(AudioManager3DData.AudioSourcePath, BuildSingle);
        resources.RegisterTemplate(AudioManager3DData.LoopingHandlerPath, BuildLooping);
    }

    private static SceneObject BuildSingle()
    {
        var source = AddSource("3DAudioSource", null);
        source.SceneObject.Add<AudioSourceHandler>().m_AudioSource = source;
        return source.SceneObject;
    }

    private static SceneObject BuildLooping()
    {
        var handler = new SceneObject("Looping3DSFXHandler").Add<LoopingSFX3DHandler>();
        var home = handler.Transform;
        (handler.m_BeginAudioSource, handler.m_LoopingAudioSource, handler.m_EndAudioSource) = (AddSource("Begin", home), AddSource("Loop", home), AddSource("End", home));
        return handler.SceneObject;
    }

    private static AudioSource AddSource(string name, Transform? parent)
    {
        var source = new SceneObject(name, parent).Add<AudioSource>();
        (source.SpatialBlend, source.MinDistance, source.MaxDistance, source.Group) = (1f, 2f, 25f, Ducker.Effects);
        return source;
    }
}
