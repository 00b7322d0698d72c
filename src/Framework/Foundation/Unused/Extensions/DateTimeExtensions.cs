namespace Orvel.Extensions;

public static class DateTimeExtensions
{
    /// <summary>Converts a Unix timestamp in milliseconds to a UTC time.</summary>
    public static DateTime FromUnixTimeInMilliseconds(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
}
