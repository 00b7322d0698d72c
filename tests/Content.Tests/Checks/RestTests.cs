using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvel.Content.Tests.Checks;

/// <summary>The guide to parts at rest is true.</summary>
public sealed partial class RestTests
{
    [Fact]
    public void Each_part_in_the_guide_is_there_and_no_content_has_it_and_those_that_were_tried_have_a_test()
    {
        var root = SourceNames.Root;
        var listed = NamesIn(root, '|');
        var untried = NamesIn(root, '-');
        var types = AppDomain.CurrentDomain.GetAssemblies()
            .Where(static assembly => assembly.GetName().Name!.StartsWith("Orvel.", StringComparison.Ordinal))
            .SelectMany(static assembly => assembly.GetTypes()).Select(static type => type.Name).ToHashSet();
        var content = WordsIn(Path.Combine(root, "src", "Content"));
        var tests = WordsIn(Path.Combine(root, "tests"));
        Assert.NotEmpty(listed);
        Assert.Equal([], listed.Concat(untried).Where(name => !types.Contains(name) || content.Contains(name)));
        Assert.Equal([], listed.Where(name => !tests.Contains(name)));
        Assert.Equal([], untried.Where(tests.Contains));
    }

    private static List<string> NamesIn(string root, char mark) => [.. File.ReadLines(Path.Combine(root, "docs", "at-rest.md"))
        .Where(line => line.StartsWith(mark)).SelectMany(static line => Names().Matches(line)).Select(static name => name.Value)];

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
