using Orvel.UI.Components;

namespace Orvel.Racing.Menu;

/// <summary>Lets a button that is still locked shake its head when it is pressed.</summary>
[Needs(typeof(UIButton))]
public sealed partial class Refusal : Behaviour
{
    /// <summary>How far it turns, in degrees.</summary>
    [Copied] public float Angle = 13f;

    /// <summary>The lock on it, which hops.</summary>
    [Copied] public Transform? Lock;

    protected override void OnCreate() => Get<UIButton>()!.ButtonFiredResponse += Shake;

    private void Shake()
    {
        Tweens.KillAllOf(this, true);
        Transform.ShakeRotation(new Vector3(0f, 0f, Angle), 0.5f, 12f, 0f).Unscaled().Of(this);
        if (Lock.Exists()) Lock.PunchScale(new Vector3(0.35f, 0.35f, 0f), 0.5f, 6f).Unscaled().Of(this);
    }
}
