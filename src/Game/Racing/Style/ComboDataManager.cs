using System.Diagnostics.CodeAnalysis;
using System.Linq;
using static Orvel.Racing.Races.ComboData;

namespace Orvel.Racing.Races;

/// <summary>The table of combo ranks.</summary>
public static class ComboDataManager
{
    public static readonly ComboData N_DATA = new(eComboRank.N, "Not Bad!", 1f, 0, float.MaxValue);
    public static readonly ComboData D_DATA = new(eComboRank.D, "Daring!", 2f, 3, 9f);
    public static readonly ComboData C_DATA = new(eComboRank.C, "Crazy!", 3f, 4, 8f);
    public static readonly ComboData B_DATA = new(eComboRank.B, "Blastin'!", 4f, 5, 7f);
    public static readonly ComboData A_DATA = new(eComboRank.A, "Awesome!", 5f, 5, 6f);
    public static readonly ComboData S_DATA = new(eComboRank.S, "Stylish!", 6f, 5, 5f);

    public static readonly IReadOnlyDictionary<eComboRank, ComboData> COMBO_DATA_RANK_MAP =
        new[] { N_DATA, D_DATA, C_DATA, B_DATA, A_DATA, S_DATA }.ToDictionary(static rank => rank.ComboRank);

    public static ComboData? GetComboData(eComboRank rank) => COMBO_DATA_RANK_MAP.GetValueOrDefault(rank);

    public static bool TryGetNextComboData(eComboRank currentRank, [NotNullWhen(true)] out ComboData? data, int indexChange = 1) =>
        COMBO_DATA_RANK_MAP.TryGetValue(currentRank + indexChange, out data);

    public static bool TryGetPreviousComboData(eComboRank currentRank, [NotNullWhen(true)] out ComboData? data, int indexChange = -1) =>
        TryGetNextComboData(currentRank, out data, indexChange);
}
