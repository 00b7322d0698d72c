using Orvel.Content.Templates;
using Orvel.Racing.Menu;
using Orvel.UI.Components;

namespace Orvel.Content.Screens;

/// <summary>Two switches, each beside a picture of what it turns off.</summary>
internal static class SoundSettingsScene
{
    public static void Build()
    {
        var view = Screens.Add<SoundSettingsView>("SoundSettings");
        var panel = Screens.Place("Settings panel", 0f, 0f, view.Transform);
        Widgets.AddPlate("Board", "Panel", new Vector2(760f, 520f), panel);
        Screens.Put(Widgets.AddLabel("Title", "SETTINGS_TITLE_LABEL", new Vector2(540f, 80f), 66f, panel), 0f, 188f);
        view.MusicSwitch = AddRow("Music", "SETTINGS_MUSIC", 52f, panel);
        view.EffectsSwitch = AddRow("Sound", "SETTINGS_SOUND_EFFECTS", -108f, panel);
        var close = Widgets.AddRoundButton("Close", "Close", ButtonColour.Red, panel);
        close.ActionKey = "CLOSE";
        Screens.Put(close, 368f, 248f);
        view.Entrances!.Add(panel, 0f);
    }

    private static UIToggleButton AddRow(string icon, string key, float y, Transform panel)
    {
        Screens.Put(Widgets.AddSprite($"{icon} icon", icon, panel), -286f, y);
        Screens.Put(Widgets.AddLabel($"{icon} word", key, new Vector2(290f, 70f), 44f, panel), -82f, y);
        var toggle = Widgets.AddSwitch($"{icon} switch", true, panel);
        Screens.Put(toggle, 216f, y);
        return toggle;
    }
}
