namespace Orvel.Engine;

/// <summary>The phases of a frame, in their order. Code names them as type arguments of <see cref="FrameLoop"/>.</summary>
public static class Phases
{
    public abstract class Notices;
    public abstract class Loads;
    public abstract class Early;
    public abstract class Update;
    public abstract class Routines;
    public abstract class Motion;
    public abstract class Late;
    public abstract class Rigs;
    public abstract class Destructions;
    public abstract class Pictures;
    public abstract class End;
}

/// <summary>One step of a phase, told apart by a type that its owner chooses.</summary>
public readonly record struct FrameStep(Type Key, Action Run);

/// <summary>What happens in a frame, phase by phase. Code can add steps of its own.</summary>
public sealed class FrameLoop
{
    private readonly (Type Phase, FrameStep[] Steps)[] _phases =
    [
        (typeof(Phases.Notices), []), (typeof(Phases.Loads), []), (typeof(Phases.Early), []), (typeof(Phases.Update), []),
        (typeof(Phases.Routines), []), (typeof(Phases.Motion), []), (typeof(Phases.Late), []), (typeof(Phases.Rigs), []),
        (typeof(Phases.Destructions), []), (typeof(Phases.Pictures), []), (typeof(Phases.End), []),
    ];

    /// <summary>The steps of a phase as they stand; empty when there is no such phase.</summary>
    public IReadOnlyList<FrameStep> StepsOf(Type phase)
    {
        var at = IndexOf(phase);
        return at < 0 ? [] : _phases[at].Steps;
    }

    /// <summary>Replaces a phase's steps, from its next run on. False when there is no such phase.</summary>
    public bool Replace(Type phase, IEnumerable<FrameStep> steps)
    {
        var at = IndexOf(phase);
        if (at < 0) return false;
        _phases[at].Steps = [.. steps];
        return true;
    }

    public void Append<TPhase>(Type key, Action run) => Replace(typeof(TPhase), [.. StepsOf(typeof(TPhase)), new FrameStep(key, run)]);

    internal void Run()
    {
        for (var phase = 0; phase < _phases.Length; phase++)
            foreach (var step in _phases[phase].Steps) Guard.Call(step.Run, static run => run());
    }

    private int IndexOf(Type phase)
    {
        for (var i = 0; i < _phases.Length; i++)
            if (_phases[i].Phase == phase) return i;
        return -1;
    }
}
