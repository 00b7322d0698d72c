namespace Orvel.Racing.Core;

/// <summary>A state of the benchmark. It can end after a number of frames, in which the picture settles.</summary>
public partial class BenchmarkModeState : MachineState
{
    /// <summary>One of <see cref="eBenchmarkModeID"/>.</summary>
    [Copied] public string m_BenchmarkStateID = "";

    /// <summary>The state ends when this has counted down to 0; below 1 it doesn't count.</summary>
    protected int m_NumFramesToWait = -1;

    public BenchmarkModeContext? CurrentBenchmarkModeContext => m_MachineContext as BenchmarkModeContext;

    protected StageElementsAccessor Elements => CurrentBenchmarkModeContext!.StageElementAccessor;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_StateID = m_BenchmarkStateID;
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        if (m_NumFramesToWait > 0 && --m_NumFramesToWait == 0) EndState();
    }
}
