namespace Orvel.Racing.Builder;

/// <summary>Builder mode was left: its interface, its camera and its cars go.</summary>
public sealed partial class BuilderModeEndState : BuilderModeState
{
    public override void StartState()
    {
        base.StartState();
        Builder.BuilderModeUIManager.SetUIActive(false);
        Builder.BuilderModeCameraController.DeactivateCamera();
        HideTrays(false);
        Elements.VehicleManager.DestroyAllVehicles();
    }
}
