namespace Orvel.Engine.Tests.Objects;

public sealed class LifecycleTests : EngineTest
{
    [Fact]
    public void A_component_wakes_inside_the_call_that_adds_it_and_starts_before_its_first_frame()
    {
        var trace = new SceneObject("A").Add<Recorder>().Trace;
        Assert.Equal(["create", "enable"], trace);
        Frames(1);
        Assert.Equal(["create", "enable", "first", "frame", "late"], trace);
    }

    private sealed class Recorder : Behaviour
    {
        public readonly List<string> Trace = [];

        protected override void OnCreate() => Trace.Add("create");

        protected override void OnEnable() => Trace.Add("enable");

        protected override void OnFirstFrame() => Trace.Add("first");

        protected override void OnFrame() => Trace.Add("frame");

        protected override void OnLateFrame() => Trace.Add("late");
    }
}
