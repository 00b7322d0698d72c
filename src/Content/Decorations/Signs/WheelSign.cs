using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A neon wheel that spins round a flash.</summary>
internal sealed class WheelSign() : NeonSign(Red)
{
    protected override void Draw(ModelBuilder sign)
    {
        var wheel = sign.Child("Wheel", 0f, 0f, 0f);
        wheel.Plate(sign.IsCoarse ? Outline.Circle(0.48f, 12) : Outline.Gear(sign.IsFine ? 12 : 9, 0.5f, 0.43f), 0.2f, 0f).Paint(Red, Pink).Of(Neon);
        if (!sign.IsCoarse) wheel.Cylinder(0.36f, 0.23f, 0f, sign.Round(0.36f)).AlongZ().Paint(Cream).Of(Neon);
        wheel.Cylinder(0.3f, 0.26f, 0f, sign.Round(0.3f)).AlongZ().Paint(Floor);
        sign.Flash(0.62f, 0.32f);
    }

    protected override void Rig(SceneObject visual)
    {
        base.Rig(visual);
        visual.Spin("Wheel", new Vector3(0f, 0f, -160f));
    }
}
