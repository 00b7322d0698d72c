using Orvel.Analytics;

namespace Orvel.Racing.Core;

/// <summary>The game's events for telemetry, one method each. Numbers come as decimal text, flags as "true" or "false".</summary>
public static class Telemetry
{
    public static string Flag(bool value) => value ? "true" : "false";

    public static void CompleteBuilderMode(
        string? basicTracksPlaced, string? specialTracksPlaced, string? propsPlaced, string? paintPlaced, string? carPlayed,
        string? nameGeneratorUsed, string? nbTimesEdit, string? sparksEarned, string? duration, string? nbItemsDeleted,
        string? nbTilesMisplaced, string? nbTrackDestroyed, string? nbTilesChanged, string? nbTilesRotated, string? nbTrackPainted,
        string? nbTilesPainted, string? exitReason, string? superchargedCellUsed, string? disconnectedPopupSeen) => SendCustom(
        "CompleteBuilderMode",
        ("basic_tracks_placed", basicTracksPlaced), ("special_tracks_placed", specialTracksPlaced), ("props_placed", propsPlaced),
        ("paint_placed", paintPlaced), ("car_played", carPlayed), ("name_generator_used", nameGeneratorUsed), ("nb_times_edit", nbTimesEdit),
        ("sparks_earned", sparksEarned), ("duration", duration), ("nb_items_deleted", nbItemsDeleted),
        ("nb_tiles_misplaced", nbTilesMisplaced), ("nb_track_destroyed", nbTrackDestroyed), ("nb_tiles_changed", nbTilesChanged),
        ("nb_tiles_rotated", nbTilesRotated), ("nb_track_painted", nbTrackPainted), ("nb_tiles_painted", nbTilesPainted),
        ("exit_reason", exitReason), ("supercharged_cell_used", superchargedCellUsed), ("disconnected_popup_seen", disconnectedPopupSeen));

    public static void CloseMainMenu(
        string? exitReason, string? nbRotation, string? nbMapsOnScreen, string? duration, string? nbCollectionNotification) => SendCustom(
        "CloseMainMenu",
        ("exit_reason", exitReason), ("nb_rotation", nbRotation), ("nb_maps_on_screen", nbMapsOnScreen), ("duration", duration),
        ("nb_collection_notification", nbCollectionNotification));

    public static void CloseLoading(string? entryPoint, string? exitPoint) => SendCustom(
        "CloseLoading",
        ("entry_point", entryPoint), ("exit_point", exitPoint));

    public static void CloseDeletionPopUp(string? reason) => SendCustom(
        "CloseDeletionPopUp",
        ("reason", reason));

    public static void CloseCharacterSelect(
        string? nbTimesScroll, string? defaultCarDisplayed, string? duration, string? carSelected, string? exitReason,
        string? nbColourChange, string? nbModAvailable, string? nbModChanged, string? modSelected) => SendCustom(
        "CloseCharacterSelect",
        ("nb_times_scroll", nbTimesScroll), ("default_car_displayed", defaultCarDisplayed), ("duration", duration),
        ("car_selected", carSelected), ("exit_reason", exitReason), ("nb_colour_change", nbColourChange),
        ("nb_mod_available", nbModAvailable), ("nb_mod_changed", nbModChanged), ("mod_selected", modSelected));

    public static void CloseCollectionScreen(
        string? duration, string? nbItemsTapped, string? nbUnlockedItems, string? nbNewItems, string? nbNewItemsTapped) => SendCustom(
        "CloseCollectionScreen",
        ("duration", duration), ("nb_items_tapped", nbItemsTapped), ("nb_unlocked_items", nbUnlockedItems), ("nb_new_items", nbNewItems),
        ("nb_new_items_tapped", nbNewItemsTapped));

    public static void CloseVSModeCharacterSelect(string? p1NbScroll, string? p2NbScroll, string? exitReason) => SendCustom(
        "CloseVSModeCharacterSelect",
        ("p1_nb_scroll", p1NbScroll), ("p2_nb_scroll", p2NbScroll), ("exit_reason", exitReason));

    public static void StartRace(
        string? raceNumber, string? nbPowerCoresReceived, string? carSelected, string? multiplayerSelected, string? trackRepeated,
        string? sparksEarned) => SendCustom(
        "StartRace",
        ("race_number", raceNumber), ("nb_power_cores_received", nbPowerCoresReceived), ("car_selected", carSelected),
        ("multiplayer_selected", multiplayerSelected), ("track_repeated", trackRepeated), ("sparks_earned", sparksEarned));

    public static void CompleteRace(
        string? multiplayerSelected, string? newHighscore, string? raceWon, string? powerCoreUnlocked, string? powerCoreTypeUnlocked,
        string? duration, string? carLevelUp, string? trackRepeated, string? totalSparksEarned) => SendCustom(
        "CompleteRace",
        ("multiplayer_selected", multiplayerSelected), ("new_highscore", newHighscore), ("race_won", raceWon),
        ("power_core_unlocked", powerCoreUnlocked), ("power_core_type_unlocked", powerCoreTypeUnlocked), ("duration", duration),
        ("car_level_up", carLevelUp), ("track_repeated", trackRepeated), ("total_sparks_earned", totalSparksEarned));

    public static void SetDeviceTier(string? deviceTier) => Send(
        "SetDeviceTier",
        ("device_tier", deviceTier));

    public static void StartAd(string? adType, string? provider, string? locationName) => Send(
        "StartAd",
        ("ad_type", adType), ("provider", provider), ("location_name", locationName));

    public static void CompleteAd(
        string? adType, string? provider, string? reward, string? duration, string? locationName) => Send(
        "CompleteAd",
        ("ad_type", adType), ("provider", provider), ("reward", reward), ("duration", duration), ("location_name", locationName));

    private static void SendCustom(string name, params ReadOnlySpan<(string, string?)> values) => Send(name, [.. values, ("custom", "True")]);

    private static void Send(string name, params ReadOnlySpan<(string Key, string? Value)> values)
    {
        var parameters = new Dictionary<string, string?>();
        foreach (var (key, value) in values) parameters.Add(key, value);
        OrvelTelemetry.LogEvent(name, parameters);
    }
}
