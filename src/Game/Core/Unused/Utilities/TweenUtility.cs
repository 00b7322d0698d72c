namespace Orvel.Racing.Core;

public static class TweenUtility
{
    /// <summary>Stops a tween at its current value, if it is running.</summary>
    public static void Destroy(Tween tween) => tween.Kill();
}
