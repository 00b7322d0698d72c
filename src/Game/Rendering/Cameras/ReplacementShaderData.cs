namespace Orvel.Racing.Rendering;

/// <summary>A shader that a camera draws everything with, in the version that a tag of each material names.</summary>
[Record]
public sealed partial class ReplacementShaderData
{
    public Shader? m_ReplacementShader;
    public string m_ReplacementTag = "Effect";

    public void ApplyToCamera(Camera camera)
    {
        if (m_ReplacementShader.Exists() && m_ReplacementTag.Length > 0)
        {
            camera.ReplacementShader = m_ReplacementShader;
            camera.ReplacementTag = m_ReplacementTag;
        }
    }
}
