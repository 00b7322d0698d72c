namespace Orvel.Racing.Builder;

/// <summary>The tab of the grounds.</summary>
public sealed partial class PaintingBuilderFTUXStep : SpecialFTUXStep
{
    public override bool IsStepCompleted => Lessons.PaintingBuilderFTUXComplete;

    protected override void SetStepCompleted() => Lessons.PaintingBuilderFTUXComplete = true;
}
