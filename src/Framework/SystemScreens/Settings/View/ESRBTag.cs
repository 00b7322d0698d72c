using Orvel.Configurations;

namespace Orvel.Settings;

/// <summary>Shows the rating board's tag while the configuration wants it.</summary>
public sealed partial class ESRBTag : Behaviour
{
    [Copied] public SceneObject? _tag;

    public void UpdateTag() => _tag.IfExists()?.SetActive(SettingsInitializer.Configuration is { ShowESRB: true });

    protected override void OnCreate()
    {
        SettingsInitializer.Configuration?.Updated += OnUpdated;
        UpdateTag();
    }

    protected override void OnDestroy() => SettingsInitializer.Configuration?.Updated -= OnUpdated;

    private void OnUpdated(DynamicConfiguration configuration) => UpdateTag();
}
