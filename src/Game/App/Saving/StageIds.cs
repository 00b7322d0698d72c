using System.Diagnostics.CodeAnalysis;

namespace Orvel.Racing.Core;

/// <summary>A stage's id names its files, and may come from a file that somebody edited.</summary>
public static class StageIds
{
    public const string Temporary = "TempStage";
    public const string Benchmark = "BenchmarkMap";

    public static string New() => Guid.NewGuid().ToString("D");

    /// <summary>Whether the id may enter a path: it is a GUID or a built-in name.</summary>
    public static bool IsValid([NotNullWhen(true)] string? id) => id is Temporary or Benchmark || IsTrack(id);

    /// <summary>Whether it is the id of a player's own track.</summary>
    public static bool IsTrack([NotNullWhen(true)] string? id) => id is { Length: 36 } && Guid.TryParseExact(id, "D", out _);
}
