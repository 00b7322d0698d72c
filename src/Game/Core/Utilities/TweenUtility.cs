namespace Orvel.Racing.Core;

public static class TweenUtility
{
    /// <summary>Ends a tween where it stands, if there is one.</summary>
    public static void Destroy(Tween tween) => tween.Kill();
}
