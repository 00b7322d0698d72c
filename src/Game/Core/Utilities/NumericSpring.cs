namespace Orvel.Racing.Utilities;

public static class NumericSpring
{
    /// <summary>Moves a damped spring on by one step. The step is implicit, so no length of it lets the spring blow up.</summary>
    public static void Step(ref float value, ref float velocity, float targetValue, float dampingRatio, float angularFrequency, float timeStep)
    {
        var damping = 1f + 2f * timeStep * dampingRatio * angularFrequency;
        var pull = angularFrequency * angularFrequency * timeStep;
        var share = 1f / (damping + pull * timeStep);
        var next = share * (damping * value + timeStep * velocity + pull * timeStep * targetValue);
        velocity = share * (velocity + pull * (targetValue - value));
        value = next;
    }
}
