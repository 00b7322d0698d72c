namespace Orvel.Content.Tests;

/// <summary>Base of tests that look at what the game ships.</summary>
public abstract class ContentTest : EngineTest
{
    protected ContentTest() => ZoomvaleContent.Register(Engine);
}
