using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Orvel.Content.Tests.Checks;

/// <summary>The guide to parts at rest is true, and whole.</summary>
public sealed partial class RestTests
{
    private static readonly string s_sources = Path.Combine(SourceNames.Root, "src");

    private readonly List<string> _parts = NamesIn('|');
    private readonly List<string> _markers = NamesIn('-');

    [Fact]
    public void Each_part_in_the_guide_is_there_and_no_content_has_it_and_what_can_fail_has_a_test()
    {
        var types = AppDomain.CurrentDomain.GetAssemblies()
            .Where(static assembly => assembly.GetName().Name!.StartsWith("Orvel.", StringComparison.Ordinal))
            .SelectMany(static assembly => assembly.GetTypes()).ToLookup(static type => type.Name.Split('`')[0]);
        var content = WordsIn(Path.Combine(s_sources, "Content"));
        var tests = WordsIn(Path.Combine(SourceNames.Root, "tests"));
        Assert.NotEmpty(_parts);
        Assert.Equal([], _parts.Concat(_markers).Where(name => !types.Contains(name) || content.Contains(name)));
        Assert.Equal([], _parts.Where(name => !tests.Contains(name)));
        Assert.Equal([], _markers.Where(name => types[name].Any(HasMembers)));
    }

    /// <summary>
    /// A class is in use when code in use names it; what content, the program and promotion name is in use, and so is what stands beside no class,
    /// such as extensions, whose names nobody writes. A part in the guide speaks for all that only it needs.
    /// </summary>
    [Fact]
    public void Each_class_is_in_use_or_belongs_to_a_part_in_the_guide()
    {
        var code = SourceCode.FilesIn(s_sources).ToDictionary(static file => file, SourceCode.Read);
        var homes = code.Where(static file => IsWatched(file.Key))
            .SelectMany(static file => Classes().Matches(file.Value).Select(found => (Name: found.Groups[1].Value, File: file.Key)))
            .ToLookup(static found => found.Name, static found => found.File);
        var idle = homes.SelectMany(static files => files).ToHashSet();
        var next = new Queue<string>(code.Keys.Where(file => !idle.Contains(file)));
        Wake(_parts.Concat(_markers));
        while (next.TryDequeue(out var file)) Wake(SourceCode.WordsIn(code[file]));
        Assert.Equal([], homes.Where(files => files.All(idle.Contains)).Select(static files => files.Key).Order());

        void Wake(IEnumerable<string> names)
        {
            foreach (var file in names.SelectMany(name => homes[name]).Where(idle.Remove)) next.Enqueue(file);
        }
    }

    private static bool IsWatched(string file) =>
        Path.GetRelativePath(s_sources, file).Split(Path.DirectorySeparatorChar)[0] is "Framework" or "Game";

    private static bool HasMembers(Type type) => type.GetMembers(
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .Any(static member => member is not ConstructorInfo);

    private static List<string> NamesIn(char mark) => [.. File.ReadLines(Path.Combine(SourceNames.Root, "docs", "at-rest.md"))
        .Where(line => line.StartsWith(mark)).SelectMany(static line => Names().Matches(line)).Select(static name => name.Value)];

    private static HashSet<string> WordsIn(string folder) =>
        SourceCode.FilesIn(folder).SelectMany(static file => SourceCode.WordsIn(SourceCode.Read(file))).ToHashSet();

    [GeneratedRegex("(?<=`)[A-Z]\\w+(?=`)")]
    private static partial Regex Names();

    // At the edge of a file, neither static nor an attribute.
    [GeneratedRegex(@"^(?!.*\bstatic )(?:\w+ )*(?:class|record) (?!struct)(\w+\b)(?<!Attribute)", RegexOptions.Multiline)]
    private static partial Regex Classes();
}
