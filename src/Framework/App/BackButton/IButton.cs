namespace Orvel.Platforms;

/// <summary>A button of the device.</summary>
public interface IButton
{
    /// <summary>Raised when the button goes down.</summary>
    event Action? Pressed;

    bool IsEnabled { get; }

    void Release();
}
