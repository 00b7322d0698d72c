namespace Orvel.Racing.Rendering;

/// <summary>The set of a preview: a place for the camera, a place for the toy, and scenery.</summary>
public abstract partial class PreviewStageBase : Component
{
    /// <summary>Where the camera stands; a width other than 1 gives the picture the shape of this width by its height.</summary>
    [Copied] public Transform m_CameraAnchor = null!;

    /// <summary>The layer that the toy gets.</summary>
    [Copied] public string m_LayerName = PreviewRenderer.LayerName;

    /// <summary>Where the toy stands.</summary>
    [Copied] public Transform m_VisualAnchor = null!;

    /// <summary>The set's show, if it has one.</summary>
    [Copied] public SequencePlayer? m_Director;

    /// <summary>The item that is shown.</summary>
    protected string m_ID = "";

    protected SceneObject? m_Visual;

    /// <summary>Raised once for each who listens, when the toy is ready.</summary>
    public event Action<PreviewStageBase>? Loaded;

    public bool IsLoaded => m_Visual.Exists();

    /// <summary>The toy doesn't exist.</summary>
    public virtual bool HasFailed => false;

    public void LoadVisual(string id, string? path, Dictionary<string, object?>? parameters)
    {
        m_ID = id;
        LoadVisual(string.IsNullOrEmpty(path) ? GetDefaultVisualPath() : path, parameters);
    }

    public void AnchorVisual(SceneObject visual)
    {
        m_Visual = visual;
        visual.SetLayerOfTree(Layers.Find(m_LayerName));
        visual.Transform.SetParent(m_VisualAnchor, keepWorld: false);
    }

    /// <summary>Poses the show at a part of its length.</summary>
    public void EvaluateDirector(float ratio)
    {
        if (!m_Director.Exists()) return;
        m_Director.Time = m_Director.Length * ratio;
        m_Director.Evaluate();
    }

    public virtual void Dispose() => UnloadVisual();

    public virtual void CleanUp() => Loaded = null;

    public virtual void UnloadVisual()
    {
    }

    /// <summary>In every frame.</summary>
    public virtual void UpdateStage(float deltaTime)
    {
    }

    /// <summary>In every frame in which the preview is drawn.</summary>
    public virtual void DynamicUpdateStage(float deltaTime)
    {
    }

    public virtual void OnRenderModeChanged(Preview.eMode mode)
    {
    }

    protected abstract void LoadVisual(string path, Dictionary<string, object?>? parameters);

    protected abstract string GetDefaultVisualPath();

    protected virtual void OnVisualLoaded()
    {
        var waiting = Loaded;
        Loaded = null;
        waiting?.Invoke(this);
    }

    /// <summary>The keys of a preview's parameters.</summary>
    public static class InitParams
    {
        public const string INITIAL_SKIN_ID = "InitialSkinID";
        public const string STAGE_ELEMENT_ACCESSOR = "StageElementAccessor";
    }
}
