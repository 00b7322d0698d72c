using Orvel.UserData;

namespace Orvel.Saving.Cloud;

/// <summary>Has the account server confirm who the user is, once in a run.</summary>
internal sealed class CloudAccount(CloudSaving cloud)
{
    private readonly AttemptTimer _attempts = new();
    private bool _validationInProgress;
    private Action? _onValidateSuccess;
    private Action? _onValidateFailure;

    /// <summary>Raised before the callers hear of it; with true for an account that the server has just made.</summary>
    public event Action<bool>? Validated;

    public bool IsValidated { get; private set; }

    public bool WaitsForInternet { get; private set; }

    private bool CanValidate =>
        !IsValidated && cloud.Configuration is { DidReceiveDataFromServer: true, Enabled: true, TargetUrl.Length: > 0 } &&
        OrvelUserData.Instance.PrivateId.Length > 0 && (CloudUserData.Instance.PublicId.Length > 0 || CloudFlags.IsActive);

    public void Update() => _attempts.Update();

    /// <summary>Callers that come while a validation is under way, or waits for its next attempt, hear of that one.</summary>
    public void Validate(Action? onSuccess = null, Action? onFailure = null)
    {
        _attempts.Stop();
        WaitsForInternet = false;
        _onValidateSuccess = _onValidateSuccess - onSuccess + onSuccess;
        _onValidateFailure += onFailure;
        if (_validationInProgress) return;
        if (!CanValidate)
        {
            cloud.Logger.Log("Unable to validate user: he is validated, cloud saving isn't enabled by the configuration server, or he has no account and may get none.");
            End(_onValidateFailure);
            return;
        }

        _validationInProgress = true;
        var configuration = cloud.Configuration;
        CloudRequest.Validate(
            configuration.TargetUrl, CloudUserData.Instance.PublicId, OrvelUserData.Instance.PrivateId, configuration.AccountTable, configuration.DistributeNewIDs,
            ValidateSuccess, ValidateError);
    }

    private void ValidateSuccess(string publicId)
    {
        if (!cloud.IsInternetReachable)
        {
            ValidateError(CloudRequestError.Unreachable);
            return;
        }

        // Without an id the validation stays "in progress": the server isn't asked again in this run.
        if (publicId.Length > 0)
        {
            (_validationInProgress, IsValidated) = (false, true);
            var isNew = publicId != CloudUserData.Instance.PublicId;
            if (isNew) CloudFlags.ForceSyncRequested = CloudFlags.ReadHasOccurred = true;
            if (isNew) CloudUserData.Instance.SavePublicId(publicId);
            Validated?.Invoke(isNew);
        }

        End(_onValidateSuccess);
    }

    private void ValidateError(CloudRequestError error)
    {
        _validationInProgress = false;
        cloud.Logger.Report(error, "validation", "-CloudSaving- Validation user error. URI/Payload too long/large.");
        WaitsForInternet = error.IsConnectionError && !cloud.IsInternetReachable;
        if (WaitsForInternet || !error.MayPass || !_attempts.TryStart(() => Validate())) End(_onValidateFailure);
    }

    private void End(Action? callers)
    {
        _onValidateSuccess = _onValidateFailure = null;
        Guard.Raise(callers);
    }
}
