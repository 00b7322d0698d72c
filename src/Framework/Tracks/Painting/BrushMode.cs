namespace Orvel.Painting;

/// <summary>What a stamp does to the paint below it.</summary>
public enum BrushMode
{
    Blend = 0,
    Erase = 1,
}
