namespace Orvel.Authentication.Legacy.Services;

/// <summary>Knows whether the device or its network is the maker's. Nothing depends on it any more.</summary>
public interface IAuthenticationService
{
    /// <summary>Raised when the answer has changed.</summary>
    event Action<IAuthenticationService>? Updated;

    bool IsAuthenticated { get; }

    /// <summary>Looks again.</summary>
    void Refresh();
}

/// <inheritdoc/>
public sealed class AuthenticationService : IAuthenticationService, IDisposable
{
    private bool _isInternalDevice;

    public AuthenticationService()
    {
        Legacy.Device.FileRequestComplete += OnFileRequestComplete;
        _isInternalDevice = Legacy.Device.IsInternal;
    }

    public event Action<IAuthenticationService>? Updated;

    public bool IsAuthenticated => _isInternalDevice || Legacy.Device.IsInternal;

    public void Refresh() => Legacy.Device.UpdateStatus();

    public void Dispose() => Legacy.Device.FileRequestComplete -= OnFileRequestComplete;

    private void OnFileRequestComplete()
    {
        if (Legacy.Device.IsInternal == _isInternalDevice) return;
        _isInternalDevice = !_isInternalDevice;
        Updated?.Invoke(this);
    }
}
