namespace Orvel.Ntp;

/// <summary>Asks the time server for the time; all who ask while a request is out get its answer.</summary>
public sealed class NtpClient
{
    private Action<DateTime>? _responseReceived;
    private Action? _timeoutElapsed;
    private NtpClientRequest? _activeRequest;

    /// <summary>
    /// Calls back on the main thread, with the time in UTC or when nobody answered. Does nothing while the settings name no server.
    /// </summary>
    /// <param name="timeout">Seconds for each step of each attempt.</param>
    public void RequestInternetTime(Action<DateTime>? onResponse, Action? onTimeout, float timeout)
    {
        if (NtpSettings.Instance is not { HostName.Length: > 0 } settings) return;
        _responseReceived -= onResponse;
        _responseReceived += onResponse;
        _timeoutElapsed -= onTimeout;
        _timeoutElapsed += onTimeout;
        if (_activeRequest is not null) return;
        _activeRequest = new NtpClientRequest(settings.HostName, settings.Port)
        {
            AttemptCountMax = 5,
            TimeoutDuration = timeout,
            ResponseReceived = OnResponseReceived,
            TimeoutElapsed = OnTimeoutElapsed,
        };
        _activeRequest.Send();
    }

    /// <summary>Forgets the request that is out; nobody is called.</summary>
    public void Cancel()
    {
        _activeRequest?.Stop();
        ClearRequest();
    }

    // The request is forgotten first, so that whoever is called can ask again.
    private void OnResponseReceived(NtpClientRequest request)
    {
        var received = _responseReceived;
        ClearRequest();
        received?.Invoke(request.Result);
    }

    private void OnTimeoutElapsed(NtpClientRequest request)
    {
        var elapsed = _timeoutElapsed;
        ClearRequest();
        elapsed?.Invoke();
    }

    private void ClearRequest()
    {
        _responseReceived = null;
        _timeoutElapsed = null;
        _activeRequest = null;
    }
}
