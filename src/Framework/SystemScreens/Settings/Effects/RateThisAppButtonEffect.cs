using Orvel.Ratings;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Leads to the app's page in its store.</summary>
public sealed class RateThisAppButtonEffect : AgeGateButtonEffect
{
    protected override bool ArePreconditionsSatisfied() => NetworkReachabilityDialog.EvaluateConnectivity(null);

    protected override void OnAgeGateSuccess() => RateThisAppManager.Instance.HandleRateItPressed();
}
