namespace Orvel.Content.Worlds;

/// <summary>
/// The stadium at nightfall with two cars on their laps, as a template with a camera of its own that draws below the interface:
/// <c>Resources.Load&lt;SceneObject&gt;(NightStadium.Path)!.Clone()</c>. Its <see cref="ShowQuality"/> says how much is drawn.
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
        var quality = home.Add<ShowQuality>();
        StadiumModel.Build(Part(home, "Stadium"), out var crowd, out var lights);
        var show = home.Add<LapShow>();
        show.Pieces = ShowTrack.Build(Part(home, "Track"));
        var cars = Part(home, "Cars");
        show.Racers = [ShowCars.Add("Razazi", ePathID.LEFT_PATH, Palette.Orange, cars), ShowCars.Add("Dizu", ePathID.RIGHT_PATH, Palette.Pink, cars)];
        var camera = ShowViews.Add(Part(home, "Cameras"), show.Racers.ConvertAll(static racer => racer.Vehicle!.Transform), ShowTrack.FindLoop(show.Pieces));
        quality.Bloom = camera.SceneObject.Add<BloomEffect>();
        quality.Sun = AddSun(home);
        home.Add<ShowAmbience>();
        home.Add<GroundLight>().Moving = [cars.SceneObject];
        quality.Details = [crowd, lights];
        home.SetLayerOfTree(WorldLayer.Index);
        return home;
    }

    private static Transform Part(SceneObject home, string name) => new SceneObject(name, home.Transform).Transform;

    // Warm, from above and a little from the side of the viewer.
    private static SunLight AddSun(SceneObject home)
    {
        var sun = new SceneObject("Floodlight", home.Transform).Add<SunLight>();
        sun.Transform.Euler = new Vector3(58f, 28f, 0f);
        (sun.Color, sun.Intensity, sun.ShadowDistance, sun.CullingMask) = (new Color(1f, 0.93f, 0.78f), 1.45f, 9f, 1 << WorldLayer.Index);
        return sun;
    }
}
