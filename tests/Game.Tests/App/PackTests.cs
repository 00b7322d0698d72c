using Orvel.Game.Tests.Core;

namespace Orvel.Game.Tests.Payoff;

public sealed class PackTests : SessionTest
{
    public PackTests()
    {
        Document("PackDefinition",
            """{"PACKS": {"Zovo": ["a", "", "b", "a", 7, null], "Dizu": "nothing"}, "FREE_PACKS": ["Zovo"], "DISABLED_PACKS": ["Dizu"]}""");
        Document("ActiveItems", """{"ACTIVE": ["a"], "INACTIVE": ["b"]}""");
    }

    private static PackDefinition Packs => PackDefinition.Instance;

    [Fact]
    public void A_pack_lists_its_named_items_in_the_documents_order()
    {
        var zovo = Packs.GetPack("Zovo")!;

        Assert.Equal(["a", "b", "a"], zovo.Items.ConvertAll(item => item.Name));
        Assert.Same(zovo.Items[2], zovo.GetItem("a"));
        Assert.Equal([zovo], Packs.GetFreePacks());
        Assert.True(Packs.GetPack("Dizu") is { IsDisabled: true, Items: [] });
    }

    [Theory]
    [InlineData("a", "Zovo Zovo")]
    [InlineData("7", "Zovo")]
    [InlineData("Dizu", "Dizu")]
    [InlineData("c", "")]
    public void An_item_knows_its_packs_and_a_pack_is_its_own_item(string item, string packs) =>
        Assert.Equal(packs, string.Join(' ', Packs.GetPacksForItem(item).ConvertAll(pack => pack.Name)));

    [Fact]
    public void A_moved_item_belongs_to_its_new_pack()
    {
        Packs.Configuration.MoveItemToPack("b", "Zovo", "Dizu");

        Assert.Equal(
            ("Dizu", true, false), (Packs.GetPackForItem("b")!.Name, Packs.GetPack("Dizu")!.Contains("b"), Packs.GetPack("Zovo")!.Contains("b")));
    }

    [Fact]
    public void No_item_is_inactive_before_the_list_is_read()
    {
        Assert.False(ActiveItemManager.Instance.IsInactive("b"));
        ActiveItemManager.Instance.Initialize();
        Assert.Equal((false, true), (ActiveItemManager.Instance.IsInactive("a"), ActiveItemManager.Instance.IsInactive("b")));
    }

    private static void Document(string key, string text) => Resources.Register($"Configs/{key}", () => new TextAsset(key, text));
}
