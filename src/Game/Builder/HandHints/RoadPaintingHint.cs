using Orvel.Saving;

namespace Orvel.Racing.Builder;

/// <summary>
/// Lets the hand show how a road is painted, when somebody has chosen a paint for roads and waits. Who has painted one knows how.
/// </summary>
internal sealed class RoadPaintingHint(BuilderModeContext builder)
{
    public const string HAS_PAINTED_ROAD_KEY = "HasPaintedRoad";

    private const float Patience = 2f;

    private bool _isKnown = SaveManager.Instance.Load(HAS_PAINTED_ROAD_KEY, false);
    private float _waited;

    private GridRoadPainter Painter => builder.m_GridRoadPainter;

    public void Start()
    {
        Painter.OnDrawing += OnDrawing;
        Painter.OnPaintingObjectChanged += Interrupt;
        Painter.OnPaintingStopped += Interrupt;
    }

    public void Update(float deltaTime)
    {
        if (_isKnown || Painter is not { IsPainterActive: true, IsInDestroyMode: false, IsPainting: false }) return;
        _waited += deltaTime;
        if (_waited < Patience) return;
        _waited = Patience - HintManager.INACTIVITY_DURATION;
        builder.m_HintManager.PlayPaintingHint();
    }

    public void Stop()
    {
        Painter.OnDrawing -= OnDrawing;
        Painter.OnPaintingObjectChanged -= Interrupt;
        Painter.OnPaintingStopped -= Interrupt;
        Interrupt();
    }

    // Also when another paint is chosen: the hand would go on with that one, or on the ground.
    private void Interrupt()
    {
        _waited = 0f;
        builder.m_HintManager.StopAllHints();
    }

    private void OnDrawing()
    {
        if (_isKnown) return;
        Interrupt();
        if (!Painter.HasPaintedRoad) return;
        _isKnown = true;
        SaveManager.Instance.Save(HAS_PAINTED_ROAD_KEY, true);
    }
}
