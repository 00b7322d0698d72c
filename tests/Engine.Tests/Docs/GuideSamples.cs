using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;

namespace Orvel.Engine.Tests;

/// <summary>The C# samples in one folder of guides, and what compiles them.</summary>
public sealed partial class GuideSamples(string folder)
{
    public static readonly MetadataReference[] References =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(path => MetadataReference.CreateFromFile(path))];

    private readonly string _folder = Path.Combine(Path.GetDirectoryName(Here())!, "../../..", folder);

    public TheoryData<string> Guides => [.. Directory.GetFiles(_folder, "*.md").Select(path => Path.GetFileName(path)!)];

    public IEnumerable<string> Of(string guide) =>
        Sample().Matches(File.ReadAllText(Path.Combine(_folder, guide))).Select(sample => sample.Groups[1].Value);

    private static string Here([CallerFilePath] string here = "") => here;

    [GeneratedRegex("```csharp\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Sample();
}
