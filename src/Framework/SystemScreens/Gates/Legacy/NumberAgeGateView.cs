using Orvel.UI.Components;

namespace Orvel.AgeGates.Legacy.Views;

/// <summary>A screen of mesh buttons that is answered with digits.</summary>
public abstract partial class NumberAgeGateView : AgeGateView
{
    /// <summary>Shows the question.</summary>
    [Copied] public TextMesh? CodeText;

    [Copied] public TextMesh? InputText;
    [Copied] public UIButton?[] NumberPadButtons = [];

    protected override void OnCreate()
    {
        SceneObject.Add<LegacyAgeGateKeypad>().SetButtons(NumberPadButtons);
        var labels = SceneObject.Add<LegacyAgeGateLabels>();
        labels.ChallengePromptText = CodeText;
        labels.UserInputText = InputText;
        base.OnCreate();
    }
}
