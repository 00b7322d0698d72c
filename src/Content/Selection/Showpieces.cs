using Orvel.Content.Models;
using Orvel.Content.Vehicles;
using Orvel.Racing.VehicleSelection;

namespace Orvel.Content.Selection;

/// <summary>The models that spin on the screens of choice: every mod, and the paint can.</summary>
internal static class Showpieces
{
    private const string CanColours = "Textures/PaintCans/";
    private const float ModWidth = 3.4f, CanHeight = 74f;

    private static readonly PerEngine<Material> s_material =
        new(static () => new Material(Shader.Find("Interface/Showpiece")!) { Name = "Showpiece" });

    public static void Register(ResourceStore resources)
    {
        resources.RegisterTemplate(VehicleSkinIndicator.PAINT_CAN_PATH, BuildCan);
        foreach (var car in CarTable.All)
        {
            foreach (var mod in car.Mods)
                resources.RegisterTemplate(string.Format(null, VehicleSelectionContext.MOD_PREFAB_PATH, car.IdOf(mod)), () => BuildMod(car, mod));
            foreach (var skin in car.Skins)
                resources.Register(
                    CanColours + skin.Id,
                    () => Textures.Paint(skin.Id, 12, 1, at => at.X < 0.33f ? skin.Body : at.X < 0.66f ? skin.Trim : Color.White));
        }
    }

    private static SceneObject BuildMod(Car car, CarMod mod)
    {
        var model = CarModels.BuildMod(car.Id, mod.Type);
        var parts = model.GetAllInChildren<MeshRenderer>(true);
        foreach (var part in parts) part.SharedMaterials = [s_material.Value];
        var box = CameraUtilities.GetBounds(parts);
        var scale = ModWidth / MathF.Max(box.Size.X, MathF.Max(1.15f * box.Size.Y, box.Size.Z));
        model.Transform.LocalScale = new Vector3(scale);
        model.Transform.LocalPosition = -box.Center * scale;

        var showpiece = Wrap<ModShowcaseObject>(model);
        showpiece.m_ActiveTexture = SkinTextures.MaterialOf(car.Skins[0]).MainTexture;
        return showpiece.SceneObject;
    }

    private static SceneObject BuildCan()
    {
        const float Body = 1f / 6f, Trim = 0.5f, Plain = 5f / 6f;
        var model = new ModelBuilder(s_material.Value);
        model.Cylinder(0.42f, 0.9f).Paint(Palette.Cream).Swatch(Plain, 0.5f);
        model.Cylinder(0.44f, 0.4f).At(0f, 0.22f, 0f).Swatch(Body, 0.5f);
        model.Cylinder(0.38f, 0.06f).At(0f, 0.46f, 0f).Swatch(Body, 0.5f);
        model.Cylinder(0.44f, 0.12f).At(0f, -0.4f, 0f).Swatch(Trim, 0.5f);
        model.Ring(0.43f, 0.04f).At(0f, 0.46f, 0f).Paint(CarPaint.Steel).Swatch(Plain, 0.5f);
        model.Ring(0.38f, 0.035f).AlongZ().At(0f, 0.48f, 0f).Swatch(Trim, 0.5f);
        model.Ball(0.075f, 10).Stretch(1f, 3.2f, 0.6f).At(0f, 0f, 0.42f).RepeatRound(3).Swatch(Body, 0.5f);
        model.Ball(0.075f, 10).Stretch(1f, 1.8f, 0.6f).At(0f, 0.02f, -0.42f).RepeatRound(3).Swatch(Body, 0.5f);

        var tilt = new SceneObject("VehicleSelectionPaintCan").Transform;
        tilt.LocalEuler = new Vector3(-20f, 0f, 0f);
        tilt.LocalScale = new Vector3(CanHeight);
        var can = model.Build("Can", tilt).Add<VehicleSelectionPaintCan>();
        List<sTierTextures> tiers = [];
        foreach (var car in CarTable.All)
            foreach (var skin in car.Skins)
                tiers.Add(new() { TierName = skin.Id, Textures = [new(MaterialMap.MAIN_TEXTURE_PROPERTY_NAME, AssetLink.To(CanColours + skin.Id))] });
        can.m_TextureMap = new MaterialMap { m_MaterialMap = [new() { Material = s_material.Value, Textures = [.. tiers] }] };

        var showpiece = Wrap<PaintCanShowcaseObject>(tilt.SceneObject);
        showpiece.m_VehicleSelectionPaintCan = can;
        return showpiece.SceneObject;
    }

    private static T Wrap<T>(SceneObject model) where T : ShowcaseObject, new()
    {
        var showpiece = new SceneObject(model.Name).Add<T>();
        model.Transform.SetParent(showpiece.Transform, keepWorld: false);
        showpiece.m_AssetVisual = model.Add<AssetVisual>();
        showpiece.SceneObject.SetLayerOfTree(Layers.Find("UI"));
        return showpiece;
    }
}
