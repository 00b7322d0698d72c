using System.Collections;
using System.Linq;
using Orvel.Extensions;

namespace Orvel.OrvelNetwork.Configurations;

/// <summary>A picture or a film on the content network, and how often it is chosen among its like.</summary>
public sealed class CreativeInfo
{
    public string? URI { get; set; }

    public float Weight { get; init; }
}

/// <summary>Options of which one is drawn by weight.</summary>
public sealed class ConfigURIs(IReadOnlyList<CreativeInfo> creatives)
{
    public IReadOnlyList<CreativeInfo> Creatives { get; } = creatives;

    /// <summary>Null until the first draw.</summary>
    public string? WeightSelectedURI { get; private set; }

    public static ConfigURIs FromArrayList(ArrayList items) =>
        new([.. items.OfType<Hashtable>()
            .Select(static item => new CreativeInfo { URI = item.GetValue<string>("URI"), Weight = item.GetValue("Weight", 100) })]);

    /// <summary>Keeps the last choice when nothing has weight.</summary>
    public void CalculateWeightedCreative() => WeightSelectedURI = GetRandomWeightedIndex()?.URI ?? WeightSelectedURI;

    // The button draws while a race is paused, so not from the game's own generator.
    public CreativeInfo? GetRandomWeightedIndex()
    {
        var left = Randoms.Effects.Range(0f, 1f) * Creatives.Sum(static creative => creative.Weight);
        return Creatives.FirstOrDefault(creative => creative.Weight > 0f && (left -= creative.Weight) <= 0f);
    }
}
