using Orvel.Core;
using Orvel.Hardware;

namespace Orvel.UI.Components;

/// <summary>The display that the interface is laid out for.</summary>
internal static class MainDisplay
{
    public static IDisplay? Find() => CoreServices.Get<IHardwareService>()?.GetDevice<IDisplay>(0);
}
