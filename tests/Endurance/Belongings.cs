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

    // Each can have several values: those that it had in an evening that ended before all was saved.
    private readonly Dictionary<string, HashSet<string>> _boards = [];
    private readonly Dictionary<string, HashSet<string>> _things = [];

    public IReadOnlyCollection<string> Tracks => _boards.Keys;

    private static IEnumerable<StageData> SavedSlots =>
        Boards.Slots.AllStageDatas.Where(static slot => slot is { IsEmpty: false, IsTempStage: false });

    /// <summary>The child has built or changed a track.</summary>
    public void Note(string id, StageElementsAccessor stage) => _boards[id] = [stage.GridObjectManager.Describe()];

    /// <summary>The child has blown a track up.</summary>
    public void Forget(string id) => _boards.Remove(id);

    /// <summary>The child is back in the menu, and has been given all that it won.</summary>
    public void NoteProgress()
    {
        _things.Clear();
        foreach (var (thing, value) in Describe()) _things[thing] = [value];
    }

    /// <summary>The game may end before this is saved: the board as it lies now is as good as the one before.</summary>
    public void Doubt(string id, StageElementsAccessor stage) => Doubt(_boards, id, stage.GridObjectManager.Describe());

    /// <summary>The game may end before the track is blown up, or after.</summary>
    public void DoubtWhetherThere(string id)
    {
        Doubt(_boards, id, Nothing);
        foreach (var thing in _things.Keys.Where(thing => thing.EndsWith(id, StringComparison.Ordinal)).ToList()) Doubt(_things, thing, Nothing);
    }

    /// <summary>The game may end before this is saved: all that the child has now is as good as what it had before.</summary>
    public void DoubtProgress()
    {
        var has = Describe();
        foreach (var thing in _things.Keys.Union(has.Keys).ToList()) Doubt(_things, thing, has.GetValueOrDefault(thing, Nothing));
    }

    public void CheckProgress()
    {
        var has = Describe();
        foreach (var (thing, values) in _things)
        {
            var value = has.GetValueOrDefault(thing, Nothing);
            Trial.Require(values.Contains(value) || IsBetween(value, values), $"{thing}: had {string.Join(" or ", values)}, has {value}");
        }

        var slots = SavedSlots.Select(static slot => slot.StageId).ToList();
        foreach (var (id, boards) in _boards)
        {
            if (!slots.Contains(id) && boards.Contains(Nothing)) continue;
            Trial.Require(slots.Contains(id), $"the track {id} has lost its slot");
            Trial.Require(File.Exists(StageScreenshotHandler.PathOf(id)), $"the track {id} has lost its picture");
        }

        Trial.Require(slots.TrueForAll(_boards.ContainsKey), $"nobody has built {string.Join(' ', slots.Except(Tracks))}");
    }

    public void Check(string id, StageElementsAccessor stage)
    {
        var board = stage.GridObjectManager.Describe();
        if (_boards[id].Contains(board)) return;
        string[] had = _boards[id].First().Split('\n'), has = board.Split('\n');
        throw new TrialException(
            $"of the {had.Length} things on {id} stand {has.Length}; lost: {Some(had.Except(has))}; new: {Some(has.Except(had))}");

        static string Some(IEnumerable<string> things) => string.Join("; ", things.Take(10));
    }

    private static Dictionary<string, string> Describe()
    {
        var things = new Dictionary<string, string>();
        foreach (var car in CarTable.Drivable)
        {
            things[$"sparks of {car.Id}"] = $"{ProgressionHandler.GetTotalXP(car.VehicleID)}";
            things[$"look of {car.Id}"] = LookOf(car.Id);
        }

        foreach (var reward in GameStatus.Instance.RewardItemsContainer.GetAllRewards())
            if (reward.RewardStatus == eRewardStatus.UNLOCKED) things[$"reward {reward.m_ID}"] = "won";
        foreach (var lesson in typeof(FTUXController).GetProperties())
            if (lesson.Name.EndsWith("Complete", StringComparison.Ordinal) && lesson.GetValue(GameStatus.Instance.FTUXController) is true)
                things[$"lesson {lesson.Name}"] = "done";
        foreach (var slot in SavedSlots)
        {
            things[$"name of {slot.StageId}"] = slot.StageName;
            things[$"record on {slot.StageId}"] = RecordOf(slot.StageId);
        }

        foreach (var setting in Settings.Describe()) things[$"setting {setting.Split(' ')[0]}"] = setting;
        return things;
    }

    // The best time, and the presses with which it was driven.
    private static string RecordOf(string id) =>
        $"{RaceResults.LoadRecord(id)?.Duration ?? 0f:0.000} s, {RaceRecord.Load(id)?.RecordedEvents.Count ?? 0} presses";

    // As each of two players has chosen it.
    private static string LookOf(string car) => VehicleStatus.Load(car) is not { } status
        ? "as built"
        : $"{status.m_Skin?.m_ID} {status.m_BoostType}, {status.m_SkinPlayerTwo?.m_ID} {status.m_BoostTypePlayerTwo}";

    private static void Doubt(Dictionary<string, HashSet<string>> things, string thing, string value)
    {
        if (!things.TryGetValue(thing, out var values)) things[thing] = values = [Nothing];
        values.Add(value);
    }

    // Sparks come one by one.
    private static bool IsBetween(string value, HashSet<string> values) =>
        int.TryParse(value, out var sparks) && values.Min(int.Parse) <= sparks && sparks <= values.Max(int.Parse);
}
