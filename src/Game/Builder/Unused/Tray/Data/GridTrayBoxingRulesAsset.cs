namespace Orvel.Racing.Builder;

/// <summary>A reference for authors: the right tray shape for a toy's size, and the exceptions.</summary>
public sealed partial class GridTrayBoxingRulesAsset : DataAsset
{
    [Copied] public List<TrayTypeToBoxingRules> m_TrayBoxingRulesEntries = [];

    [Copied] public List<BoxingRuleOverride> m_BoxingRuleOverrides = [];

    [Copied] public List<BoxingRuleColliderOverride> m_BoxingRuleColliderOverrides = [];

    public List<BoxingRule>? GetBoxingRules(eGridTrayType trayType) =>
        m_TrayBoxingRulesEntries.Find(entry => entry.m_TrayType == trayType)?.m_BoxingRules.m_BoxingRuleList;

    public BoxingRuleOverride? GetBoxingRuleOverride(string itemId) => m_BoxingRuleOverrides.Find(rule => rule.m_ItemId == itemId);

    public BoxingRuleColliderOverride? GetBoxingRuleColliderOverride(string itemId) =>
        m_BoxingRuleColliderOverrides.Find(rule => rule.m_ItemId == itemId);

    [Record]
    public sealed partial class TrayTypeToBoxingRules
    {
        public eGridTrayType m_TrayType;
        public BoxingRules m_BoxingRules = new();
    }

    [Record]
    public sealed partial class BoxingRules
    {
        public List<BoxingRule> m_BoxingRuleList = [];
    }

    [Record]
    public sealed partial class BoxingRule
    {
        public eTetrisStyleShape m_TrayShape;
        public Vector2 m_MinimumRange;
        public Vector2 m_MaximumRange;
    }

    [Record]
    public sealed partial class BoxingRuleOverride
    {
        public string m_ItemId = "";
        public eTetrisStyleShape m_OverrideShape;
    }

    [Record]
    public sealed partial class BoxingRuleColliderOverride
    {
        public string m_ItemId = "";
        public Vector3 m_OverrideCollider;
        public Vector3 m_OverrideRotation;
    }
}
