namespace Orvel.Content.Worlds;

/// <summary>
/// The stadium with two cars on their laps, as a template with a camera of its own that draws below the interface:
/// <c>Resources.Load&lt;SceneObject&gt;(NightStadium.Path)!.Clone()</c>.
/// </summary>
public static class NightStadium
{
    public const string Path = "Worlds/NightStadium";

    public static void Register(ResourceStore resources)
    {
        Layers.SetName(WorldLayer.Index, WorldLayer.Name);
        resources.RegisterTemplate(Path, Build);
    }

    private static SceneObject Build()
    {
        var home = new SceneObject("NightStadium");
        var show = home.Add<LapShow>();
        show.Pieces = ShowTrack.Build(Part(home, "Track"));
        var cars = Part(home, "Cars");
        show.Racers = [ShowCars.Add("Razazi", ePathID.LEFT_PATH, cars), ShowCars.Add("Dizu", ePathID.RIGHT_PATH, cars)];
        var camera = ShowViews.Add(Part(home, "Cameras"), show.Racers.ConvertAll(static racer => racer.Carrier.Transform), ShowTrack.FindLoop(show.Pieces));
        AddStadium(home, camera).Moving = [cars.SceneObject];
        home.SetLayerOfTree(WorldLayer.Index);
        return home;
    }

    private static Transform Part(SceneObject home, string name) => new SceneObject(name, home.Transform).Transform;

    private static ShowLight AddStadium(SceneObject home, Camera camera)
    {
        var light = home.Add<ShowLight>();
        light.Stadium = Resources.Load<Stadium>(StadiumLoader.StadiumPath)!.Clone(home.Transform);
        (light.Ambience, light.GroundLight) = (home.Add<SkyBoxAmbienceHandler>(), WorldLights.AddGroundLight(home.Transform, camera.CullingMask));
        light.Bloom = home.Add<BloomEffectHandler>();
        (light.Bloom.m_RenderCamera, light.Bloom.m_BloomEffect) = (camera.SceneObject.Add<PostProcessCamera>(), WorldLights.AddBloom(home.Transform));
        WorldLights.AddSun(home.Transform, camera.CullingMask).ShadowDistance = 9f;
        WorldLights.AddHighlights(home.Transform);
        return light;
    }
}
