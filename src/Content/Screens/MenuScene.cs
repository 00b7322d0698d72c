using Orvel.Content.Templates;
using Orvel.Content.Worlds;
using Orvel.Platforms;

namespace Orvel.Content.Screens;

/// <summary>The first menu: the stadium at night behind a few round buttons. Play leads close to the race; the rest is still locked.</summary>
internal static class MenuScene
{
    public const string Music = "OVX_Music_MainMenu_LOOP";

    private static readonly string[] s_cheers =
        ["OVX_Race_ReactionCheer_1", "OVX_Race_ReactionCheer_2", "OVX_Race_ReactionCheer_3", "OVX_Race_ReactionCheer_4", "OVX_Race_ReactionCheer_5"];

    private const float ButtonRow = -262f;

    public static void Build()
    {
        Resources.Load<SceneObject>(NightStadium.Path)!.Clone().Add<GameScene>();
        var view = Screens.Add<StagedView>("StartMenu");
        view.Music = Music;
        var entrances = view.Entrances!;
        entrances.ComingSound = Widgets.Sound("OVX_MM_UIDown");
        var title = Screens.Place("Title", 0f, 262f, view.Transform);
        Logo.Add("Name", 150f, title);
        entrances.Add(title, 0.35f, new Vector3(0f, 300f, 0f));
        AddPlay(view);
        AddLocked("Build", ButtonColour.Purple, -250f, view, 0.65f);
        AddLocked("Players", ButtonColour.Purple, 250f, view, 0.75f);
        var settings = Widgets.AddRoundButton("Settings", "Settings", ButtonColour.Sky, view.Transform);
        settings.ActionKey = "GO_TO_SOUND_SETTINGS";
        Screens.Put(settings, 594f, 296f);
        entrances.Add(settings, 0.85f);
    }

    /// <summary>Over the menu: only the race, and a way back.</summary>
    public static void BuildShow()
    {
        var view = Screens.Add<StagedView>("StadiumShow");
        view.Music = "OVX_Music_Race1";
        Screens.AddWayBack("Back", ButtonColour.Sky, -594f, 296f, view.Transform, view.Entrances);
        view.Entrances!.ComingSound = Widgets.Sound("OVX_Race_StadiumCheer");
        var sound = view.SceneObject.Add<ShowSound>();
        (sound.Engine, sound.Boost) = (Widgets.Sound("OVX_Race_Engine"), Widgets.Sound("OVX_Race_Boost"));
        sound.Cheers = Array.ConvertAll(s_cheers, Widgets.Sound);
    }

    private static void AddPlay(StagedView view)
    {
        var place = Screens.Place("Play place", 0f, ButtonRow + 14f, view.Transform);
        var beckoning = new SceneObject("Beckoning", place).Add<Beckoning>();
        Widgets.AddBigButton("Play", "Play", beckoning.Transform).ActionKey = "GO_TO_STADIUM_SHOW";
        view.Entrances!.Add(place, 0.5f);
    }

    private static void AddLocked(string name, ButtonColour colour, float x, StagedView view, float delay)
    {
        var place = Screens.Place($"{name} place", x, ButtonRow, view.Transform);
        var button = Widgets.AddRoundButton(name, name, colour, place);
        button.ButtonFireSFX = Widgets.Sound("ButtonError");
        var padlock = Widgets.AddSprite("Lock", "Padlock", button.Transform);
        padlock.Transform.LocalPosition = new Vector3(42f, -40f, -3f);
        button.SceneObject.Add<Refusal>().Lock = padlock.Transform;
        view.Entrances!.Add(place, delay);
    }
}
