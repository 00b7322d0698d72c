namespace Orvel.Racing.Core;

/// <summary>Presses the builder's back button; the first lesson has none, and is just left.</summary>
public sealed class BuilderModePlayStateAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => Builder is not null && CurrentView is GameSceneView;

    public override void TriggerAction()
    {
        if (Lessons.SimpleTracksBuilderFTUXComplete) Builder?.BuilderModeUIManager.TriggerBackButton();
        else CloseScene();
    }
}
