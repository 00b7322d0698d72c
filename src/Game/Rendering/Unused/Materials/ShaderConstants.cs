namespace Orvel.Racing.Rendering;

/// <summary>Marks the object of a scene that stands for the shaders' shared values.</summary>
public sealed class ShaderConstants : Component;
