using Orvel.Flow;

namespace Orvel.Racing.Payoff;

/// <summary>The one celebration of a car that has won everything.</summary>
public sealed partial class VehicleCompletedPayoffView : View
{
    [Copied] public VehicleCompletedPayoffController m_Controller = null!;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        m_Controller.Initialize();
    }

    protected override void OnDestroy()
    {
        m_Controller.Cleanup();
        base.OnDestroy();
    }
}
