using Orvel.Networking;

/// <summary>Shows its object only while the internet can be reached.</summary>
public sealed class ToggleInternet : Component
{
    protected override void OnCreate()
    {
        if (OrvelInternetReachability.IsInstanceNull) return;
        OrvelInternetReachability.Instance.ReachabilityChanged += SceneObject.SetActive;
        SceneObject.SetActive(OrvelInternetReachability.Instance.IsInternetReachable);
    }

    protected override void OnDestroy()
    {
        if (!OrvelInternetReachability.IsInstanceNull) OrvelInternetReachability.Instance.ReachabilityChanged -= SceneObject.SetActive;
    }
}
