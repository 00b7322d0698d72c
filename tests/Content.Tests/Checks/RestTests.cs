using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvel.Content.Tests.Checks;

/// <summary>The guide to parts at rest is true.</summary>
public sealed partial class RestTests
{
    [Fact]
    public void Each_part_in_the_guide_is_there_and_tested_and_no_content_has_it()
    {
        var root = SourceNames.Root;
        var listed = File.ReadLines(Path.Combine(root, "docs", "at-rest.md")).Where(static line => line.StartsWith('|'))
            .SelectMany(static line => Names().Matches(line)).Select(static name => name.Value).ToList();
        var types = AppDomain.CurrentDomain.GetAssemblies()
            .Where(static assembly => assembly.GetName().Name!.StartsWith("Orvel.", StringComparison.Ordinal))
            .SelectMany(static assembly => assembly.GetTypes()).Select(static type => type.Name).ToHashSet();
        var (content, tests) = (WordsIn(Path.Combine(root, "src", "Content")), WordsIn(Path.Combine(root, "tests")));
        Assert.NotEmpty(listed);
        Assert.Equal([], listed.Where(name => !types.Contains(name)));
        Assert.Equal([], listed.Where(name => !tests.Contains(name)));
        Assert.Equal([], listed.Where(content.Contains));
    }

    private static HashSet<string> WordsIn(string folder) => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .Where(static file => !Built().IsMatch(file))
        .SelectMany(static file => Words().Matches(File.ReadAllText(file))).Select(static word => word.Value).ToHashSet();

    [GeneratedRegex("(?<=`)[A-Z]\\w+(?=`)")]
    private static partial Regex Names();

    [GeneratedRegex(@"[/\\](bin|obj)[/\\]")]
    private static partial Regex Built();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();
}
