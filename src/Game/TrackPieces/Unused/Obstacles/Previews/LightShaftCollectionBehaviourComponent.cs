namespace Orvel.Racing.TrackPieces;

/// <summary>Keeps the smoke in shafts of light as fine as on the board, however large the preview is.</summary>
public sealed partial class LightShaftCollectionBehaviourComponent : CollectionPreviewBehaviourComponent
{
    public const string SMOKE_UV_SCALE_PROPERTY = "_SmokeUVScale";

    [Copied] public List<MeshRenderer> m_LightShaftRenderers = [];

    private Material? m_LightShaftCopySharedMaterial;

    public override void CleanUp()
    {
        base.CleanUp();
        m_LightShaftCopySharedMaterial.Destroy();
    }

    protected override void TriggerPreviewBehaviour()
    {
        if (m_LightShaftRenderers is not [{ SharedMaterial: { } shared } first, ..]) return;
        m_LightShaftCopySharedMaterial = shared.Clone();
        m_LightShaftCopySharedMaterial.SetFloat(SMOKE_UV_SCALE_PROPERTY, shared.GetFloat(SMOKE_UV_SCALE_PROPERTY) / first.Transform.WorldScale.X);
        foreach (var shaft in m_LightShaftRenderers) shaft.SharedMaterial = m_LightShaftCopySharedMaterial;
    }
}
