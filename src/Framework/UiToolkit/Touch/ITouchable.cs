namespace Orvel.TouchInput;

/// <summary>Somebody who follows a finger.</summary>
public interface ITouchable
{
    /// <summary>Answers whether the finger is taken.</summary>
    bool OnTouchBegan(TouchEvent touch);

    /// <summary>The finger lifted, or was taken away.</summary>
    void OnTouchEnded(TouchEvent touch);

    void OnTouchMoved(TouchEvent touch);
}
