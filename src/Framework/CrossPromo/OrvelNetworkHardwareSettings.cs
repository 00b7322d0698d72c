using Orvel.Core;
using Orvel.Hardware;

namespace Orvel.OrvelNetwork.Utilities;

/// <summary>The shape of the screen, as the network sorts it.</summary>
public static class OrvelNetworkHardwareSettings
{
    public static bool IsPortrait => CoreServices.Get<IHardwareService>()?.GetDevice<IDisplay>() is { } display ? display.ContentAspectRatio < 1f : Doors.Screen.Width < Doors.Screen.Height;

    public static string GetAspectRatio() =>
        (IsPortrait ? MathExtensions.PERCENTAGE * Doors.Screen.Height / Doors.Screen.Width : MathExtensions.PERCENTAGE * Doors.Screen.Width / Doors.Screen.Height) switch
        {
            211 => "19:9",
            200 => "2:1",
            177 => "16:9",
            172 => "160:93",
            160 => "16:10",
            133 => "4:3",
            56 => "75:133",
            _ => "Others",
        };
}
