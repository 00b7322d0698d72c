namespace Orvel.Extensions;

public static class DateTimeExtensions
{
    /// <summary>The UTC time that many milliseconds after the start of 1970.</summary>
    public static DateTime FromUnixTimeInMilliseconds(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
}
