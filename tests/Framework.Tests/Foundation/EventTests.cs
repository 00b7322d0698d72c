using System.Runtime.CompilerServices;
using Orvel.Commands;
using Orvel.Events;
using Orvel.Patterns.GameEvents;

namespace Orvel.Framework.Tests.Foundation;

public sealed class EventTests : EngineTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void An_event_asset_reaches_the_enabled_handlers_once()
    {
        var bell = DataAsset.Create<Bell>();
        var invoker = new SceneObject("I").Add<Ringer>();
        invoker.Invoke(0);
        invoker.Event = bell;
        var handler = new SceneObject("H").Add<Hearer>();
        handler.Response = times => _calls.Add($"rang {times}");

        handler.Enabled = false;
        handler.Event = bell;
        invoker.Invoke(1);
        handler.Enabled = true;
        invoker.Invoke(2);
        bell.Invoke();
        handler.Event = DataAsset.Create<Bell>();
        invoker.Invoke(3);
        Assert.Equal(["rang 2", "rang 0"], _calls);
    }

    [Fact]
    public void Commands_are_undone_in_turn()
    {
        var list = new List<string> { "first" };
        var invoker = new CommandInvoker();
        var second = new Rename(list, "second");
        invoker.Execute(second);
        list[0] = "by hand";
        invoker.Execute(second);
        invoker.Execute(new Rename(list, "third"));

        Assert.NotSame(second, invoker.RevertPrevious());
        Assert.Equal("second", list[0]);
        Assert.Same(second, invoker.RevertPrevious());
        Assert.Equal("by hand", list[0]);
        invoker.RevertPrevious();
        Assert.Null(invoker.RevertPrevious());
        Assert.Throws<ArgumentNullException>("command", () => invoker.Execute(null!));
    }

    [Fact]
    public void A_game_event_calls_the_operation_of_its_name()
    {
        var warnings = new List<string>();
        void Remember(LogLevel level, string message, object? about) => warnings.Add(message);
        var handler = new RaceHandler(_calls);

        GameEvents.Fire(RaceEvent.OnWon, this);
        GameEvents.Register(RaceEvent.OnWon, handler);
        GameEvents.Register(RaceEvent.OnWon, handler);
        GameEvents.Unregister(RaceEvent.OnWon, handler);
        GameEvents.Register(RaceEvent.OnWon, null);
        Log.Written += Remember;
        GameEvents.Register(RaceEvent.OnLost, handler);
        Log.Written -= Remember;
        GameEvents.Fire(RaceEvent.OnWon, this, "Dizu");
        GameEvents.Fire(RaceEvent.OnLost, this);

        Assert.Equal(["Dizu won"], _calls);
        Assert.Equal(["Object the handler doesn't handle the game event OnLost"], warnings);
    }

    private sealed class Bell : ScriptableEvent<int>;

    private sealed class Hearer : ScriptableEventHandler<int>;

    private sealed class Ringer : ScriptableEventInvoker<int>;

    private sealed class Rename(List<string> list, string name) : SetValueCommand<List<string>, string>(list, name)
    {
        protected override string GetValue(List<string> receiver) => receiver[0];

        protected override void SetValue(List<string> receiver, string value) => receiver[0] = value;
    }

    private sealed class RaceEvent([CallerMemberName] string name = "") : GameEvent(name)
    {
        public static readonly RaceEvent OnWon = new();
        public static readonly RaceEvent OnLost = new();
    }

    private sealed class RaceHandler(List<string> calls) : IGameEventHandler
    {
        public OnEvent? GetOperation(string eventName) => eventName == nameof(OnWon) ? OnWon : null;

        public override string ToString() => "the handler";

        private void OnWon(object sender, object?[] args) => calls.Add(args[0] + " won");
    }
}
