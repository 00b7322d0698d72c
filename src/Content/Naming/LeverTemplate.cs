using Orvel.Content.Templates;
using Orvel.TouchInput;
using Orvel.UI.Animations;

namespace Orvel.Content.Naming;

/// <summary>The lever at the slot machine's right side. It nods while it waits.</summary>
internal static class LeverTemplate
{
    private const float Rest = -16f, Length = 208f;

    public static SlotMachineLever Add(Transform machine)
    {
        var lever = Widgets.AddPart("Root", machine).Add<SlotMachineLever>();
        lever.Transform.LocalPosition = new Vector3(546f, 0f, 0f);
        var arm = Widgets.AddSprite("Arm", "LeverArm", lever.Transform).Transform;
        arm.LocalEuler = new Vector3(0f, 0f, Rest);
        Widgets.AddSprite("Hub", "LeverHub", lever.Transform).Transform.LocalPosition = new Vector3(0f, 0f, -2f);

        var knob = lever.m_RandomizeButton = Widgets.AddRoundButton("Lever", "DoubleJump", ButtonColour.Red, lever.Transform);
        knob.Transform.LocalPosition = KnobAt(1f);
        knob.Transform.LocalScale = new Vector3(1.1f, 1.1f, 1f);
        knob.IconSprite!.Transform.LocalEuler = new Vector3(0f, 0f, 180f);
        knob.SwallowsTouches = false;
        knob.SceneObject.Add<KeyPress>().Key = Key.Space;

        var way = Widgets.AddPart("Pull", lever.Transform);
        way.Transform.LocalPosition = new Vector3(50f, 90f, -6f);
        way.Add<BoxCollider>().Size = new Vector3(160f, 380f, 1f);
        lever.m_RandomizeSwipe = way.Add<SwipeDetector>();
        lever.m_RandomizeSwipe.m_Priority = TouchPriority.Medium;
        lever.m_SwipeViewportThreshold = 0.05f;

        var idle = Swing(SlotMachineLever.LEVER_BUTTON_UP_ANIM_NAME, (0f, 1f), (2.2f, 1f), (2.45f, 0.78f), (2.7f, 1.03f), (3f, 1f));
        var pressed = Swing(SlotMachineLever.LEVER_BUTTON_DOWN_ANIM_NAME, (0f, 1f), (0.1f, 0.9f), (2f, 0.9f));
        var pull = Swing(SlotMachineLever.LEVER_SWIPED_ANIM_NAME, (0f, 0.9f), (0.18f, -0.6f), (0.42f, 1.06f), (0.5f, 1f));
        lever.SceneObject.Add<Animator>().Controller = new AnimatorController("Lever")
            .State("Rest").Triggered(idle, pressed, pull).SpeedBy(OrvelAnimator.SpeedParameterId);
        lever.m_LeverAnimation = lever.SceneObject.Add<OrvelAnimator>();
        lever.m_LeverAnimation.DefaultAnimations = [idle];
        return lever;
    }

    private static Vector3 KnobAt(float height) =>
        new(Length * MathF.Sin(-Rest * Numbers.DegreesToRadians), Length * MathF.Cos(Rest * Numbers.DegreesToRadians) * height, -8f);

    // The lever swings towards the child, so its arm only seems to shorten: 1 is up, -1 down.
    private static AnimationClip Swing(string name, params (float Time, float Height)[] keys)
    {
        var clip = new AnimationClip(name)
            .Move("Lever", Array.ConvertAll(keys, key => (ClipKey)(key.Time, KnobAt(key.Height))))
            .Turn("Arm",
                Array.ConvertAll(
                    keys, key => (ClipKey)(key.Time, 0f, 0f, -MathF.Atan2(KnobAt(key.Height).X, KnobAt(key.Height).Y) * Numbers.RadiansToDegrees)))
            .Scale("Arm", Array.ConvertAll(keys, key => (ClipKey)(key.Time, 1f, KnobAt(key.Height).XY().Length() / Length, 1f)));
        OrvelAnimator.AddEventsToAnimationClip(clip);
        return clip;
    }
}
