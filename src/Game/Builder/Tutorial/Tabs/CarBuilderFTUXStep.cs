namespace Orvel.Racing.Builder;

/// <summary>The tab of the cars.</summary>
public sealed partial class CarBuilderFTUXStep : SpecialFTUXStep
{
    public override bool IsStepCompleted => Lessons.CarBuilderFTUXComplete;

    protected override void SetStepCompleted() => Lessons.CarBuilderFTUXComplete = true;
}
