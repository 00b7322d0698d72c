using Orvel.Content.Tests.Boards;
using Orvel.Content.Vehicles;

namespace Orvel.Endurance;

/// <summary>
/// What a child has: tracks as they stand, their names and records, the sparks and the look of each car, rewards, lessons that are done, settings.
/// Nothing but the child may change it.
/// </summary>
internal sealed class Belongings
{
    private const string Nothing = "nothing";

    /// <summary>Seconds; the record of a track that has none.</summary>
    private const float LongestRace = 86_400f;

    // Each can have several values: see IsAtRisk.
    private readonly Dictionary<string, HashSet<string>> _boards = [];
    private readonly Dictionary<string, HashSet<string>> _things = [];
    private readonly HashSet<string> _drafts = [];

    public static IEnumerable<(string Name, bool IsDone)> Lessons => typeof(FTUXController).GetProperties()
        .Where(static lesson => lesson.Name.EndsWith("Complete", StringComparison.Ordinal))
        .Select(static lesson => (lesson.Name, lesson.GetValue(GameStatus.Instance.FTUXController) is true));

    public IReadOnlyCollection<string> Tracks => _boards.Keys;

    /// <summary>
    /// While it is set, the game may end before what is noted is on the disk: what the child had before is as good. Otherwise only the new holds.
    /// </summary>
    public bool IsAtRisk { get; set; }

    /// <summary>The child has built or changed a track.</summary>
    public void Note(string id, StageElementsAccessor stage) => Note(id, stage.GridObjectManager.Describe());

    public void Note(string id, string board)
    {
        Note(_boards, id, board);
        // A board that a full disk refuses is a track the next time, but nobody has taken its picture.
        if (FileSaveLoadHandler.HasRoom) _drafts.Remove(id);
        else _drafts.Add(id);
    }

    /// <summary>A track may have been saved in one of these states, after a power cut without its picture; null when there was none.</summary>
    public void NoteDraft(string id, IEnumerable<string?> boards)
    {
        foreach (var board in boards) Note(_boards, id, board ?? Nothing);
        _drafts.Add(id);
    }

    /// <summary>The track must be there, in one of these states.</summary>
    public void Expect(string id, IReadOnlyCollection<string> boards) => _boards[id] = [.. boards];

    /// <summary>The child has blown a track up.</summary>
    public void Forget(string id)
    {
        if (!IsAtRisk) _boards.Remove(id);
        else Note(_boards, id, Nothing);
    }

    /// <summary>The child has changed a track, and nobody knows how.</summary>
    public void ForgetBoard(string id) => _boards.Remove(id);

    /// <summary>The child is back in the menu, and has been given all that it won.</summary>
    /// <param name="owed">Sparks that a car may still get for its last race, which may be a record too.</param>
    public void NoteProgress(int owed = 0)
    {
        var has = Describe();
        if (!IsAtRisk) _things.Clear();
        foreach (var thing in _things.Keys.Union(has.Keys).ToList()) Note(_things, thing, has.GetValueOrDefault(thing, Nothing));
        foreach (var car in owed > 0 ? CarTable.Drivable : [])
            _things[SparksOf(car)].Add($"{ProgressionHandler.GetTotalXP(car.VehicleID) + owed}");
        foreach (var slot in owed > 0 ? Boards.SavedTracks : []) _things[RecordOn(slot.StageId)].Add("0");
    }

    /// <summary>A car has the paint of the race, and then the mod that it wins there.</summary>
    public void NoteLooks()
    {
        foreach (var car in CarTable.Drivable) Note(_things, LookKey(car), LookOf(car.Id));
    }

    /// <summary>
    /// A saved slot is on the disk as soon as it is there, unless that is full. Of what the lessons have built nothing else is known.
    /// </summary>
    public void NoteSlots(bool areKept)
    {
        foreach (var slot in Boards.SavedTracks)
        {
            if (!_boards.TryGetValue(slot.StageId, out var boards)) _boards[slot.StageId] = [Nothing];
            else if (areKept && boards.Count > 1) boards.Remove(Nothing);
        }
    }

    public void CheckProgress()
    {
        var has = Describe();
        foreach (var (thing, values) in _things)
        {
            // What was known of a track that is gone has gone with it.
            if (_boards.Any(track => track.Value.Contains(Nothing) && thing.EndsWith(track.Key, StringComparison.Ordinal))) continue;
            var value = has.GetValueOrDefault(thing, Nothing);
            Trial.Require(values.Contains(value) || IsBetween(value, values), $"{thing}: had {string.Join(" or ", values)}, has {value}");
        }

        var slots = Boards.SavedTracks.ConvertAll(static slot => slot.StageId);
        foreach (var (id, boards) in _boards)
        {
            if (!slots.Contains(id) && boards.Contains(Nothing)) continue;
            Trial.Require(slots.Contains(id), $"the track {id} has lost its slot");
            Trial.Require(_drafts.Contains(id) || File.Exists(StageScreenshotHandler.PathOf(id)), $"the track {id} has lost its picture");
        }

        Trial.Require(slots.TrueForAll(_boards.ContainsKey), $"nobody has built {string.Join(' ', slots.Except(Tracks))}");
    }

    public void Check(string id, StageElementsAccessor stage)
    {
        var board = stage.GridObjectManager.Describe();
        // Of a track whose building was interrupted only the slot may be known.
        if (_boards[id].Contains(board) || _boards[id].SetEquals([Nothing])) return;
        string[] had = _boards[id].Last().Split('\n'), has = board.Split('\n');
        throw new TrialException(
            $"of the {had.Length} things on {id} stand {has.Length}; lost: {Some(had.Except(has))}; new: {Some(has.Except(had))}");

        static string Some(IEnumerable<string> things) => string.Join("; ", things.Take(10));
    }

    private static string SparksOf(Car car) => $"sparks of {car.Id}";

    private static string LookKey(Car car) => $"look of {car.Id}";

    private static string RecordOn(string id) => $"milliseconds of the record on {id}";

    private static Dictionary<string, string> Describe()
    {
        var things = new Dictionary<string, string>();
        foreach (var car in CarTable.Drivable)
        {
            things[SparksOf(car)] = $"{ProgressionHandler.GetTotalXP(car.VehicleID)}";
            things[LookKey(car)] = LookOf(car.Id);
        }

        foreach (var reward in GameStatus.Instance.RewardItemsContainer.GetAllRewards())
            if (reward.RewardStatus == eRewardStatus.UNLOCKED) things[$"reward {reward.m_ID}"] = "won";
        foreach (var (lesson, isDone) in Lessons)
            if (isDone) things[$"lesson {lesson}"] = "done";
        foreach (var slot in Boards.SavedTracks)
        {
            things[$"name of {slot.StageId}"] = slot.StageName;
            things[RecordOn(slot.StageId)] = RecordOf(slot.StageId);
        }

        foreach (var setting in Settings.Describe()) things[$"setting {setting.Split(' ')[0]}"] = setting;
        return things;
    }

    // Milliseconds.
    private static string RecordOf(string id) => $"{1000f * (RaceResults.LoadRecord(id)?.Duration ?? LongestRace):0}";

    // As each of two players has chosen it.
    private static string LookOf(string car) => VehicleStatus.Load(car) is not { } status
        ? "as built"
        : $"{status.m_Skin?.m_ID} {status.m_BoostType}, {status.m_SkinPlayerTwo?.m_ID} {status.m_BoostTypePlayerTwo}";

    // Sparks come one by one, and records only get better.
    private static bool IsBetween(string value, HashSet<string> values) =>
        int.TryParse(value, out var number) && Numbers(values) is [_, ..] known && known.Min() <= number && number <= known.Max();

    private static List<int> Numbers(HashSet<string> values) =>
        [.. values.Where(static value => int.TryParse(value, out _)).Select(int.Parse)];

    private void Note(Dictionary<string, HashSet<string>> things, string thing, string value)
    {
        if (!IsAtRisk) things[thing] = [value];
        else if (!things.TryGetValue(thing, out var values)) things[thing] = [Nothing, value];
        else values.Add(value);
    }
}
