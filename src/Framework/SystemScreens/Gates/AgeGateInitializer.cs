using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>Loads the gates' configuration before the first scene, and passes its changes on.</summary>
public static class AgeGateInitializer
{
    private static readonly PerEngine<AgeGateConfiguration?> s_configuration = new(() => null);
    private static readonly PerEngine<Action<AgeGateConfiguration?>?> s_updated = new(() => null);

    public static event Action<AgeGateConfiguration?>? ConfigurationUpdated
    {
        add => s_updated.Value += value;
        remove => s_updated.Value -= value;
    }

    public static AgeGateConfiguration? Configuration => s_configuration.Value;

    public static void OnApplicationLaunch()
    {
        s_configuration.Value = OTKInitializer.Load<AgeGateConfiguration>("AgeGate");
        s_configuration.Value.Updated += static updated => Guard.Raise(s_updated.Value, updated as AgeGateConfiguration);
    }
}
