namespace Orvel.Hardware;

/// <summary>The display that shows the program.</summary>
public interface IDisplay
{
    /// <summary>The diagonal of the picture in inches; 0 when the display doesn't tell its density.</summary>
    float PhysicalSize { get; }
}
