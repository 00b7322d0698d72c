using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvel.Content.Templates;
using Orvel.Framework.Tests.App.Localization;
using Orvel.Json;

namespace Orvel.Content.Tests.Texts;

/// <summary>Looks at every text in every language that the game speaks.</summary>
public sealed partial class ShippedTextTests : ContentTest
{
    internal static readonly string[] Spoken = ["en", "fr", "es", "de", "ja"];

    [Fact]
    public void Every_language_has_every_text()
    {
        Assert.Equal(Spoken, Languages.Start().SupportedLocales!.Select(locale => locale!.ID));
        var english = Read("en");
        foreach (var language in Spoken.Skip(1))
        {
            var texts = Read(language);
            Assert.Equal(english.Keys, texts.Keys);
            foreach (var (key, text) in texts)
                Assert.True(Gaps().Matches(text).Select(gap => gap.Value).Order().SequenceEqual(Gaps().Matches(english[key]).Select(gap => gap.Value).Order()),
                    $"{language} {key} has other gaps than the English text.");
        }
    }

    // What slips in when people type in a hurry.
    [Theory]
    [InlineData("en", "")]
    [InlineData("fr", "|[^;][!?:]")]
    [InlineData("es", "|^[^¡]*!|^[^¿]*\\?")]
    [InlineData("de", "|ß(?=ss)|\\w…")]
    [InlineData("ja", "|[,!?]")]
    public void Texts_are_set_as_the_language_sets_them(string language, string more)
    {
        // Spaces at an end or in a row, typewriter's apostrophes, quotes and dots.
        var slips = new Regex("""^$|^\s|\s$|  |'|"|\.\.\.""" + more);
        Assert.Empty(Read(language).Where(text => slips.IsMatch(text.Value)).Select(text => $"{text.Key}: {text.Value}"));
    }

    [Fact]
    public void An_open_screen_changes_its_language()
    {
        var service = Languages.Start();
        TextMesh Show(string key) => Widgets.AddLabel(key, key, new Vector2(400f, 60f), 40f).Get<TextMesh>()!;
        TextMesh[] labels = [Show("MM_CREATE_NEW_TRACK"), Show("SETTINGS_MUSIC"), Show("LANGUAGE_NAME_JA")];
        Frames(1);
        Assert.Equal(["New track", "Music", "日本語"], labels.Select(label => label.Text));
        service.Speak("ja");
        Assert.Equal(["あたらしい コース", "おんがく", "日本語"], labels.Select(label => label.Text));
        service.Speak("de-AT");
        Assert.Equal(["Neue Strecke", "Musik", "日本語"], labels.Select(label => label.Text));
    }

    // The names of languages are the same for all, so they lie among the English texts alone.
    internal static SortedDictionary<string, string> Read(string language)
    {
        var texts = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var file in Directory.GetFiles(Path.Combine(Device.BuiltInFolder, "Configs", "Localization", language)))
            if (Path.GetFileNameWithoutExtension(file) != "Languages")
                foreach (System.Collections.DictionaryEntry text in File.ReadAllText(file).HashtableFromJson()) texts.Add((string)text.Key, (string)text.Value!);
        return texts;
    }

    [GeneratedRegex(@"\{\d+\}")]
    private static partial Regex Gaps();
}
