namespace Orvel.Racing.RacePayoff;

/// <summary>The model of a reward, as the present and the collection show it.</summary>
public partial class RewardItemVisual : Component
{
    [Copied] public AssetVisual m_AssetVisual = null!;

    protected MeshRenderer? Renderer => m_AssetVisual.GetInChildren<MeshRenderer>(true);
}
