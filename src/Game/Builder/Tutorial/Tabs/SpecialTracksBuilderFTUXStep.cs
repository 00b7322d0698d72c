namespace Orvel.Racing.Builder;

/// <summary>The tab of the stunt pieces. It comes with the loop as a gift.</summary>
public sealed partial class SpecialTracksBuilderFTUXStep : SpecialFTUXStep
{
    private const string Gift = "TimesOneNHalfX1_5Loop";

    public override bool IsStepCompleted => Lessons.SpecialTracksBuilderFTUXComplete;

    protected override void Prepare()
    {
        var rewards = GameStatus.Instance.RewardItemsContainer;
        if (rewards.GetRewardItem(Gift) is { RewardStatus: eRewardStatus.LOCKED } loop) rewards.SetItemUnlocked(loop);
    }

    protected override void SetStepCompleted() => Lessons.SpecialTracksBuilderFTUXComplete = true;
}
