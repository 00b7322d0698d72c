namespace Orvel.Racing.Rendering;

/// <summary>Looks down on one lane.</summary>
public sealed class CarLaneCameraRenderHandler : LightingCameraRenderHandler;
