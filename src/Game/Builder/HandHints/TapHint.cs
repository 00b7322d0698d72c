using Orvel.Platforms;

namespace Orvel.Racing.Builder;

/// <summary>The hand that taps twice on a tab.</summary>
public sealed partial class TapHint : HandHint
{
    public const string HINT_TAP_LOOP_TRIGGER = "Hint_TapLoop";
    public const float HINT_TAP_LOOP_ANIMATION_DURATION = 0.467f;
    public const float IPAD_HAND_HINT_TAP_ROTATION = 220f;
    public const float IPHONE_HAND_HINT_TAP_ROTATION = 325f;

    public override void ShowHint(Vector3 originPosition, Vector3 finalPosition, TrayItem? trayItem)
    {
        m_HandHintTransform.LocalEuler = new Vector3(0f, 0f, DeviceInfo.IsIpad ? IPAD_HAND_HINT_TAP_ROTATION : IPHONE_HAND_HINT_TAP_ROTATION);
        base.ShowHint(originPosition, finalPosition, trayItem);
    }

    protected override void SpecificHintAnimation() => Sequence()
        .Append(m_HandHintTransform.MoveTo(m_FinalPosition, ANIMATION_DURATION))
        .Call(Tap).Wait(HINT_TAP_LOOP_ANIMATION_DURATION)
        .Call(Tap).Wait(HINT_TAP_LOOP_ANIMATION_DURATION)
        .Call(HideHint);

    protected override void OnHideHintAnimationDone()
    {
        base.OnHideHintAnimationDone();
        m_HandHintTransform.LocalEuler = Vector3.Zero;
    }

    private void Tap() => m_HandHintAnimator.SetTrigger(HINT_TAP_LOOP_TRIGGER);
}
