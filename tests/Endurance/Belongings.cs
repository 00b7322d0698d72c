using Orvel.Content.Tests.Boards;
using Orvel.Content.Vehicles;

namespace Orvel.Endurance;

/// <summary>What a child has: tracks as they stand, the sparks of each car, rewards. Nothing but the child may change it.</summary>
internal sealed class Belongings
{
    private readonly Dictionary<string, string> _boards = [];
    private readonly Dictionary<string, string> _names = [];
    private readonly Dictionary<eVehicleID, int> _sparks = [];
    private readonly HashSet<string> _rewards = [];

    public IReadOnlyCollection<string> Tracks => _boards.Keys;

    private static IEnumerable<string> Won =>
        GameStatus.Instance.RewardItemsContainer.GetAllRewards()
            .Where(static item => item.RewardStatus == eRewardStatus.UNLOCKED).Select(static item => item.m_ID);

    /// <summary>The child has built or changed a track.</summary>
    public void Note(string id, StageElementsAccessor stage) => _boards[id] = stage.GridObjectManager.Describe();

    /// <summary>The child is back in the menu, and has been given all that it won.</summary>
    public void NoteProgress()
    {
        foreach (var id in Tracks) _names[id] = Boards.Slots.GetDataById(id)?.StageName ?? "";
        foreach (var car in CarTable.Drivable) _sparks[car.VehicleID] = ProgressionHandler.GetTotalXP(car.VehicleID);
        _rewards.UnionWith(Won);
    }

    public void CheckProgress()
    {
        foreach (var (car, sparks) in _sparks)
            Trial.Require(ProgressionHandler.GetTotalXP(car) == sparks, $"{car} has {ProgressionHandler.GetTotalXP(car)} sparks, not {sparks}");
        var lost = _rewards.Except(Won).ToList();
        Trial.Require(lost.Count == 0, $"these rewards are lost: {string.Join(' ', lost)}");
        foreach (var id in Tracks)
        {
            Trial.Require(
                Boards.Slots.GetDataById(id) is { IsEmpty: false, IsTempStage: false } slot && slot.StageName == _names[id],
                $"the track {id} has lost its slot or its name");
            Trial.Require(File.Exists(StageScreenshotHandler.PathOf(id)), $"the track {id} has lost its picture");
        }
    }

    public void Check(string id, StageElementsAccessor stage)
    {
        string[] had = _boards[id].Split('\n'), has = stage.GridObjectManager.Describe().Split('\n');
        if (!had.SequenceEqual(has))
            throw new TrialException(
                $"of the {had.Length} things on {id} stand {has.Length}; lost: {Some(had.Except(has))}; new: {Some(has.Except(had))}");

        static string Some(IEnumerable<string> things) => string.Join("; ", things.Take(10));
    }
}
