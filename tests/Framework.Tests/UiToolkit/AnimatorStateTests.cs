using System.Linq;
using Orvel.Animations;
using Orvel.Animations.Overrides;
using Orvel.Assets;
using Moment = Orvel.Animations.StateMachineBehaviourFlags;

namespace Orvel.Framework.Tests.UiToolkit;

public sealed class AnimatorStateTests : EngineTest
{
    private readonly Animator _animator;
    private readonly AnimationClip _walk = new("Walk", 1f, WrapMode.Loop), _rest = new("Rest", 1f);
    private readonly List<string> _heard = [];

    public AnimatorStateTests() => _animator = new SceneObject("Toy").Add<Animator>();

    [Theory]
    [InlineData(1, false, 1f, "0 1 2")]
    [InlineData(2, false, 1f, "0 2")]
    [InlineData(1, true, 1f, "0")]
    [InlineData(1, false, 0f, "")]
    public void A_moment_comes_in_the_loops_that_it_is_meant_for(int interval, bool isOneShot, float limit, string loops)
    {
        var moment = new AnimatorMoment { NormalizedTime = 0.5f, IterationInterval = interval, IsOneShot = isOneShot, Parameter = ("Pace", 0f, limit) };
        moment.Triggered += (behaviour, _) => _heard.Add($"{behaviour.Iteration}");
        _animator.Controller = Controller().Parameter("Pace", ParameterKind.Float).Behaviour("Walk", () => moment);
        Host.RunSeconds(3.2f);
        Assert.Equal(loops, string.Join(' ', _heard));
    }

    [Fact]
    public void An_invoker_tells_a_visit_in_its_order()
    {
        const Moment All = Moment.OnStateEnter | Moment.OnStateExit | Moment.OnStateTransitionInEnded | Moment.OnStateTransitionOutStarted;
        _animator.Controller = Controller().Go("Walk", "Rest", 0.2f, When.Trigger("Tired")).Go("Rest", "Walk", 0.2f, When.Ended)
            .Behaviour("Rest", () => new AnimatorStateEventInvoker { ID = "Nap", Flags = All });
        Frames(2);
        var invoker = AnimatorBehaviour.Find<AnimatorStateEventInvoker>(_animator, "NAP")!;
        invoker.StateEntered += Hear("entered");
        invoker.StateTransitionInEnded += Hear("in");
        invoker.StateTransitionOutStarted += Hear("out");
        invoker.StateExited += Hear("left");
        invoker.StateUpdated += Hear("never asked for");
        _animator.SetTrigger("Tired");
        Host.RunSeconds(2f);
        Assert.Equal(["entered", "in", "out", "left"], _heard);
    }

    [Theory]
    [InlineData("+Run +Sleep", "Run Sleep")]
    [InlineData("+Run =Sleep", "- Sleep")]
    [InlineData("+Run =Sleep pop", "Run -")]
    [InlineData("+Run +Missing pop", "Run -")]
    [InlineData("+Run =Sleep pop pop pop", "- -")]
    public void Overrides_pile_up_and_each_pop_undoes_its_own_push(string script, string shown)
    {
        var original = _animator.Controller = Controller();
        _animator.SceneObject.SetActive(false);
        var overrides = _animator.SceneObject.Add<AnimatorClipOverrides>();
        overrides._animator = _animator;
        _animator.SceneObject.SetActive(true);
        foreach (var step in script.Split(' '))
        {
            var replacing = new OverrideController(original) { [step == "+Run" ? _walk : _rest] = new AnimationClip(step[1..], 1f) };
            if (step is not ("pop" or "+Missing")) Resources.Register(step[1..], () => new AnimatorClipOverridesAsset { Controller = replacing, IsAdditive = step[0] == '+' });
            if (step == "pop") overrides.PopOverrides();
            else overrides.PushOverrides(new AssetReference<AnimatorClipOverridesAsset>(step[1..]));
            Frames(2);
        }

        Assert.Equal(shown, string.Join(' ', AnimationClipBindingList.Of((OverrideController)_animator.Controller).Select(pair => pair.Value?.Name ?? "-")));
    }

    private AnimatorController Controller() => new AnimatorController().State("Walk", _walk).State("Rest", _rest);

    private AnimatorStateEvent Hear(string word) => (_, _) => _heard.Add(word);
}
