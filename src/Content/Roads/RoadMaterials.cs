namespace Orvel.Content;

/// <summary>The two materials of all roads, in the order of <see cref="RoadProfile"/>; shared, so that equal roads are drawn together.</summary>
public static class RoadMaterials
{
    private static readonly PerEngine<Material[]> s_all = new(Make);

    public static Material[] All => s_all.Value;

    private static Material[] Make()
    {
        var lit = Shader.Find("Engine/Lit")!;
        var body = new Material(lit) { Name = "Road" };
        body.SetFloat("_Shine", 0.35f);
        body.SetFloat("_Gloss", 24f);
        var glow = new Material(lit) { Name = "RoadGlow" };
        glow.SetFloat("_Glow", 0.75f);
        return [body, glow];
    }
}
