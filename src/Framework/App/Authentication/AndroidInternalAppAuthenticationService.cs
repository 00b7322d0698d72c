using System.Linq;

namespace Orvel.Authentication;

/// <summary>Knows the maker's devices by an app that only they have.</summary>
public sealed class AndroidInternalAppAuthenticationService : IAuthenticationService
{
    public event Action<IAuthenticationService>? Updated;

    public bool IsAuthenticated { get; private set; }

    /// <summary>The unique names of all apps on the device; null when the system doesn't tell.</summary>
    public static IReadOnlyList<string>? GetInstalledPackages()
    {
        try
        {
            return Plugins.Call<string[]>("com.orvel.analytics.AndroidAppSecurity", "getInstalledPackageNames");
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            return null;
        }
    }

    public void Refresh()
    {
        var app = AuthenticationSettings.Current.InternalAppPackageId;
        if (GetInstalledPackages() is { } packages) IsAuthenticated = app.Length > 0 && packages.Contains(app);
        Updated?.Invoke(this);
    }
}
