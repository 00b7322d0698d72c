namespace Orvel.TouchInput;

/// <summary>Somebody who reacts as soon as a finger lands.</summary>
public interface ITappable
{
    /// <summary>Answers whether the finger is taken.</summary>
    bool OnTapped(TouchEvent touch);
}
