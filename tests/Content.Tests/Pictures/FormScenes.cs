using Orvel.Content.Forms;
using Orvel.Content.Templates;
using Orvel.Engine.UI;
using Orvel.SystemUi;

namespace Orvel.Content.Tests.Pictures;

/// <summary>The grown-ups' widgets, and dialogs with short, long and Japanese words.</summary>
internal static class FormScenes
{
    public static readonly (string Name, Action Build)[] All =
    [
        ("form-widgets", BuildWidgets),
        ("form-dialog-short", () => BuildDialog("Going already?", "Do you want to stop playing?", "OK", "No")),
        ("form-dialog-long", () => BuildDialog(
            "Möchtest du wirklich ganz von vorn anfangen?",
            "Alle Rennstrecken, die ihr gebaut habt, und sämtliche Belohnungen, die ihr gewonnen habt, werden von diesem Computer gelöscht. Das " +
            "lässt sich nicht rückgängig machen. " +
            "Die Einstellungen für Musik, Geräusche und Sprache bleiben erhalten, ebenso die Bildqualität.",
            "Zurücksetzen", "Lieber doch nicht", "Später")),
        ("form-dialog-japanese", () => BuildDialog("もう おわりにする？", "つくった コースと もらった プレゼントが ぜんぶ きえます。ほんとうに さいしょから やりなおしますか？", "はい", "いいえ")),
        ("form-dialog-scrolling",
            () => BuildDialog(
                "Credits", "", "OK", "",
                document: string.Join(
                    '\n', System.Linq.Enumerable.Repeat(
                        "<b>Zoomvale</b> keeps tracks and rewards on this computer, and sends nothing to anybody.\n", 6)))),
    ];

    private static void BuildDialog(string title, string message, string yes, string no, string? further = null, string? document = null)
    {
        var dialog = new DialogBuilder
        {
            TitleText = title,
            MessageText = message,
            ScrollMessageText = document,
            ConfirmButtonText = yes,
            CancelButtonText = no,
        };
        dialog.AddButton(further, () => { });
        Open("Prompt", dialog.CreateFlowParameters());
    }

    private static void BuildWidgets()
    {
        Scenes.Register("Form", AddWidgets);
        Open("Form", null);
        SceneObject.FindFirst<OTKExpandableSection>()!._toggle!.IsOn = true;
        SceneObject.FindFirst<OTKDropdown>()!.Show();
        Settle();
    }

    private static void Open(string scene, Dictionary<string, object?>? parameters)
    {
        ZoomvaleContent.Register(GameEngine.Current);
        Scenes.Load(scene);
        Settle();
        var view = SceneObject.FindFirst<OTKView>()!;
        view.OnViewLoaded(parameters);
        view.OpenView(parameters);
        Settle();
    }

    private static void Settle() => new HeadlessHost(GameEngine.Current).RunSeconds(0.5f);

    private static void AddWidgets()
    {
        var canvas = Form.AddView<OTKView>("Form")._canvas!;
        Form.AddImage("Sheet", "Sheet", canvas).At(-290f, -60f, 700f, 760f);
        var rows = Form.AddList("List", 12f, canvas, 50f).At(-290f, -40f, 650f, 670f).Content!;
        Word(FormControls.AddSwitch("On", "", rows), "Music").IsOn = true;
        Word(FormControls.AddSwitch("Off", "", rows), "Voices");
        Word(FormControls.AddSection<OTKExpandableSection>("Section", "", rows, out var content), "Language");
        var grid = Form.Add<GridLayoutGroup>("Grid", content);
        grid.CellSize = new Vector2(184f, 84f);
        grid.Spacing = new Vector2(12f);
        foreach (var name in (string[])["English", "Français", "Español", "Deutsch", "日本語"])
            Word(FormControls.AddToggleButton(name, "", grid), name).IsOn = name == "English";
        Word(FormControls.AddRowButton("Locked", "", rows, TextAnchor.MiddleLeft), "Not now").Interactable = false;
        Word(FormControls.AddRowButton("Cut", "", rows, TextAnchor.MiddleLeft), "Cut off by the window");
        FormControls.AddRoundButton("Close", "Close", ButtonColour.Red, canvas).At(580f, 300f, 112f, 112f);
        FormControls.AddSlider("Slider", canvas).At(330f, 300f, 340f, 72f).Value = 0.4f;
        var years = FormControls.AddDropdown("Years", canvas).At(400f, 190f, 400f, 92f);
        years.Options = ["2020", "2019", "2018", "2017", "2016", "2015"];
        years.Value = 1;
        var curved = Form.Add<OTKCurvedText>("Curved", canvas).At(330f, -260f, 0f, 50f);
        curved.Text = "Round and round";
        curved.radius = 1.2f;
        curved.wrapAngle = 150f;
        curved.FontData.Alignment = TextAnchor.MiddleCenter;
        Form.Add<OTKGrayscaleImage>("Grey", canvas).At(570f, -290f, 124f, 124f).Sprite = Form.Picture("OffRound");
    }

    private static T Word<T>(T control, string word) where T : Component
    {
        control.GetInChildren<Label>(true)!.Text = word;
        return control;
    }
}
