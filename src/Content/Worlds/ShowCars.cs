using Orvel.Content.Models;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Content.Worlds;

/// <summary>Cars with what flies around them: dust at the wheels, sparks and bands of light while they boost.</summary>
internal static class ShowCars
{
    public static ShowRacer Add(string id, ePathID lane, Color glow, Transform parent)
    {
        var car = Resources.Load<SceneObject>(CarTemplates.Folder + id)!.Clone(parent);
        car.Name = id;
        var body = car.Transform.Find("Body")!;
        AddDust(car.Transform);
        return new ShowRacer
        {
            Vehicle = car.Get<VehicleBase>(),
            Lane = lane,
            BoostSparks = AddSparks(body.Find("Exhaust")!, glow),
            BoostTrails = [AddTrail(body.Find("TaillightLeft")!, glow), AddTrail(body.Find("TaillightRight")!, glow)],
        };
    }

    private static void AddDust(Transform car)
    {
        var dust = new SceneObject("Dust", car).Add<ParticleSystem>();
        dust.Transform.LocalPosition = new Vector3(0f, 0.02f, -0.24f);
        dust.Streaming(22f).Living(0.35f, 0.6f).Flying(0.1f, 0.25f).Sized(0.035f, 0.075f).FromBox(0.26f, 0.01f, 0.04f).Falling(-0.25f, 2f)
            .Colored(Color.FromHex("#8FA2FF").WithAlpha(0.4f), Color.FromHex("#C6A8FF").WithAlpha(0.35f)).Growing(0.5f, 1.6f).Fading().Covering();
        (dust.MaxParticles, dust.PlaysWhenEnabled) = (20, true);
    }

    private static ParticleSystem AddSparks(Transform exhaust, Color glow)
    {
        var sparks = new SceneObject("Sparks", exhaust).Add<ParticleSystem>();
        sparks.Streaming(60f).Living(0.18f, 0.4f).Flying(0.8f, 1.8f).Sized(0.035f, 0.07f).FromCone(0.03f, 18f).Falling(1.5f)
            .Colored(Palette.Sun, glow).Shrinking();
        sparks.MaxParticles = 36;
        return sparks;
    }

    private static TrailRenderer AddTrail(Transform light, Color glow)
    {
        var trail = new SceneObject("Trail", light).Add<TrailRenderer>();
        (trail.Time, trail.StartWidth, trail.EndWidth, trail.IsEmitting) = (0.45f, 0.05f, 0.01f, false);
        (trail.StartColor, trail.EndColor) = (glow.WithAlpha(0.9f), glow.WithAlpha(0f));
        return trail;
    }
}
