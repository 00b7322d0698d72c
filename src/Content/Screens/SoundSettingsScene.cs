using Orvel.Content.Templates;
using Orvel.UI.Components;

namespace Orvel.Content.Screens;

/// <summary>Two switches, each beside a picture of what it turns off.</summary>
internal static class SoundSettingsScene
{
    public static void Build()
    {
        var view = Screens.Add<SoundSettingsView>("SoundSettings");
        var board = Screens.AddBoard(view.Entrances!, 800f, 540f);
        Screens.Put(Widgets.AddLabel("Title", "SETTINGS_TITLE_LABEL", new Vector2(520f, 90f), 74f, board), 0f, 190f);
        view.MusicSwitch = AddRow("Music", "MusicOff", "SETTINGS_MUSIC", 50f, board);
        view.EffectsSwitch = AddRow("Sound", "SoundOff", "SETTINGS_SOUND_EFFECTS", -114f, board);
        Screens.AddWayBack("Close", ButtonColour.Red, 388f, 254f, board);
    }

    private static UIToggleButton AddRow(string icon, string iconOff, string key, float y, Transform board)
    {
        Screens.Put(Widgets.AddPlate($"{icon} row", "Row", new Vector2(690f, 148f), board), 0f, y);
        var picture = Widgets.AddSprite($"{icon} picture", icon, board);
        Screens.Put(picture, -268f, y);
        var label = Widgets.AddLabel($"{icon} word", key, new Vector2(324f, 70f), 46f, board);
        label.Get<TextMesh>()!.Anchor = TextAnchor.MiddleLeft;
        Screens.Put(label, -200f, y);
        var toggle = Widgets.AddSwitch($"{icon} switch", true, board);
        (toggle.IconSprite, toggle.ButtonOnIconSpriteName, toggle.ButtonOffIconSpriteName) = (picture, icon, iconOff);
        Screens.Put(toggle, 228f, y);
        return toggle;
    }
}
