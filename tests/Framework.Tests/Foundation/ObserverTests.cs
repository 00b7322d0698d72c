using Orvel.Patterns.Observer;

namespace Orvel.Framework.Tests.Foundation;

public sealed class ObserverTests : EngineTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void Observers_are_called_in_order_and_one_that_leaves_makes_the_next_be_skipped()
    {
        var subject = new SceneObject("S").Add<Subject>();
        var leaves = new Listener("A", _calls);
        leaves.Heard = () => subject.UnregisterObserver(leaves);
        Listener[] listeners = [leaves, new("B", _calls), new("C", _calls)];
        foreach (var listener in listeners) subject.RegisterObserver(listener);
        subject.RegisterObserver(listeners[1]);

        subject.NotifyObservers(1);
        subject.NotifyObservers(2);

        Assert.Equal(["A1", "C1", "B2", "C2"], _calls);
    }

    [Fact]
    public void An_observer_that_registers_during_a_notification_is_called_in_it()
    {
        var subject = new SceneObject("S").Add<Subject>();
        subject.RegisterObserver(new Listener("A", _calls) { Heard = () => subject.RegisterObserver(new Listener("B", _calls)) });
        subject.NotifyObservers();
        Assert.Equal(["A", "B"], _calls);
    }

    [Fact]
    public void A_component_observes_the_living_subjects_of_its_list_from_its_start_until_they_end()
    {
        var dead = new SceneObject("Dead").Add<Subject>();
        var subject = new SceneObject("S").Add<Subject>();
        var watcher = new SceneObject("W").Add<Watcher>();
        watcher.SubjectsList.AddRange([dead, null, subject]);
        dead.SceneObject.DestroyNow();

        subject.NotifyObservers("early");
        Frames(1);
        subject.NotifyObservers("heard");
        subject.SceneObject.DestroyNow();
        subject.NotifyObservers("late");

        Assert.Equal(["heard"], watcher.Heard);
        Assert.Empty(Problems);
    }

    private sealed class Listener(string name, List<string> calls) : IObserver
    {
        public Action? Heard;

        public void OnNotify(ISubject subject, object? args)
        {
            calls.Add(name + args);
            Heard?.Invoke();
        }
    }

    private sealed class Watcher : SubjectObserver
    {
        public readonly List<object?> Heard = [];

        public override void OnNotify(ISubject subject, object? args) => Heard.Add(args);
    }
}
