namespace Orvel.Content.Tests;

/// <summary>Base of tests that look at what the game ships.</summary>
public abstract class ContentTest : EngineTest
{
    protected ContentTest()
        : base(new EngineOptions { FixedStep = 0.02f, ContentFolder = ZoomvaleContent.Folder }) => ZoomvaleContent.Register(Engine);
}
