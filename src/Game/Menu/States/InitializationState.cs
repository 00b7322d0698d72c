namespace Orvel.Racing.Menu;

/// <summary>Sets the menu up, and goes on to where the player has got to.</summary>
public sealed partial class InitializationState : MainMenuState
{
    public override void StartState()
    {
        base.StartState();
        if (ZoomvaleInitializer.SkipFTUX) Lessons.SkipFTUX();
        Interface.Initialize(CurrentMainMenuContext);
        Ring.Initialize();
        CurrentMainMenuContext.SetState(Lessons switch
        {
            { SimpleTracksBuilderFTUXComplete: false } => nameof(PreBuilderFTUXState),
            { FirstRaceFTUXComplete: false } => nameof(PreRaceFTUXState),
            _ => nameof(MapSelectionState),
        });
    }
}
