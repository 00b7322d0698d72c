using System.Linq;
using Orvel.Configurations;
using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Payoff;

/// <summary>The catalogue of packs, by which the collection orders its shelves. Every pack is the player's, whatever its flags say.</summary>
public sealed class PackDefinition : Singleton<PackDefinition>
{
    public PackDefinitionConfiguration Configuration { get; private set; } = null!;

    public List<Pack> Packs => [.. Configuration.Packs.Values];

    public Pack? GetPack(string packName) => Configuration.Packs.GetValueOrDefault(packName);

    public bool Contains(string packName) => GetPack(packName) is not null;

    public bool ContainsItem(string itemName) => Packs.Exists(pack => pack.Contains(itemName));

    /// <summary>A pack that no other lists counts as its own item.</summary>
    public List<Pack> GetPacksForItem(string itemName)
    {
        List<Pack> packs =
            [.. (Configuration.ItemToPackNameMap.GetValueOrDefault(itemName) ?? []).Where(static name => name.Length > 0)
                .Select(GetPack).OfType<Pack>()];
        return packs.Count == 0 && GetPack(itemName) is { } itself ? [itself] : packs;
    }

    public Pack? GetPackForItem(string itemName) => GetPacksForItem(itemName).FirstOrDefault();

    public bool IsPackFree(string packName) => GetPack(packName) is { IsFree: true };

    public List<Pack> GetFreePacks() => Packs.FindAll(static pack => pack.IsFree);

    protected override void Initialize()
    {
        Configuration = DynamicConfiguration.Create<PackDefinitionConfiguration>();
        Configuration.Load();
    }
}
