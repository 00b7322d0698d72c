using Orvel.Initialization;
using Orvel.Utilities;

namespace Orvel.Framework.Tests.App;

public sealed class FrameworkHooksTests : EngineTest
{
    [Fact]
    public void The_update_runner_is_there_before_the_first_scene_and_stays()
    {
        FrameworkHooks.Register(Engine.Hooks);
        SceneObject? runner = null;
        Scenes.Register("First", () => runner = SceneObject.Find(nameof(UpdateRunner)));
        Scenes.Load("First");
        Frames(2);
        Assert.True(runner.Exists());
        Assert.Same(UpdateRunner.Instance, runner.Get<UpdateRunner>());
    }
}
