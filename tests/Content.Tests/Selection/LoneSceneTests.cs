using Orvel.Initialization;
using Orvel.Racing.VehicleSelection;

namespace Orvel.Content.Tests.Selection;

public sealed class LoneSceneTests() : EngineTest(new EngineOptions { FixedStep = 0.02f, Hooks = [FrameworkHooks.Register] })
{
    [Fact]
    public void A_choice_of_cars_that_a_developer_starts_by_itself_has_its_cars()
    {
        Preferences.SetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 1);
        ZoomvaleContent.Register(Engine);
        Scenes.Load("VehicleSelection");
        Host.RunSeconds(1f);
        Assert.NotNull(SceneObject.FindFirst<VehicleSelectionView>()!.m_Contexts[0].m_VehicleSelector.FocusedVehicleCard);
    }
}
