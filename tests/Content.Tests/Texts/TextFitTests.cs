using System.Linq;
using System.Text.RegularExpressions;
using Orvel.AgeGates;
using Orvel.Content.Tests.GrownUps;
using Orvel.Core;
using Orvel.Engine.UI;
using Orvel.Flow;
using Orvel.Framework.Tests.App.Localization;
using Orvel.Localization;
using Orvel.SystemUi;
using Orvel.UI.Components.Text;

namespace Orvel.Content.Tests.Texts;

/// <summary>Letters shrink to fit their box. In no language may they leave it, or get too small to read.</summary>
public sealed class TextFitTests : GrownUpTest
{
    private const float Slack = 1f, SmallestLetters = 20f, SmallestShare = 0.5f;

    /// <summary>Boxes that code fills, by the end of their path, and the keys of all that it may put there.</summary>
    private static readonly (string Box, string Keys)[] s_filled =
    [
        ("LoadingScreen/Words/Text", "LOADING"),
        ("MissingRoad/Words", "MM_STARTLINE_"),
        ("NewTabPopup/.*/Header", "FTUX_TAB_"),
        ("On the board/Message", "SAVE_TRACK_|BM_|SAVING_REFUSED_"),
        ("Reel1/Rows/Row0", "TRACK_NAME_REEL_1_"),
        ("Reel2/Rows/Row0", "TRACK_NAME_REEL_2_"),
        ("Reel3/Rows/Row0", "TRACK_NAME_REEL_3_"),
        ("Name/Letters|Ready/Car name|Names/Car", "CAR_NAME_"),
        ("Names/Pack", "PACK_NAME_"),
        ("(Selection|CarPopup)/.*/Tooltip/Title", "ITEM_NAME_(LOCKED_)?MOD"),
        ("(Selection|CarPopup)/.*/Tooltip/Text", "ITEM_DESC_(LOCKED_)?MOD"),
        ("ItemPopup/.*/Tooltip/Title|ItemName/Rich", "ITEM_NAME_"),
        ("ItemPopup/.*/Tooltip/Text", "ITEM_DESC_"),
        ("Banner/.*/(Small|Large)Text/Rich", "RACE_PAYOFF_"),
        ("Banner/SmallText/Line", "CAR_PROGRESSION_COMPLETED"),
    ];

    private readonly SortedSet<string> _faults = [];

    public TextFitTests() => GoTo("MAIN_MENU");

    private static ILocalizationService Texts => CoreServices.Get<ILocalizationService>()!;

    [Fact]
    public void The_childrens_words_fit_in_every_scene_and_template()
    {
        var boxes = new List<(string Path, BoundedText Box)>();
        var shelf = new SceneObject("Boxes").Transform;
        foreach (var path in Resources.Paths)
            if (Resources.Load<SceneObject>(path) is { } template) Collect(template);
        foreach (var name in Scenes.Names.Skip(1).ToArray())
        {
            var load = Scenes.Load(name, true)!;
            Frames(2);
            foreach (var root in load.Scene.Roots) Collect(root);
            Scenes.Unload(load.Scene);
            Frames(1);
        }

        Assert.All(s_filled, filled => Assert.Contains(boxes, box => Regex.IsMatch(box.Path, $"({filled.Box})$")));
        var keys = ShippedTextTests.Read("en").Keys;
        foreach (var language in ShippedTextTests.Spoken)
        {
            Texts.Speak(language);
            foreach (var (path, box) in boxes)
            {
                if (box is LocalizedText label) Look(path, box, label.LocalizedKey);
                foreach (var filled in s_filled.Where(filled => Regex.IsMatch(path, $"({filled.Box})$")))
                    foreach (var key in keys.Where(key => Regex.IsMatch(key, $"^({filled.Keys})"))) Look(path, box, key);
            }
        }

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));

        void Collect(SceneObject tree)
        {
            foreach (var box in tree.GetAllInChildren<BoundedText>(true))
                if (PathOf(box.Transform) is var path && !boxes.Exists(known => known.Path == path)) boxes.Add((path, CopyOf(box, shelf)));
        }
    }

    [Fact]
    public void The_grown_ups_words_fit_in_settings_gates_and_dialogs()
    {
        foreach (var language in ShippedTextTests.Spoken)
        {
            Texts.Speak(language);
            GoTo("SETTINGS", "GO_TO_SETTINGS");
            LookAndLeave();
            foreach (var type in Enum.GetValues<AgeGateChallengeType>())
            {
                new AgeGateBuilder
                {
                    ChallengeType = type,
                    ChallengeParameters = { ["AgeRange"] = 30, ["MinimumAge"] = 18, ["APP_NAME"] = "Sunny Paint" },
                }.ShowAgeGate();
                GoTo("AGE_GATE");
                LookAndLeave();
            }

            var message = ShippedTextTests.Read(language)
                .Where(text => Regex.IsMatch(text.Key, "^ERROR_|_MSG|_MESSAGE$") && !text.Value.Contains('<')).MaxBy(text => text.Value.Length);
            new DialogBuilder
            {
                TitleText = Texts.GetText("ERROR_STORAGE_01"),
                MessageText = message.Value,
                ConfirmButtonText = Texts.GetText("RATE_THIS_APP_YES"),
            }.ShowDialog();
            GoTo("DIALOG_PROMPT");
            LookAndLeave();
        }

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    private static string PathOf(Transform place) => place.Parent is { } parent ? $"{PathOf(parent)}/{place.Name}" : place.Name;

    private static BoundedText CopyOf(BoundedText box, Transform shelf)
    {
        var copy = box.SceneObject.Clone(shelf);
        if (box.DefaultCharacterSize > 0f) copy.Get<TextMesh>()!.CharacterSize = box.DefaultCharacterSize;
        return copy.Get<BoundedText>()!;
    }

    private void Look(string path, BoundedText box, string key)
    {
        box.UpdateText(Texts.GetText(key) ?? "");
        var letters = box.Get<TextMesh>()!;
        var room = box.Get<BoxCollider>()!.Size;
        var isTooLarge = letters.Size.X > room.X + Slack || (letters.Text.Contains('\n') && letters.Size.Y > room.Y + Slack);
        Judge(path, letters.Text, isTooLarge, letters.CharacterSize, box.DefaultCharacterSize);
    }

    private void LookAndLeave()
    {
        foreach (var label in Top.SceneObject.GetAllInChildren<Label>().Where(label => label.Text.Length > 0))
        {
            var over = label.TextSize - label.RectTransform.Rect.Size;
            Judge(PathOf(label.Transform), label.Text, over.X > Slack || over.Y > Slack, label.ShownFontSize, label.FontData.FullSize);
        }

        FlowManager.Instance.TriggerAction("CLOSE");
        GoTo("MAIN_MENU");
    }

    private void Judge(string path, string text, bool isTooLarge, float size, float fullSize)
    {
        if (isTooLarge || size < MathF.Min(fullSize, MathF.Max(SmallestLetters, SmallestShare * fullSize)))
            _faults.Add(
                $"{Texts.Locale!.ID}, {path}: \"{text.Replace('\n', '|')}\" {(isTooLarge ? "leaves its box" : "is too small")} at {size:0} of " +
                $"{fullSize:0}");
    }
}
