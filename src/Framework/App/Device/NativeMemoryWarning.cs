using Orvel.Core;
using Orvel.Flow;
using Orvel.Hardware;

namespace Orvel.Platforms;

/// <summary>Keeps the game from building tracks that it could not save.</summary>
public static class NativeMemoryWarning
{
    private const long TooLittleSpace = 10_000_000;

    private static readonly PerEngine<bool> s_hasWarned = new(static () => false);

    /// <summary>The player has been told in this run.</summary>
    public static bool HasWarned => s_hasWarned.Value;

    /// <summary>False also when nobody knows how much space there is.</summary>
    public static bool HasSufficientDiskSpace() =>
        CoreServices.Get<IHardwareService>()?.GetDevice<IStorage>(0) is { AvailableFreeSpace: > TooLittleSpace };

    /// <summary>Tells the player that nothing can be saved and why, and quits behind that if asked to.</summary>
    public static void TriggerMemoryPopup(bool quitApplication)
    {
        s_hasWarned.Value = true;
        FlowManager.Instance.TriggerAction(
            "GO_TO_MEMORY_WARNING_POPUP",
            new Dictionary<string, object?> { [MemoryWarningPopupView.QUIT_APPLICATION_ON_CONFIRM_KEY] = quitApplication });
    }
}
