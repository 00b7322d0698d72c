namespace Orvel.SystemUi;

/// <summary>What effects and screens hear of a button or a toggle, while it can be used.</summary>
public interface IOTKButton
{
    event Action<IOTKButton>? Deselected;

    event Action<IOTKButton>? Pressed;

    /// <summary>Raised once for each tap, and when a key confirms it.</summary>
    event Action<IOTKButton>? Released;

    event Action<IOTKButton>? Selected;
}
