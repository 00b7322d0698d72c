using Orvel.Flow;
using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;

namespace Orvel.Racing.Rendering;

/// <summary>Brings the <see cref="TierManager"/> at the start, and leads to the benchmark when this version has never measured the machine.</summary>
public sealed partial class TierInitializationView : View
{
    /// <summary>Stands in this view's scene, and outlives it.</summary>
    [Copied] public TierManager m_TierManager = null!;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        m_TierManager.Transform.SetParent(null);
        m_TierManager.SceneObject.KeepAcrossScenes();
        TierManager.PrewarmInstance();
    }

    protected override void OnViewOpened()
    {
        base.OnViewOpened();
        FlowManager.Instance.TriggerAction(TierManager.Instance.BenchmarkRequired ? Actions.GO_TO_BENCHMARKING : OpeningView.Before(Actions.CLOSE));
    }
}
