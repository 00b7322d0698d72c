using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Racing.Builder;

/// <summary>What the track of a stage is called, and whether the player has named it yet.</summary>
public static class TrackName
{
    private const string EmptySlot = "Create New Track";
    private const string UntitledKey = "TRACK_UNTITLED";

    /// <summary>The name of a track that was kept without one.</summary>
    public static string Untitled => CoreServices.Get<ILocalizationService>()?.GetText(UntitledKey) ?? "Untitled";

    /// <summary>The name in the stage's slot; empty when it has no slot.</summary>
    public static string Of(StageElementsAccessor stage) => GameStatus.Instance.StageDataManager.GetDataById(stage.StageId)?.StageName ?? "";

    public static bool IsGiven(string name) => name.Length > 0 && name != EmptySlot && name != Untitled;
}
