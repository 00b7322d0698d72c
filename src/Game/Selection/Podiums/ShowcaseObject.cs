namespace Orvel.Racing.VehicleSelection;

/// <summary>A model that stands on a podium.</summary>
public partial class ShowcaseObject : Component
{
    [Copied] public AssetVisual m_AssetVisual = null!;

    protected List<MeshRenderer> Renderers => m_AssetVisual.SceneObject.GetAllInChildren<MeshRenderer>(true);

    public virtual void Init() { }

    public virtual void CleanUp() { }

    public void SetRenderersLayer(int layer)
    {
        foreach (var renderer in Renderers) renderer.SceneObject.Layer = layer;
    }
}
