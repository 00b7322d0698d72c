namespace Orvel.Racing.Menu;

/// <summary>Sets the evening's light while its scene is there: the sky, what comes from everywhere, and a cool highlight from behind.</summary>
public sealed partial class ShowAmbience : Behaviour
{
    [Copied] public Color SkyUp = Color.FromHex("#0D1033");

    [Copied] public Color SkyMiddle = Color.FromHex("#4A2E9C");

    [Copied] public Color FromAbove = Color.FromHex("#6C78D8");

    [Copied] public Color FromSides = Color.FromHex("#5450AE");

    [Copied] public Color FromBelow = Color.FromHex("#3A2F86");

    private Material? _sky;

    protected override void OnEnable()
    {
        _sky ??= new Material(Shader.Find("Engine/Sky")!) { Name = "Evening sky" };
        _sky.SetColor("_Up", SkyUp);
        _sky.SetColor("_Middle", SkyMiddle);
        _sky.SetColor("_Down", SkyUp);
        var ambience = Pictures.Ambience;
        (ambience.Sky, ambience.SkyColor, ambience.EquatorColor, ambience.GroundColor) = (_sky, FromAbove, FromSides, FromBelow);
        Pictures.Globals.SetVector("_SpecularLight2", new Vector4(0.3f, -0.5f, -0.8f, 0f));
        Pictures.Globals.SetColor("_SpecularLight2Color", Color.FromHex("#6FD0FF"));
        Pictures.Globals.SetFloat("_SpecularLight2Intensity", 0.9f);
    }
}
