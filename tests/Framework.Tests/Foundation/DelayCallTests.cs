using Orvel.Utilities;

namespace Orvel.Framework.Tests.Foundation;

public sealed class DelayCallTests : EngineTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void Calls_for_the_next_frame_run_together_and_the_first_failure_ends_them()
    {
        Frames(1);
        DelayCall.ByOneFrame(() =>
        {
            _calls.Add("A");
            DelayCall.ByOneFrame(() => _calls.Add("from A"));
        });
        DelayCall.ByOneFrame(() => throw new InvalidOperationException("B fails"));
        DelayCall.ByOneFrame(() => _calls.Add("C"));

        Frames(1);
        Assert.Empty(_calls);
        Frames(1);
        Assert.Equal(["A"], _calls);
        Frames(1);
        Assert.Equal(["A", "from A"], _calls);
        Assert.Contains("B fails", Assert.Single(Problems));
    }

    [Fact]
    public void A_call_for_the_next_frame_does_not_reach_a_destroyed_component()
    {
        var owner = new SceneObject("Owner").Add<Owner>();
        DelayCall.ByOneFrame(owner.Call);
        owner.SceneObject.DestroyNow();
        Frames(3);
        Assert.Equal(0, owner.Calls);
        Assert.Contains("Owner.Call", Assert.Single(Problems));
    }

    [Fact]
    public void Timed_calls_run_when_their_seconds_of_game_time_are_over()
    {
        DelayCall.BySeconds(0.05f, () => _calls.Add("late"));
        DelayCall.BySeconds(0.03f, () => throw new InvalidOperationException("fails"));
        DelayCall.BySeconds(0.03f, () => _calls.Add("early"));

        Clock.Scale = 0f;
        Frames(10);
        Assert.Empty(_calls);
        Clock.Scale = 1f;
        Frames(2);
        Assert.Equal(["early"], _calls);
        Frames(1);
        Assert.Equal(["early", "late"], _calls);
        Assert.Equal("Unable to invoke delayed call '[Non-Debug Build]' as an exception was thrown", Problems[0]);
    }

    [Fact]
    public void Pending_calls_are_cancelled_by_id_or_tag()
    {
        var first = DelayCall.BySeconds(0.01f, () => _calls.Add("ran"));
        var second = DelayCall.BySeconds(0.01f, () => _calls.Add("by id"));
        DelayCall.BySeconds(0.01f, () => _calls.Add("by tag"), "tag");

        Assert.Equal(first + 1, second);
        Assert.True(DelayCall.CancelWithID(second));
        Assert.False(DelayCall.CancelWithTag(""));
        Assert.True(DelayCall.CancelWithTag("tag"));
        Frames(2);
        Assert.Equal(["ran"], _calls);
        Assert.False(DelayCall.CancelWithID(first));
    }

    [Fact]
    public void A_call_that_cancels_itself_and_asks_again_is_called_again_and_ids_never_reach_zero()
    {
        var id = 0;
        void Again()
        {
            _calls.Add("call");
            DelayCall.CancelWithID(id);
            id = DelayCall.BySeconds(0.01f, Again);
        }

        for (var i = 0; i < ushort.MaxValue; i++) DelayCall.CancelWithID(id = DelayCall.BySeconds(1f, Again));
        Assert.Equal(ushort.MaxValue, id);
        id = DelayCall.BySeconds(0.01f, Again);
        Assert.Equal(1, id);
        Frames(3);
        Assert.Equal(["call", "call", "call"], _calls);
    }

    private sealed class Owner : Behaviour
    {
        public int Calls;

        public void Call() => Calls++;
    }
}
