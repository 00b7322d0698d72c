namespace Orvel.Racing.Menu;

/// <summary>Decides how much of a scene a machine has to draw.</summary>
public sealed partial class ShowQuality : Behaviour
{
    /// <summary>
    /// From 0, without people and cones of light, to 3 with everything. Shadows of the floodlight come at 2 and bloom at 3; below 0 the level follows
    /// from what pictures may cost.
    /// </summary>
    [Copied]
    public int Level
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled) Apply();
        }
    } = -1;

    [Copied] public SunLight? Sun;

    [Copied] public BloomEffect? Bloom;

    /// <summary>Shown from level 1 on.</summary>
    [Copied] public List<SceneObject> Details = [];

    /// <summary>How dark shadows are where there are any, 0 to 1.</summary>
    [Copied] public float ShadowStrength = 0.7f;

    private const string ShadowsOff = "SHADOWS_OFF";
    private const int Most = 3;
    private const int Modest = 1;

    protected override void OnEnable() => Apply();

    protected override void OnDisable() => Graphics.Globals.SetKeyword(ShadowsOff, false);

    private void Apply()
    {
        var level = Level >= 0 ? Level : Graphics.Quality.Shadows == ShadowQuality.Soft ? Most : Modest;
        if (Sun.Exists()) Sun.ShadowStrength = level > 1 ? ShadowStrength : 0f;
        Graphics.Globals.SetKeyword(ShadowsOff, level < 2);
        if (Bloom.Exists()) Bloom.Enabled = level > 2;
        foreach (var detail in Details) detail.SetActive(level > 0);
    }
}
