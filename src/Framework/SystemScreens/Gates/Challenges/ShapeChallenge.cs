using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>Asks for a shape of a colour, in words.</summary>
public class ShapeChallenge : PictureChallenge, IAnswerableChallenge
{
    public const string ChallengeName = "Shape";

    public ShapeChallenge(AgeGateViewUi? ui, Dictionary<string, object?>? parameters) : base(ui)
    {
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.GateType, ChallengeName);
        TakeLayer(parameters);
    }

    public enum Shapes
    {
        Triangle = 0,
        Square = 1,
        Circle = 2,
        Heart = 3,
    }

    public enum Colours
    {
        Black = 0,
        Grey = 1,
        White = 2,
    }

    public static string GetPath(Shapes shape) => $"Sprites/{shape}";

    public static Colours GenerateRandomColour() => Draw(Enum.GetValues<Colours>());

    public static Shapes GenerateRandomShape() => Draw(Enum.GetValues<Shapes>());

    public override void Reset()
    {
        if (Buttons.Count == 0) return;
        List<Shapes> shapes = [.. Enum.GetValues<Shapes>()];
        List<Colours> colours = [Colours.White, Colours.Grey, Colours.Black];
        var right = Draw(Buttons);
        var colour = GenerateRandomColour();
        var shape = GenerateRandomShape();
        foreach (var button in Buttons)
        {
            if (button == right) SetLocalizedShapeQuestion(Answer = $"{colour}{shape}");
            Dress(button, colour, shape);
            shapes.Remove(shape);
            colours.Remove(colour);
            if (shapes.Count > 0)
            {
                colour = colours.Count > 0 ? Draw(colours) : GenerateRandomColour();
                shape = Draw(shapes);
            }
        }
    }

    protected virtual void SetLocalizedShapeQuestion(string answer) => Title = AgeGateUtilities.GetLocalizedText($"AGEGATE_SHAPE_{answer}");

    protected override void SetCommonUIActive(bool isActive)
    {
        base.SetCommonUIActive(isActive);
        UI?._keypadShapes.SetShown(isActive);
    }

    private static void Dress(OTKButton button, Colours colour, Shapes shape)
    {
        button.Text?.SetValue($"{colour}{shape}");
        ShowTexture(button.TargetGraphic as OTKImage, GetPath(shape));
        button.TargetGraphic?.Color = colour switch
        {
            Colours.Black => Color.Black,
            Colours.Grey => new Color(0.6f, 0.6f, 0.6f),
            _ => Color.White,
        };
    }
}
