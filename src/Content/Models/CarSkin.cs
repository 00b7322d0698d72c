namespace Orvel.Content.Models;

/// <summary>The colours of a car: what most of it has, what is set against it, and what shines.</summary>
public readonly record struct CarSkin(Color Body, Color Trim, Color Glow);
