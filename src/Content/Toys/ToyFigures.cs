using Orvel.Content.Materials;

namespace Orvel.Content.Toys;

/// <summary>Flames, wings and other small figures, made of few triangles. What has a front looks along -z.</summary>
public static class ToyFigures
{
    public static readonly Color Sandstone = Color.FromHex("#E9B872"), DarkSandstone = Color.FromHex("#B9783C");
    public static readonly Color Jade = Color.FromHex("#3FD0A0"), DarkJade = Color.FromHex("#1E8A78");
    public static readonly Color Basalt = Color.FromHex("#8A4F8F"), DarkBasalt = Color.FromHex("#4A2A66");

    extension(ModelBuilder model)
    {
        /// <summary>A round spot on what lies behind it.</summary>
        public ModelPart Spot(float radius, int sides = 12) => model.Cone(radius, 0f, radius * 0.2f, 0f, sides).Turn(-90f, 0f, 0f);

        /// <summary>A pointed cone that stands on its place.</summary>
        public ModelPart Thorn(float radius, float height, int sides = 6) => model.Lathe([new(radius, 0f), new(0f, height)], 0f, sides).Smooth(80f);

        /// <summary>A glowing tongue of fire that stands on its place.</summary>
        public ModelPart Blaze(float radius, float height)
        {
            if (model.IsCoarse) return model.Thorn(radius, height).Paint(Palette.Red, Palette.Sun).Of(ToyMaterials.Neon);
            return model.Lathe(
                [new(radius * 0.6f, 0f), new(radius, height * 0.25f), new(radius * 0.55f, height * 0.6f), new(0f, height)], 0f, 8).Smooth(80f)
                .Lean(radius * 0.35f, 0f).Paint(Color.FromHex("#FF4A1E"), Color.FromHex("#FFF06B")).Of(ToyMaterials.Neon);
        }

        /// <summary>A flash of lightning.</summary>
        public ModelPart Flash(float height, float thickness)
        {
            Vector2[] bolt = [new(0.2f, 0.5f), new(-0.32f, -0.08f), new(-0.04f, -0.08f), new(-0.2f, -0.5f), new(0.32f, 0.12f), new(0.05f, 0.12f)];
            return model.Plate(Array.ConvertAll(bolt, point => point * height), thickness, model.FineBevel(0.015f))
                .Paint(Palette.Orange, Palette.Sun).Of(ToyMaterials.Neon);
        }

        /// <summary>A wing with a scalloped edge, which grows from its place: to the right for a positive span.</summary>
        public ModelPart Wing(float span)
        {
            Vector2[] wing = model.IsCoarse
                ? [new(0f, 0f), new(0.45f, 0.75f), new(1f, 0.1f)]
                : [new(0f, -0.1f), new(0f, 0.15f), new(0.45f, 0.75f), new(0.82f, 0.55f),
                    new(1f, 0.1f), new(0.74f, 0.24f), new(0.58f, -0.06f), new(0.34f, 0.12f)];
            return model.Plate(Array.ConvertAll(wing, point => point * new Vector2(span, MathF.Abs(span))), MathF.Abs(span) * 0.08f, 0f);
        }
    }
}
