using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Downloads.Utilities;

/// <summary>Provides the messages that tell the user why a download has failed.</summary>
public static class ErrorMessages
{
    public static string GetErrorMessageKey(FailReason reason) => reason switch
    {
        FailReason.Cancelled => "ERROR_DOWNLOAD_CANCELLED",
        FailReason.CannotConnectToInternet => "ERROR_NO_INTERNET",
        FailReason.DiskFull => "ERROR_DISK_FULL",
        FailReason.InvalidResponse => "ERROR_RETRIEVE_CONTENT",
        FailReason.TimeOut => "ERROR_DOWNLOAD_TIMEOUT",
        _ => "ERROR_UNEXPECTED",
    };

    /// <summary>In the player's language; the key where there is no text.</summary>
    public static string GetDownloadFailureErrorMessage(FailReason reason) =>
        CoreServices.Get<ILocalizationService>()?.GetText(GetErrorMessageKey(reason)) ?? GetErrorMessageKey(reason);
}
