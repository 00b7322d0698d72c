namespace Orvel.Racing.Menu;

/// <summary>Sets the evening's light while its scene is there: what comes from everywhere, and a cool highlight from behind.</summary>
public sealed partial class ShowAmbience : Behaviour
{
    [Copied] public Color FromAbove = Color.FromHex("#7A86EA");

    [Copied] public Color FromSides = Color.FromHex("#6E66C4");

    [Copied] public Color FromBelow = Color.FromHex("#4A3C9A");

    protected override void OnEnable()
    {
        var ambience = Graphics.Ambience;
        (ambience.SkyColor, ambience.EquatorColor, ambience.GroundColor) = (FromAbove, FromSides, FromBelow);
        Graphics.Globals.SetVector("_SpecularLight2", new Vector4(0.3f, -0.5f, -0.8f, 0f));
        Graphics.Globals.SetColor("_SpecularLight2Color", Color.FromHex("#6FD0FF"));
        Graphics.Globals.SetFloat("_SpecularLight2Intensity", 0.9f);
    }
}
