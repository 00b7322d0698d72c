using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>Reads texts by key from tables of one format.</summary>
public interface IContentProvider
{
    /// <summary>The texts of a locale's tables, or of the one with that name. A later table writes over an earlier one.</summary>
    Dictionary<string, string> GetStrings(Locale locale, string? fileName);
}

internal static class StringTables
{
    /// <summary>Reads all tables of a folder; one that can't be read is an error that names it.</summary>
    public static Dictionary<string, string> Read(string folder, string? fileName, Action<string, Dictionary<string, string>> read)
    {
        var texts = new Dictionary<string, string>();
        foreach (var table in Resources.LoadAll<TextAsset>(string.IsNullOrEmpty(fileName) ? folder : $"{folder}/{fileName}"))
        {
            if (table.Text.Length == 0) continue;
            try
            {
                read(table.Text, texts);
            }
            catch (Exception failure)
            {
                throw new FormatException($"The text table \"{table.Name}\" in \"{folder}\" can't be read: {failure.Message}", failure);
            }
        }

        return texts;
    }
}
