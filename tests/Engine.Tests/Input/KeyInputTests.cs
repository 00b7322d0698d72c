namespace Orvel.Engine.Tests.Input;

public sealed class KeyInputTests : EngineTest
{
    [Fact]
    public void A_key_goes_down_and_up_in_frames_of_its_own()
    {
        Keys.Feed(Key.Escape, true);
        Keys.Feed(Key.Escape, true);
        Keys.Feed(Key.Escape, false);
        Frames(1);
        Assert.True(Keys.WentDown(Key.Escape) && Keys.IsHeld(Key.Escape));
        Frames(1);
        Assert.True(Keys.WentUp(Key.Escape) && !Keys.IsHeld(Key.Escape));
        Frames(1);
        Assert.False(Keys.WentUp(Key.Escape));
    }

    [Fact]
    public void Keys_of_two_players_press_their_buttons_at_the_same_time()
    {
        Keys.Buttons.Bind(Key.A, new Button(10f));
        Keys.Buttons.Bind(Key.L, new Button(90f));
        Keys.Feed(Key.A, true);
        Keys.Feed(Key.L, true);
        Frames(1);
        Assert.Equal([(10f, FingerPhase.Began), (90f, FingerPhase.Began)], Seen());
        Keys.Feed(Key.L, false);
        Frames(1);
        Assert.Equal([(10f, FingerPhase.Stationary), (90f, FingerPhase.Ended)], Seen());
    }

    [Fact]
    public void The_last_button_bound_to_a_key_that_can_be_pressed_takes_it()
    {
        var hidden = new Button(null);
        Keys.Buttons.Bind(Key.Space, new Button(1f));
        Keys.Buttons.Bind(Key.Space, new Button(2f));
        Keys.Buttons.Bind(Key.Space, hidden);
        Keys.Feed(Key.Space, true);
        Frames(1);
        Assert.Equal([(2f, FingerPhase.Began)], Seen());
        Keys.ReleaseAll();
        Frames(1);
        Assert.Equal([(2f, FingerPhase.Ended)], Seen());
    }

    private static List<(float X, FingerPhase Phase)> Seen()
    {
        var seen = new List<(float, FingerPhase)>();
        foreach (var finger in Touches.Fingers) seen.Add((finger.Position.X, finger.Phase));
        seen.Sort();
        return seen;
    }

    private sealed class Button(float? x) : IKeyTarget
    {
        public Vector2? PressPoint => x is null ? null : new Vector2(x.Value, 0f);
    }
}
