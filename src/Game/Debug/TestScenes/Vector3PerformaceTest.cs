namespace Orvel.Racing.Debug;

/// <summary>Logs that a vector is copied when it is assigned.</summary>
public sealed partial class Vector3PerformaceTest : Component
{
    [Copied] public Vector3 m_MainVector3 = Vector3.One;
    [Copied] public TestData m_MainTestData = new(0, 0, 0, "Test");

    public void AssignByReferenceTest()
    {
        Log.Info($"m_MainVector3 before operation: {m_MainVector3}", this);
        var newVector = m_MainVector3;
        newVector.X = -1f;
        newVector.Y = -1f;
        newVector.Z = -1f;
        Log.Info($"newVector after operation: {newVector}", this);
        Log.Info($"m_MainVector3 after operation: {m_MainVector3}", this);
    }

    public readonly record struct TestData(int x, int y, int z, string testString);
}
