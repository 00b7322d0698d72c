using Orvel.Content.Templates;
using Orvel.Racing.Core;
using Orvel.UI.Components;

namespace Orvel.Content.Screens;

/// <summary>The message box for every question.</summary>
internal static class PromptScene
{
    private const float ButtonHeight = -118f;

    public static void Build()
    {
        var view = new SceneObject("Prompt") { Layer = Layers.Find("UI") }.Add<PromptView>();
        view.Entrances = view.SceneObject.Add<Entrances>();
        var panel = Screens.Place("Prompt panel", 0f, 0f, view.Transform);
        Widgets.AddPlate("Board", "Panel", new Vector2(800f, 500f), panel);
        view.Title = AddMessage("Title", 600f, 80f, 64f, 172f, panel);
        view.Message = AddMessage("Message", 660f, 130f, 44f, 62f, panel);
        view.SingleMessage = AddMessage("Single message", 660f, 190f, 54f, 108f, panel);
        (view.Cancel, view.NoButton) = AddAnswer("No", "Close", ButtonColour.Red, -150f, panel);
        (view.Confirm, view.YesButton) = AddAnswer("Yes", "Done", ButtonColour.Lime, 150f, panel);
        view.Entrances.Add(panel, 0f);
    }

    private static TextMesh AddMessage(string name, float width, float height, float size, float y, Transform panel)
    {
        var text = Widgets.AddMessage(name, new Vector2(width, height), size, panel);
        Screens.Put(text, 0f, y);
        return text;
    }

    private static (UIButton Button, TextMesh Word) AddAnswer(string name, string icon, ButtonColour colour, float x, Transform panel)
    {
        var button = Widgets.AddRoundButton(name, icon, colour, panel);
        Screens.Put(button, x, ButtonHeight + 30f);
        var word = Widgets.AddMessage($"{name} word", new Vector2(230f, 50f), 40f, button.Transform);
        Screens.Put(word, 0f, -92f);
        return (button, word);
    }
}
