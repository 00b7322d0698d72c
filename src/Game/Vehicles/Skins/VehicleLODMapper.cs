namespace Orvel.Racing.Vehicles;

/// <summary>Shows a car's coarse meshes from far away.</summary>
public sealed partial class VehicleLODMapper : LODMapper
{
    /// <summary>Takes the levels of the mode that the stage is in.</summary>
    [Copied] public LODSetting m_LODSetting = null!;

    [Copied] public List<MeshSetting.sTierDefinition> m_BuilderModeLODTierDefinitions = [];
    [Copied] public List<MeshSetting.sTierDefinition> m_RacingModeLODTierDefinitions = [];

    /// <summary>Sorts the meshes of the skin that is worn into the levels.</summary>
    public void UpdateLODRenderers()
    {
        if (GridObject.GetGridObjectComponent<VehicleComponent>() is not { } vehicle) return;
        m_TempHighRenderers.Clear();
        m_TempMidRenderers.Clear();
        m_TempLowRenderers.Clear();
        var coarse = vehicle.m_LowPolyMeshesHandler.IfExists();
        m_TempHighRenderers.AddRange(vehicle.m_VehicleLightController.CarRenderers);
        if (ZoomvaleInitializer.MarketingCamera)
        {
            coarse?.SceneObject.SetActive(false);
            m_TempLowRenderers.AddRange(m_TempHighRenderers);
        }
        else m_TempLowRenderers.AddRange(coarse?.CurrentLowPolyRenderers ?? []);

        if (TryApplySettings()) AddCachedRenderers(false);
        else coarse?.UpdateLowPolyMeshesVisibility(true);
    }

    // A car's levels wait for its skin.
    public override void InitializeLODSettings(GridObject gridObject)
    {
    }

    private bool TryApplySettings()
    {
        var levels = StageElementsAccessor?.GameStateManager.IfExists()?.CurrentGameState switch
        {
            GameStateManager.eGameState.BUILDER_MODE => m_BuilderModeLODTierDefinitions,
            GameStateManager.eGameState.RACE_MODE => m_RacingModeLODTierDefinitions,
            _ => null,
        };
        if (levels is null) return false;
        m_LODSetting.SetLevels(levels);
        ApplyLODSetting(m_LODSetting);
        return true;
    }
}
