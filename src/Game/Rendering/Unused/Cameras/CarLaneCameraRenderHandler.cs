namespace Orvel.Racing.Rendering;

/// <summary>Renders one lane from above.</summary>
public sealed class CarLaneCameraRenderHandler : LightingCameraRenderHandler;
