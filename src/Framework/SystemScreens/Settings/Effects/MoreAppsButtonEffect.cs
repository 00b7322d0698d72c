using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Is left in older scenes; the hub shows the maker's apps now.</summary>
public sealed class MoreAppsButtonEffect : AgeGateButtonEffect
{
    protected override bool ArePreconditionsSatisfied() => NetworkReachabilityDialog.EvaluateConnectivity(null);

    protected override void OnAgeGateSuccess() =>
        Log.Exception(new NotSupportedException("MoreApps is no longer supported. Orvel Network code should be invoked here!"), this);
}
