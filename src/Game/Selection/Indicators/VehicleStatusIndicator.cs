using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Racing.VehicleSelection;

/// <summary>A car's name and ratings.</summary>
public sealed partial class VehicleStatusIndicator : Component
{
    [Copied] public VehicleNameIndicator? m_NameIndicator;

    [Copied] public VehicleStatIndicator?[] m_StatIndicators = [];

    public void SetDefinition(VehicleDefinition definition)
    {
        if (CoreServices.Get<ILocalizationService>() is not { } texts) return;
        ArgumentNullException.ThrowIfNull(definition);
        ArgumentNullException.ThrowIfNull(m_NameIndicator);
        foreach (var stat in m_StatIndicators) stat.IfExists()?.SetStat(definition.GetSkill(stat!.m_Type));
        m_NameIndicator.Value = texts.GetText(LocalizationUtility.GetVehicleKeys(definition.m_ID, out _)) ?? "";
    }

    /// <summary>Shows or hides the ratings; the name stays.</summary>
    public void SetVisible(bool isVisible)
    {
        foreach (var stat in m_StatIndicators) stat.IfExists()?.SceneObject.SetActive(isVisible);
    }
}
