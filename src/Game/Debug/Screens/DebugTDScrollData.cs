namespace Orvel.Racing.Debug;

/// <summary>A list of numbered items for trying a carousel; those that no slot shows wait on its own object.</summary>
public sealed partial class DebugTDScrollData : TDScrollData
{
    [Copied] public DebugTDScrollItem m_ScrollItemAsset = null!;
    [Copied] public int m_DebugDataCount = 30;

    internal static void PutUnder(Transform parent, TDScrollItem item)
    {
        item.Transform.SetParent(parent);
        item.Transform.SetIdentity();
    }

    protected override void PopulateScrollItemsList()
    {
        for (var i = 0; i < m_DebugDataCount; i++)
        {
            var item = m_ScrollItemAsset.Clone();
            item.Initialize($"{i}", i);
            PutUnder(Transform, item);
            ScrollItems.Add(item);
        }
    }
}
