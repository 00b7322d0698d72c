namespace Orvel.TouchInput;

/// <summary>Somebody who can take fingers.</summary>
public interface ITouchHandler
{
    /// <summary>Answers whether the finger is taken; only then do the other calls follow.</summary>
    bool FingerBegin(TouchEvent touch);

    void FingerCancel(TouchEvent touch);

    void FingerEnd(TouchEvent touch);

    void FingerMove(TouchEvent touch);

    /// <summary>The object whose own colliders stand for the receiver.</summary>
    SceneObject? Owner { get; }
}
