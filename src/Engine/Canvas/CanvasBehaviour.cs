namespace Orvel.Engine.UI;

/// <summary>A behaviour on an object with a rectangle.</summary>
[Needs(typeof(RectTransform))]
public abstract class CanvasBehaviour : Behaviour
{
    public RectTransform RectTransform => field ??= Get<RectTransform>()!;
}
