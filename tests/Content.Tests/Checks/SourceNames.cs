using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvel.Content.Tests.Checks;

/// <summary>What the code and the flow tables name in quotes.</summary>
internal sealed partial class SourceNames
{
    private readonly string _all;

    public SourceNames()
    {
        var source = new DirectoryInfo(AppContext.BaseDirectory);
        while (source is not null && !File.Exists(Path.Combine(source.FullName, "Zoomvale.slnx"))) source = source.Parent;
        var folder = Path.Combine(source?.FullName ?? throw new DirectoryNotFoundException("The tests look at the sources, which aren't above them."), "src");
        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Where(file =>
            Path.GetExtension(file) is ".cs" or ".xml" or ".glsl" && !Folders().IsMatch(Path.GetRelativePath(folder, file).Replace('\\', '/')));
        _all = string.Join('\n', files.Select(File.ReadAllText));
    }

    /// <summary>The texts that a pattern finds, each once; its first group counts.</summary>
    public IEnumerable<string> Find(string pattern) => Regex.Matches(_all, pattern).Select(match => match.Groups[1].Value).Distinct();

    /// <summary>True when something names the thing, alone or at the end of a path.</summary>
    public bool Mentions(string name) => _all.Contains($"\"{name}\"", StringComparison.Ordinal) || _all.Contains($"/{name}\"", StringComparison.Ordinal);

    [GeneratedRegex("(^|/)(bin|obj|Engine.Generators)/")]
    private static partial Regex Folders();
}
