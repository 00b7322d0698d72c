namespace Orvel.Content.Vehicles;

/// <summary>A look of a car: the colour that most of it has, the one that is set against it, and the one that shines.</summary>
/// <param name="Pattern">Where the body takes the trim's colour; one of <see cref="Patterns"/>.</param>
/// <param name="Topper">What it wears on its roof; one of <see cref="Toppers"/>.</param>
public sealed record CarSkin(string Id, Color Body, Color Trim, Color Glow, Func<Vector2, float>? Pattern = null, Action<ModelBuilder>? Topper = null)
{
    /// <summary>The colour of its driver's buttons and marker: the body's, unless that would be lost in the night.</summary>
    public Color Signal => MathF.Max(Body.R, MathF.Max(Body.G, Body.B)) < 0.45f ? Trim : Body;
}
