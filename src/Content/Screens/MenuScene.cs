using Orvel.Content.Templates;
using Orvel.Content.Worlds;
using Orvel.Platforms;
using Orvel.UI.Components;

namespace Orvel.Content.Screens;

/// <summary>The first menu: the stadium at night behind a few round buttons. They lead to the builder and to a race.</summary>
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
        var menu = view.SceneObject.Add<ShortcutMenu>();
        menu.PlayButton = AddPlay(view);
        menu.BuildButton = AddRound("Build", "Build", ButtonColour.Orange, new Vector2(-250f, ButtonRow), view, 0.65f);
        menu.PlayersButton = AddRound("Players", "Players", ButtonColour.Purple, new Vector2(250f, ButtonRow), view, 0.75f);
        AddRound("Watch", "Screen", ButtonColour.Sky, new Vector2(-594f, 296f), view, 0.85f).ActionKey = "GO_TO_STADIUM_SHOW";
        AddRound("Settings", "Settings", ButtonColour.Sky, new Vector2(594f, 296f), view, 0.85f).ActionKey = "GO_TO_SOUND_SETTINGS";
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

    private static UIButton AddPlay(StagedView view)
    {
        var place = Screens.Place("Play place", 0f, ButtonRow + 14f, view.Transform);
        view.Entrances!.Add(place, 0.5f);
        return Widgets.AddBigButton("Play", "Play", new SceneObject("Beckoning", place).Add<Beckoning>().Transform);
    }

    private static UIButton AddRound(string name, string icon, ButtonColour colour, Vector2 place, StagedView view, float delay)
    {
        var button = Widgets.AddRoundButton(name, icon, colour, view.Transform);
        Screens.Put(button, place.X, place.Y);
        view.Entrances!.Add(button, delay);
        return button;
    }
}
