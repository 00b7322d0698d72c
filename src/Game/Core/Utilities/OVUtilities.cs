using Orvel.Sprites;

namespace Orvel.Racing.Utilities;

/// <summary>Small things that all of the game needs.</summary>
public static class OVUtilities
{
    /// <summary>Calls a callback that is to run once. It may put a new one into the same variable.</summary>
    public static void FireCallback(ref Action? callback)
    {
        var due = callback;
        callback = null;
        due?.Invoke();
    }

    public static void ResetLocal(this Transform transform) => transform.SetIdentity();

    /// <summary>Whether two segments cross or touch. Parallel ones never do.</summary>
    public static bool Intersects(Vector2 startA, Vector2 endA, Vector2 startB, Vector2 endB)
    {
        Vector2 a = endA - startA, b = endB - startB, between = startB - startA;
        var cross = Vector2.Cross(a, b);
        return Vector2.Cross(between, b) / cross is >= 0f and <= 1f && Vector2.Cross(between, a) / cross is >= 0f and <= 1f;
    }

    /// <summary>Where the endless lines through two segments cross; the first start when they are parallel.</summary>
    public static Vector2 Intersection(Vector2 startA, Vector2 endA, Vector2 startB, Vector2 endB)
    {
        Vector2 a = Direction(endA - startA), b = Direction(endB - startB);
        var cross = a.Y * b.X - a.X * b.Y;
        return cross == 0f ? startA : startB + b * (Vector2.Cross(startA - startB, a) / cross);
    }

    public static void ResetAllTriggers(this Animator animator)
    {
        if (!animator.Controller.Exists()) return;
        var parameters = animator.Controller.Parameters;
        for (var i = 0; i < parameters.Count; i++)
            if (parameters[i].Kind == ParameterKind.Trigger) animator.ResetTrigger(parameters[i].Name);
    }

    /// <summary>Sets a trigger and takes back all others.</summary>
    public static void SetSoloTrigger(this Animator animator, string triggerName)
    {
        animator.ResetAllTriggers();
        animator.SetTrigger(triggerName);
    }

    /// <summary>Halves go to the even neighbour.</summary>
    public static float Round(float value, int digits)
    {
        var scale = MathF.Pow(10f, digits);
        return MathF.Round(value * scale) / scale;
    }

    public static void SetAlpha(this OrvelSprite? sprite, float alpha)
    {
        if (sprite.Exists()) sprite.Alpha = alpha;
    }

    /// <summary>The remainder that is never negative.</summary>
    public static int Modulo(int value, int n) => (value % n + n) % n;

    public static float Modulo(float value, float n) => (value % n + n) % n;

    private static Vector2 Direction(Vector2 way) => way.Length() < 1e-5f ? Vector2.Zero : Vector2.Normalize(way);
}
