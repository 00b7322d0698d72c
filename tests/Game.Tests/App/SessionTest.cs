using Orvel.Saving;

namespace Orvel.Game.Tests.Core;

/// <summary>Base of tests that need the session, with one car and no rewards.</summary>
public abstract class SessionTest : EngineTest
{
    protected SessionTest()
    {
        SaveManager.PrewarmInstance();
        Resources.Register(GameStatus.DefaultVehiclePath, () => new VehicleDefinition { m_ID = eVehicleID.Razazi });
        Resources.Register(GameStatus.RewardItemsPath, () => new RewardItemContainer());
    }

    protected static GameStatus Session => GameStatus.Instance;
}
