using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvel.Sprites.AtlasBuilder;

/// <summary>The source pictures of an atlas. They are sorted in natural order: "frame2" before "frame10".</summary>
[Record]
public sealed partial class OrvelSpriteAtlasBuilderTextureListContainer
{
    private static readonly Regex s_regex = new(@"\d+|\D+");

    public List<OrvelSpriteAtlasBuilderTextureInfo> TextureInfos = [];

    public int Count => TextureInfos.Count;

    public OrvelSpriteAtlasBuilderTextureInfo this[int index]
    {
        get => TextureInfos[index];
        set => TextureInfos[index] = value;
    }

    public static int NaturalSort(string string1, string string2)
    {
        var width = s_regex.Matches(string1).Concat(s_regex.Matches(string2)).Select(static run => run.Length).DefaultIfEmpty().Max();
        return Math.Sign(
            string.Compare(GetNaturalString(string1, width), GetNaturalString(string2, width), CultureInfo.CurrentCulture, CompareOptions.None));
    }

    /// <summary>Pads each number in the name with zeros to the given number of digits.</summary>
    public static string GetNaturalString(string name, int width) => s_regex.Replace(name, run =>
        int.TryParse(run.Value, NumberStyles.Any, CultureInfo.InvariantCulture, out var number)
            ? number.ToString($"D{width}", CultureInfo.InvariantCulture)
            : run.Value);

    /// <summary>Compares two textures by their names; those without a name come first.</summary>
    public static int CompareTextureName(OrvelSpriteAtlasBuilderTextureInfo? t1, OrvelSpriteAtlasBuilderTextureInfo? t2) =>
        NaturalSort(t1?.Name ?? "", t2?.Name ?? "");

    public bool Contains(string path) => TextureInfos.Exists(info => info.TexturePath == path);

    public void Add(string path) => AddTextureInfo(new OrvelSpriteAtlasBuilderTextureInfo(path));

    public void AddTextureInfo(OrvelSpriteAtlasBuilderTextureInfo info) => TextureInfos.Add(info);

    public void Clear() => TextureInfos.Clear();

    public void RemoveRange(int index, int count) => TextureInfos.RemoveRange(index, count);

    public void RemoveAt(int index) => TextureInfos.RemoveAt(index);

    public int FindIndex(Predicate<OrvelSpriteAtlasBuilderTextureInfo> match) => TextureInfos.FindIndex(match);

    /// <summary>Only the first that matches.</summary>
    public void Remove(Predicate<OrvelSpriteAtlasBuilderTextureInfo> match)
    {
        if (FindIndex(match) is >= 0 and var index) RemoveAt(index);
    }

    public void SortByName() => TextureInfos.Sort(CompareTextureName);

    public void SetOverlapForAll(bool overlap) => TextureInfos.ForEach(info => info.OverlapVertices = overlap);
}
