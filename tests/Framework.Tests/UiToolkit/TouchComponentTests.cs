using Orvel.TouchInput;
using Orvel.TouchInput.Components;

namespace Orvel.Framework.Tests.UiToolkit;

public sealed class TouchComponentTests : TouchTest
{
    [Theory]
    [InlineData(0f, "down", "down", "up", "down", "fire")]
    [InlineData(60f, "down", "down", "cancel, up", "", "")]
    public void A_button_lets_go_when_the_finger_slides_off_and_fires_on_it(float threshold, params string[] expected)
    {
        AddButton("Button").CancelThreshold = threshold;
        Press(0f, 0f);
        Assert.Equal(expected[0], TakeCalls());
        Move(20f, 0f);
        Assert.Equal(expected[1], TakeCalls());
        Move(80f, 0f);
        Assert.Equal(expected[2], TakeCalls());
        Move(20f, 0f);
        Assert.Equal(expected[3], TakeCalls());
        Lift(20f, 0f);
        Assert.Equal(expected[4], TakeCalls());
    }

    [Fact]
    public void A_button_that_is_left_off_its_face_is_cancelled_and_one_under_two_fingers_fires_with_the_last()
    {
        var button = AddButton("Button");
        Press(0f, 0f);
        Move(80f, 0f);
        Lift(80f, 0f);
        Assert.Equal("down, up, cancel", TakeCalls());
        button.TouchHandler.HandleMultipleTouch = true;
        Press(0f, 0f, 1);
        Press(10f, 0f, 2);
        Lift(0f, 0f, 1);
        Assert.Equal("down, down", TakeCalls());
        Lift(10f, 0f, 2);
        Assert.Equal("fire", TakeCalls());
    }

    [Theory]
    [InlineData(TouchPriority.Medium, "")]
    [InlineData(TouchPriority.Interface6, "")]
    [InlineData(TouchPriority.Interface1, "down, fire")]
    public void A_blocker_covers_what_has_no_better_priority(TouchPriority priority, string expected)
    {
        AddBox("Blocker", 0f, 0f, -5f, 500f).Add<TouchBlocker>();
        AddButton("Button", priority);
        Frames(1);
        Press(0f, 0f);
        Lift(0f, 0f);
        Assert.Equal(expected, TakeCalls());
    }

    [Theory]
    [InlineData(DragAxis.XAxis, 90f, 10f)]
    [InlineData(DragAxis.YAxis, 20f, -20f)]
    [InlineData(DragAxis.XyAxis, 90f, -20f)]
    public void Something_dragged_follows_the_finger_along_its_axes(DragAxis axis, float x, float y)
    {
        var box = AddBox("Toy", 20f, 10f);
        var toy = box.Add<Touchable>();
        toy.Calls = Calls;
        new DraggableComponent(toy, Gui) { Axis = axis }.RegisterTouchComponent();
        Press(30f, 20f, 1);
        Move(100f, -10f, 1);
        Press(100f, -10f, 2);
        Lift(100f, -10f, 1);
        Assert.True(Vector3.Distance(new Vector3(x, y, 0f), box.Transform.Position) < 0.01f);
        Assert.Equal("Began, Moved, Ended", TakeCalls());
    }

    [Fact]
    public void A_touchable_hears_of_one_end_a_gesture()
    {
        var toy = AddBox("Toy", 0f, 0f).Add<Touchable>();
        toy.Calls = Calls;
        var touch = new TouchableComponent(toy, true);
        touch.RegisterTouchComponent();
        Press(0f, 0f);
        touch.TouchHandler.CancelAllTouches();
        touch.FingerEnd(default);
        Assert.Equal("Began, Canceled", TakeCalls());
        touch.UnregisterTouchComponent();
        Lift(0f, 0f);
        Press(0f, 0f);
        Assert.Equal("", TakeCalls());
    }

    [Fact]
    public void A_component_that_can_not_follow_a_finger_is_refused_by_name()
    {
        var failure = Assert.Throws<ArgumentException>(() => new SliderComponent(AddBox("Toy", 0f, 0f).Add<TouchBlocker>()));
        Assert.Contains("ITouchable", failure.Message);
        Assert.Contains("SliderComponent", failure.Message);
    }

    [Fact]
    public void A_copy_tells_of_its_own_fingers_to_those_whom_content_named()
    {
        var original = AddBox("Toy", 0f, 0f);
        var listener = original.Add<Touchable>();
        var behaviour = original.Add<TouchHandlerBehaviour>();
        (behaviour.SwallowsTouches, behaviour._touchStarted) = (true, listener.OnStarted);
        behaviour.Filter = static touch => touch.TapCount == 1;
        var copy = original.Clone(new Vector3(0f, 0f, -1f), Quaternion.Identity).Get<Touchable>()!;
        Press(0f, 0f);
        Lift(0f, 0f);
        Press(0f, 0f); // a second tap, which the filter refuses
        Assert.Equal(["started Toy(Clone)"], copy.Calls);
        Assert.Empty(listener.Calls);
    }

    private ButtonComponent AddButton(string name, TouchPriority priority = TouchPriority.Lowest)
    {
        var button = AddBox(name, 0f, 0f).Add<Button>();
        button.Calls = Calls;
        var component = new ButtonComponent(button);
        component.RegisterTouchComponent(priority);
        return component;
    }

    private sealed class Button : Component, IButton
    {
        public List<string> Calls = [];

        public bool OnButtonDown()
        {
            Calls.Add("down");
            return true;
        }

        public void OnButtonUp() => Calls.Add("up");

        public void OnButtonFire() => Calls.Add("fire");

        public void OnButtonCancel() => Calls.Add("cancel");
    }
}

internal sealed partial class Touchable : Component, ITouchable
{
    [Copied] public List<string> Calls = [];

    public void OnStarted(ITouchHandler handler, TouchEvent touch) => Calls.Add($"started {handler.Owner!.Name}");

    public bool OnTouchBegan(TouchEvent touch)
    {
        Calls.Add("Began");
        return true;
    }

    public void OnTouchEnded(TouchEvent touch) => Calls.Add(touch.Phase.ToString());

    public void OnTouchMoved(TouchEvent touch) => Calls.Add("Moved");
}
