namespace Orvel.Racing.Debug;

/// <summary>An item of a carousel that shows its id.</summary>
public sealed partial class DebugTDScrollItem : TDScrollItem
{
    [Copied] public TextMesh m_TextMesh = null!;

    public override void Initialize(string id, int itemIndex)
    {
        base.Initialize(id, itemIndex);
        m_TextMesh.Text = id;
    }
}
