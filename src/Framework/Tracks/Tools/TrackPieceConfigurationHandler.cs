namespace Orvel.Gameplay.Tracks.Utilities.Tools;

/// <summary>Lets buttons switch paths on and off, and so choose the branch that vehicles take at a junction.</summary>
public partial class TrackPieceConfigurationHandler : Component
{
    /// <summary>Of several links with one button, only the first is switched.</summary>
    [Copied] public List<TrackHandlerLinker> Links = [];

    protected override void OnCreate()
    {
        foreach (var link in Links)
        {
            link.Button.SetButtonState(link.Path.IsPathActive);
            link.Button.OnButtonTaped = OnTrackButtonPressed;
        }
    }

    /// <summary>Shows or hides the buttons; the paths stay as they are.</summary>
    public void SetVisible(bool visible)
    {
        foreach (var link in Links) link.Button.SceneObject.SetActive(visible);
    }

    public virtual void OnTrackButtonPressed(TrackHandlerButton button)
    {
        if (Links.Find(link => link.Button == button)?.Path is not { } path) return;
        path.IsPathActive = !path.IsPathActive;
        button.SetButtonState(path.IsPathActive);
    }
}
