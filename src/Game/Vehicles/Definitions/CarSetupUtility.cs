namespace Orvel.Racing.Vehicles;

/// <summary>Notes on how a car's template was put together, for whoever dresses it anew. The running game doesn't read them.</summary>
public sealed partial class CarSetupUtility : Component
{
    /// <summary>Only meshes whose name begins with this wear the car's material.</summary>
    [Copied] public string m_RigMeshIdentifier = "";

    /// <summary>Further beginnings of such names.</summary>
    [Copied] public List<string> m_AdditionalRigMeshIdentifiers = [];

    [Copied] public Material? m_CarMaterial;

    /// <summary>Meshes that wear something else.</summary>
    [Copied] public List<SpecialCarMaterialIdentifier> m_SpecialCarMaterialIdentifiers = [];

    [Copied] public AssetVisual? m_AssetVisual;
    [Copied] public PowerUpController? m_PowerUpController;
    [Copied] public VehicleAnimationController? m_AnimationController;
    [Copied] public VehicleLightController? m_LightController;
    [Copied] public VehicleParticleSystemHandler? m_ParticleSystemHandler;
    [Copied] public VehicleShaderAnimator? m_ShaderAnimator;
    [Copied] public VehicleLowPolyMeshesHandler? m_LowPolyMeshesHandler;

    public List<string> AllRigMeshIdentifiers => [m_RigMeshIdentifier, .. m_AdditionalRigMeshIdentifiers];

    [Record]
    public sealed partial class SpecialCarMaterialIdentifier
    {
        public string RigMeshIdentifier = "";
        public Material? SpecialMaterial;
        public bool KeepAlphaInCharacterSelect;
        public bool ExcludeFromAutoBloomUpdate;
    }
}
