namespace Orvel.Racing.Menu;

/// <summary>Decides how much of a scene a machine has to draw.</summary>
public sealed partial class ShowQuality : Behaviour
{
    /// <summary>From 0, with no bloom, no shadow and no fine details, to 3 with everything.</summary>
    [Copied]
    public int Level
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled) Apply();
        }
    } = 2;

    [Copied] public SunLight? Sun;

    [Copied] public BloomEffect? Bloom;

    /// <summary>Shown from level 1 on.</summary>
    [Copied] public List<SceneObject> Details = [];

    /// <summary>Shown from level 2 on.</summary>
    [Copied] public List<SceneObject> FineDetails = [];

    /// <summary>How dark shadows are where there are any, 0 to 1.</summary>
    [Copied] public float ShadowStrength = 0.7f;

    protected override void OnEnable() => Apply();

    private void Apply()
    {
        if (Sun.Exists()) Sun.ShadowStrength = Level > 0 ? ShadowStrength : 0f;
        if (Bloom.Exists()) Bloom.Enabled = Level > 2;
        foreach (var detail in Details) detail.SetActive(Level > 0);
        foreach (var detail in FineDetails) detail.SetActive(Level > 1);
    }
}
