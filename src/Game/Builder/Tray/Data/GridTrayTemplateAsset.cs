namespace Orvel.Racing.Builder;

public enum eTrayTemplateID
{
    DEFAULT = 0,
    TWO_BY_THREE = 1,
    SINGLE = 2,
}

/// <summary>The patterns in which trays group their items.</summary>
public sealed partial class GridTrayTemplateAsset : DataAsset
{
    [Copied] public List<TrayTemplateEntry> m_TrayTemplateEntries = [];

    public TetrisTrayTemplate? GetTemplate(eTrayTemplateID templateID) =>
        m_TrayTemplateEntries.Find(entry => entry.m_TemplateID == templateID)?.m_TrayTemplate;
}

[Record]
public sealed partial class TrayTemplateEntry
{
    public eTrayTemplateID m_TemplateID;
    public TetrisTrayTemplate m_TrayTemplate = new();
}
