using Orvel.Utilities;

namespace Orvel.Framework.Tests.Foundation;

public sealed class PlayerLoopHooksTests : EngineTest
{
    [Fact]
    public void Steps_run_at_their_place_and_are_taken_out_by_their_type()
    {
        var calls = new List<string>();
        UpdateRunner.UpdateCallback += () => calls.Add("components");
        PlayerLoopHooks.AddSubsystem<Phases.Update>(typeof(string), () => calls.Add("last"));
        PlayerLoopHooks.AddSubsystem<Phases.Update>(typeof(string), () => calls.Add("very last"));
        PlayerLoopHooks.InsertSubsystem<Phases.Update>(typeof(int), 0, () => calls.Add("first"));
        PlayerLoopHooks.RemoveSubsystem<Phases.Update>(typeof(double));
        Frames(1);
        PlayerLoopHooks.RemoveSubsystem<Phases.Update>(typeof(string));
        PlayerLoopHooks.RemoveSubsystem<Phases.Update>(typeof(int));
        Frames(1);
        Assert.Equal(["first", "components", "last", "very last", "components", "very last"], calls);
    }

    [Fact]
    public void A_missing_type_and_a_place_before_the_first_are_refused()
    {
        Assert.Throws<ArgumentNullException>("type", () => PlayerLoopHooks.AddSubsystem<Phases.Update>(null!, () => { }));
        Assert.Throws<ArgumentNullException>("type", () => PlayerLoopHooks.RemoveSubsystem<Phases.Update>(null!));
        Assert.Throws<ArgumentOutOfRangeException>("index", () => PlayerLoopHooks.InsertSubsystem<Phases.Update>(typeof(int), -1, () => { }));
    }
}
