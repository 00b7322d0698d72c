namespace Orvel.SystemUi;

/// <summary>The colours that a grey picture is shown in: for its middle grey, its white and its black.</summary>
public record struct GrayscaleColorBlock(Color32 BaseColor, Color32 HighlightColor, Color32 OutlineColor)
{
    public static readonly GrayscaleColorBlock DefaultColorBlock = new(Color.White, Color.White, Color.White);
}
