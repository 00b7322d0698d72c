namespace Orvel.Debugging;

/// <summary>Where the panel of developers' buttons stands; the panel itself is drawn by who owns the buttons.</summary>
public sealed partial class DisplayDebugButtons : Behaviour
{
    /// <summary>The panel's place as parts of the screen.</summary>
    [Copied] public Vector2 ScreenSpacePosition = new(0.75f, 0f);

    /// <summary>The panel's size as parts of the screen.</summary>
    [Copied] public Vector2 ScreenPercentageSize = new(0.25f, 0.1f);

    /// <summary>The letters' size as a part of the screen.</summary>
    [Copied] public float FontSize = 0.02f;

    /// <summary>On unless the preference "ShowDebug" says otherwise.</summary>
    public static bool DisplayDebugButton => Preferences.GetInt("ShowDebug", 1) == 1;
}

/// <summary>Marks the object that shows the frame rate.</summary>
public sealed class FPSDisplay : Component;
