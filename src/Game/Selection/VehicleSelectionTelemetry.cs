using Orvel.Flow;
using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;

namespace Orvel.Racing.VehicleSelection;

/// <summary>Reports how one player chose a car.</summary>
public sealed class VehicleSelectionTelemetry(VehicleSelectionView view) : SceneTelemetry(view)
{
    public static readonly IReadOnlyDictionary<string, string> EXIT_TO_REASON_DICT = new Dictionary<string, string>
    {
        [Actions.GO_TO_MAIN_MENU] = "return",
        [Actions.GO_TO_GAME_SCENE] = "race",
    };

    internal static string? ExitReason =>
        FlowManager.Instance.LastUsedActionKey is { } action ? EXIT_TO_REASON_DICT.GetValueOrDefault(action, action) : null;

    public override void SendEvent()
    {
        base.SendEvent();
        if (!SelectionScreen.IsForOne) return;
        if (FlowManager.Instance.LastUsedActionKey != Actions.GO_TO_GAME_SCENE)
        {
            Telemetry.CloseCharacterSelect("", "", "", "", ExitReason, "", "", "", "");
            return;
        }

        var selector = view.m_Contexts[0].m_VehicleSelector;
        Telemetry.CloseCharacterSelect(
            $"{selector.NbTimesScroll}", CheckName(selector.DefaultCarDisplayed), GetDuration(), CheckName(selector.CarSelected), ExitReason,
            $"{selector.NbColourChanged}", $"{selector.GetNbModsAvailable()}", $"{selector.NbModChanged}", selector.ModSelected ?? "none");
    }
}
