using Orvel.Flow;

namespace Orvel.Settings;

/// <summary>Shows a section again whenever its view comes to the front.</summary>
public sealed partial class AdvertisementsSectionViewComponent : ViewComponent
{
    [Copied] public SceneObject? _sectionContainer;

    public override void OnFocusGain() => _sectionContainer.IfExists()?.SetActive(true);
}
