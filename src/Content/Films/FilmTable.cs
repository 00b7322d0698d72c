using Orvel.Videos.Assets;

namespace Orvel.Content.Films;

/// <summary>The small films of the menu and the popups.</summary>
internal static class FilmTable
{
    public const string NewTrack = "NewTrack", Explosion = "Explosion", Demolition = "Demolition", Present = "Present", Mod = "Mod", Paint = "Paint";

    public static void Register(ResourceStore resources)
    {
        Add(resources, NewTrack, 4f, MenuFilms.BuildNewTrack);
        Add(resources, Explosion, 1.3f, MenuFilms.BuildExplosion, isLooping: false);
        Add(resources, Demolition, 3f, MenuFilms.BuildDemolition);
        Add(resources, Present, 5f, RewardFilms.BuildPresent);
        Add(resources, Mod, 3f, RewardFilms.BuildMod);
        Add(resources, Paint, 4f, RewardFilms.BuildPaint);
    }

    public static VideoResource Load(string name) => Resources.Load<VideoResource>($"Videos/{name}")!;

    private static void Add(ResourceStore resources, string name, float seconds, Action<FilmSet> build, bool isLooping = true)
    {
        resources.RegisterTemplate($"Films/{name}", () =>
        {
            var set = new FilmSet(name, seconds);
            build(set);
            return set.Root.SceneObject;
        });
        resources.Register($"Videos/{name}", () => new VideoResource { Clip = new VideoClip($"Films/{name}", seconds), IsLooping = isLooping, SkipOnDrop = true });
    }
}
