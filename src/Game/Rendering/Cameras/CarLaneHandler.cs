namespace Orvel.Racing.Rendering;

/// <summary>Owns a camera from above for each lane.</summary>
public sealed partial class CarLaneHandler : Component
{
    /// <summary>For the right lane.</summary>
    [Copied] public LightingCameraRenderHandler? m_LaneRenderHandlerA;

    /// <summary>For the left lane.</summary>
    [Copied] public LightingCameraRenderHandler? m_LaneRenderHandlerB;

    public void Initialize(GridHandler? gridHandler)
    {
        m_LaneRenderHandlerA.IfExists()?.Initialize(gridHandler);
        m_LaneRenderHandlerB.IfExists()?.Initialize(gridHandler);
    }

    public void CleanUp()
    {
        m_LaneRenderHandlerA.IfExists()?.CleanUp();
        m_LaneRenderHandlerB.IfExists()?.CleanUp();
    }
}
