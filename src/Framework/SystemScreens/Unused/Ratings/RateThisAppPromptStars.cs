using Orvel.SystemUi;

namespace Orvel.Ratings;

/// <summary>Stars in the style's colour; hidden until somebody shows them.</summary>
public sealed partial class RateThisAppPromptStars : Component, IOTKStylable<OTKStyleResource>
{
    [Copied] public List<OTKImage?> _images = [];

    public OTKStyleResource? Style
    {
        set
        {
            if (!value.Exists()) return;
            foreach (var image in _images) image.IfExists()?.CrossFadeColor(value.PrimaryColor, 0f);
        }
    }

    protected override void OnCreate() => SceneObject.SetActive(false);
}
