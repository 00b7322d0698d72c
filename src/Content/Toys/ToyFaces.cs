using Orvel.Content.Materials;

namespace Orvel.Content.Toys;

/// <summary>What makes a thing somebody. Faces go right through their body, and so look both ways along the road.</summary>
public static class ToyFaces
{
    extension(ModelBuilder model)
    {
        /// <summary>Two eyes and a smile on a body that is so deep; nothing from afar.</summary>
        /// <param name="size">From one eye's outer rim to the other's.</param>
        public void Face(float y, float size, float depth, float x = 0f, float z = 0f)
        {
            if (model.IsCoarse) return;
            var (eye, apart) = (size * 0.215f, size * 0.57f);
            model.Cylinder(eye, depth + 0.03f, 0f, 16).AlongZ().At(x - apart / 2f, y + size * 0.12f, z).Repeat(2, apart, 0f, 0f).Paint(Color.White).Of(ToyMaterials.Neon);
            model.Cylinder(eye * 0.56f, depth + 0.05f, 0f, 12).AlongZ().At(x - apart * 0.45f, y + size * 0.09f, z).Repeat(2, apart * 0.9f, 0f, 0f).Paint(Palette.Night);
            Vector2[] smile = [new(-1f, 0f), new(-0.75f, -0.48f), new(-0.28f, -0.75f), new(0.28f, -0.75f), new(0.75f, -0.48f), new(1f, 0f), new(0f, -0.14f)];
            model.Plate(Array.ConvertAll(smile, point => point * size * 0.27f), depth + 0.03f, 0f).At(x, y - size * 0.15f, z).Paint(Palette.Night);
        }

        /// <summary>A goggling eye on top of something; nothing from afar.</summary>
        public void PopEye(float x, float y, float z, float radius)
        {
            if (model.IsCoarse) return;
            model.Ball(radius, 12).At(x, y, z).Paint(Color.White).Of(ToyMaterials.Neon);
            model.Cylinder(radius * 0.5f, radius * 2.04f, 0f, 10).AlongZ().At(x, y, z).Paint(Palette.Night);
        }
    }
}
