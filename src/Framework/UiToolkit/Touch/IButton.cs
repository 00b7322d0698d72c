namespace Orvel.TouchInput;

/// <summary>Somebody who is pressed and let go. A press ends with a fire or a cancel.</summary>
public interface IButton
{
    /// <summary>A finger landed on the button, or moves on it. The first answer decides whether the finger is taken.</summary>
    bool OnButtonDown();

    /// <summary>The finger slid off; it may come back.</summary>
    void OnButtonUp();

    void OnButtonFire();

    void OnButtonCancel();
}
