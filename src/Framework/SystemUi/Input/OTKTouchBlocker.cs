using Orvel.Engine.UI;
using Orvel.TouchInput.Components;

namespace Orvel.SystemUi;

/// <summary>Keeps the fingers on its rectangle from the game behind the canvas.</summary>
public sealed class OTKTouchBlocker : TouchBlocker, IRectObserver
{
    public void OnRectResized()
    {
        if (Get<BoxCollider>() is { } box && Get<RectTransform>() is { } rect) box.Size = new Vector3(rect.Size, 0f);
    }

    protected override void OnCreate() => OnRectResized();
}
