namespace Orvel.Engine.Tests.Diagnostics;

public sealed class DebugOverlayTests : EngineTest
{
    [Fact]
    public void A_button_is_pressed_by_a_finger_that_comes_down_and_goes_up_on_it()
    {
        var panel = new SceneObject("panel").Add<Panel>();
        Frames(1);
        var place = Overlay.PressPointOf("Skip")!.Value;
        Assert.Equal(new Vector2(60f, Screen.Height - 45f), place);
        Assert.Equal([OverlayKind.Label, OverlayKind.Button], [Overlay.Items[0].Kind, Overlay.Items[1].Kind]);

        Touch(place, place);
        Touch(place, Vector2.Zero);
        Touch(Vector2.Zero, place);
        Assert.Equal((1, 2), (panel.Presses, panel.HeldFrames));
        panel.Enabled = false;
        Frames(1);
        Assert.Empty(Overlay.Items);
    }

    [Fact]
    public void A_window_follows_the_finger_that_drags_it()
    {
        var panel = new SceneObject("panel").Add<Panel>();
        Frames(1);
        Vector2 from = new(500f, Screen.Height - 300f), way = new(30f, -600f);
        Touches.Feed(1, FingerPhase.Began, from);
        Frames(1);
        for (var i = 1; i <= 10; i++)
        {
            Touches.Feed(1, FingerPhase.Moved, from + way * i / 10f);
            Frames(1);
        }

        Assert.Equal((215f, 400f), (panel.Window.X, panel.Window.Y));
    }

    private void Touch(Vector2 down, Vector2 up)
    {
        Touches.Feed(1, FingerPhase.Began, down);
        Frames(1);
        Touches.Feed(1, FingerPhase.Ended, up);
        Frames(2);
    }

    private sealed class Panel : Behaviour
    {
        public Rect Window { get; private set; } = new(200f, 100f, 100f, 100f);

        public int Presses { get; private set; }

        public int HeldFrames { get; private set; }

        protected override void OnFrame()
        {
            Overlay.Label(new Rect(0f, 0f, 100f, 20f), "60 frames a second");
            if (Overlay.Button(new Rect(10f, 30f, 100f, 30f), "Skip")) Presses++;
            if (Overlay.Items[^1].IsHeld) HeldFrames++;
            Overlay.Scale = new Vector2(2f);
            Window = Overlay.Window(Window, "Console");
        }
    }
}
