using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>Tables that lie among the built-in content, in a folder for each locale.</summary>
public abstract class StringTables : IContentProvider
{
    /// <summary>Reports a table that can't be read, and does without it. Otherwise such a table is an error for the caller.</summary>
    public bool IsLenient { get; set; }

    public Dictionary<string, string> GetStrings(Locale locale, string? fileName)
    {
        var texts = new Dictionary<string, string>();
        var folder = FolderOf(locale);
        foreach (var table in Resources.LoadAll<TextAsset>(string.IsNullOrEmpty(fileName) ? folder : $"{folder}/{fileName}"))
        {
            if (table.Text.Length == 0) continue;
            try
            {
                Read(table.Text, texts);
            }
            catch (Exception failure)
            {
                var named = new FormatException($"The text table \"{table.Name}\" in \"{folder}\" can't be read: {failure.Message}", failure);
                if (!IsLenient) throw named;
                Log.Exception(named);
            }
        }

        return texts;
    }

    protected abstract string FolderOf(Locale locale);

    protected abstract void Read(string document, Dictionary<string, string> texts);
}
