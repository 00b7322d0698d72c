namespace Orvel.Racing.Grids;

/// <summary>Names the camera through which the grid is touched.</summary>
public partial class GridCamera : Component
{
    /// <summary>The camera.</summary>
    [Copied] public Camera m_Camera = null!;

    /// <summary>Registers as soon as it is created.</summary>
    [Copied] public bool m_InitOnAwake;

    private bool _isInitialized;

    public virtual void Initialize()
    {
        if (_isInitialized) return;
        GridManager.Instance.RegisterGridCamera(this);
        _isInitialized = true;
    }

    protected override void OnCreate()
    {
        if (m_InitOnAwake) Initialize();
        m_InitOnAwake = false;
    }
}
