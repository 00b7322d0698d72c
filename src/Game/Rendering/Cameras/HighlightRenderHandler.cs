namespace Orvel.Racing.Rendering;

/// <summary>The camera that draws the shapes of chosen things for their outline.</summary>
public sealed class HighlightRenderHandler : CameraRenderHandler;
