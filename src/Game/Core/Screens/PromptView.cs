using Orvel.Flow.Views;
using Orvel.UI.Components;

namespace Orvel.Racing.Core;

/// <summary>A question with two round buttons. What they do, the caller says; see the dialog builder.</summary>
public sealed partial class PromptView : DialogView
{
    [Copied] public Entrances? Entrances;

    [Copied] public UIButton? Confirm;

    [Copied] public UIButton? Cancel;

    /// <summary>The colours of the button that is advised and of the other one, as the names of its pictures begin.</summary>
    [Copied] public string AdvisedColour = "Lime";

    [Copied] public string OtherColour = "Red";

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        var advisesNo = parameters?.GetValueOrDefault("IS_CANCEL_ADVISED") is true;
        SetUp(Confirm!, "CONFIRM", "YES_ICON", !advisesNo);
        SetUp(Cancel!, "CANCEL", "NO_ICON", advisesNo);
        Confirm!.ButtonFiredResponse += () => Call("CONFIRMED_ACTION");
        Cancel!.ButtonFiredResponse += () => Call("CANCELLED_ACTION");
    }

    protected override void StartOpeningSequence() => Entrances!.Show(OnViewOpened);

    protected override void StartClosingSequence() => Entrances!.Hide(OnViewClosed);

    protected override void OnViewOpened()
    {
        base.OnViewOpened();
        Call("OPENED_ACTION");
    }

    protected override void OnViewClosed()
    {
        base.OnViewClosed();
        Call("CLOSED_ACTION");
    }

    private void SetUp(UIButton button, string name, string iconKey, bool isAdvised)
    {
        var colour = isAdvised ? AdvisedColour : OtherColour;
        if (button.GetInParents<Beckoning>() is { } beckoning) beckoning.Enabled = isAdvised;
        button.SceneObject.SetActive(Parameters?.GetValueOrDefault($"IS_{name}_BUTTON_ENABLED") is true);
        (button.ButtonUpSpriteName, button.ButtonDownSpriteName) = ($"{colour}Round", $"{colour}RoundDown");
        button.SwitchSprite(button.ButtonUpSpriteName);
        button.SwitchIconSprite(Parameters?.GetValueOrDefault(iconKey) as string);
    }

    private void Call(string key) => (Parameters?.GetValueOrDefault(key) as Action)?.Invoke();
}
