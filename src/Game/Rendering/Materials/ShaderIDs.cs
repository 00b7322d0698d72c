namespace Orvel.Racing.Rendering;

/// <summary>The names of the shaders that code tells apart.</summary>
public sealed class ShaderIDs : Component
{
    public const string TRACK_SHADER_ID = "OrvelRacing/Diffuse/DiffuseTrack";
    public const string CAR_SHADER_ID = "OrvelRacing/Diffuse/DiffuseCar";
    public const string DIFFUSE_SHADER_ID = "OrvelRacing/Diffuse/DiffuseCullOff";
}
