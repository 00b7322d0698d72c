using Orvel.Engine.UI;
using Orvel.SystemUi;

namespace Orvel.Legal;

/// <summary>Makes a line a little longer than the text above it.</summary>
public sealed partial class UnderlineResizer : CanvasBehaviour, IRectObserver
{
    private const float Overhang = 1.15f;

    [Copied] public OTKText? _text;
    [Copied] public LineRenderer? _underlineRenderer;

    public void OnRectResized()
    {
        if (!_text.Exists() || !_underlineRenderer.Exists()) return;
        var half = MathF.Min(_text.RectTransform.Size.X, Overhang * _text.Measure(Axis.X).Preferred) / 2f;
        _underlineRenderer.SetPoints([new Vector3(-half, 5f, -1f), new Vector3(half, 5f, -1f)]);
    }
}
