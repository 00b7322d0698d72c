namespace Orvel.Hardware;

/// <summary>The display that shows the program.</summary>
public interface IDisplay
{
    /// <summary>Raised when the picture has another width by height than before.</summary>
    event Action<IDisplay>? AspectRatioChanged;

    /// <summary>The part of the screen that the program draws in, in pixels from the lower left.</summary>
    Rect ContentArea { get; }

    /// <summary>The part of it that no rounded corner or camera covers.</summary>
    Rect ContentSafeArea { get; }

    /// <summary>The diagonal of the picture in inches; 0 when the display doesn't tell its density.</summary>
    float PhysicalSize { get; }
}
