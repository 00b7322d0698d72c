namespace Orvel.Racing.Races;

/// <summary>Shows a course's best time.</summary>
public sealed partial class RecordTimeDisplay : Component
{
    [Copied] public TextMesh m_RaceRecordTimeTextMesh = null!;

    public void Initialize() => ResetElements();

    public void CleanUp() => ResetElements();

    public void ResetElements() => m_RaceRecordTimeTextMesh.Text = "";

    public void DisplayRaceRecordTime(RaceStatsHandler? raceStatsHandler, string gridID) =>
        m_RaceRecordTimeTextMesh.Text = TimeSpan.FromSeconds(RaceResults.LoadRecord(gridID)?.Duration ?? 0f).ToRaceTimeString();
}
