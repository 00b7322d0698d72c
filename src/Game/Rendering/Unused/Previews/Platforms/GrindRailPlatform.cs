namespace Orvel.Racing.Rendering;

/// <summary>A piece of rail that glows in the car's colour, as a connected one does on the board.</summary>
public sealed class GrindRailPlatform : VehiclePlatform
{
    public const string GRID_MAP_OVERRIDE_KEY = "_GridMapOverride";
    public const string LANE_COLOUR_OVERRIDE_KEY = "_LaneColourLeftOverride";
    public const string GRID_MAP_KEYWORD = GridTextureHandler.BUILDER_MODE_KEYWORD;

    public static readonly Vector4 GRID_MAP_OVERRIDE = new(0f, 1f, 0f, 0f);

    public override void ShowPlatform(Transform transitionInAnchor, VehicleVisual? vehicleVisual, bool snap)
    {
        base.ShowPlatform(transitionInAnchor, vehicleVisual, snap);
        if (vehicleVisual.IfExists()?.SkinsHandler.IfExists() is not { } skins) return;
        foreach (var material in OwnMaterials) material.SetColor(LANE_COLOUR_OVERRIDE_KEY, skins.GetBloomColour());
    }

    protected override void InitializeMaterials()
    {
        base.InitializeMaterials();
        foreach (var material in OwnMaterials)
        {
            material.SetKeyword(GRID_MAP_KEYWORD, true);
            material.SetVector(GRID_MAP_OVERRIDE_KEY, GRID_MAP_OVERRIDE);
        }
    }
}
