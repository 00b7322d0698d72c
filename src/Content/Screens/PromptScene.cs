using Orvel.Content.Templates;
using Orvel.UI.Components;

namespace Orvel.Content.Screens;

/// <summary>The message box for every question.</summary>
internal static class PromptScene
{
    private const float ButtonHeight = -96f;

    public static void Build()
    {
        var view = new SceneObject("Prompt") { Layer = Layers.Find("UI") }.Add<PromptView>();
        view.Entrances = view.SceneObject.Add<Entrances>();
        var board = Screens.AddBoard(view.Entrances, 820f, 520f);
        view.Title = AddMessage("Title", 620f, 80f, 64f, 186f, board);
        view.Message = AddMessage("Message", 680f, 120f, 44f, 84f, board);
        view.SingleMessage = AddMessage("Single message", 680f, 180f, 58f, 128f, board);
        (view.Cancel, view.NoButton) = AddAnswer("No", "Close", ButtonColour.Red, -150f, board);
        (view.Confirm, view.YesButton) = AddAnswer("Yes", "Done", ButtonColour.Lime, 150f, board);
    }

    private static TextMesh AddMessage(string name, float width, float height, float size, float y, Transform board)
    {
        var text = Widgets.AddMessage(name, new Vector2(width, height), size, board);
        Screens.Put(text, 0f, y);
        return text;
    }

    // Each stands on a place of its own, which breathes when the answer is the advised one.
    private static (UIButton Button, TextMesh Word) AddAnswer(string name, string icon, ButtonColour colour, float x, Transform board)
    {
        var place = Screens.Place($"{name} place", x, ButtonHeight, board);
        var beckoning = place.SceneObject.Add<Beckoning>();
        (beckoning.Breath, beckoning.Patience, beckoning.Height) = (0.06f, 3f, 26f);
        var button = Widgets.AddRoundButton(name, icon, colour, place);
        var word = Widgets.AddMessage($"{name} word", new Vector2(230f, 50f), 40f, board);
        Screens.Put(word, x, ButtonHeight - 94f);
        return (button, word);
    }
}
