using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Racing.Core;

/// <summary>The states of the <see cref="BenchmarkModeContext"/>.</summary>
public sealed class eBenchmarkModeID([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly eBenchmarkModeID INITIALIZATION = new();
    public static readonly eBenchmarkModeID SAMPLE_FRAMERATE = new();
    public static readonly eBenchmarkModeID INCREMENT = new();
    public static readonly eBenchmarkModeID END = new();

    public static implicit operator eBenchmarkModeID(string value) => CastedImplicitOperator<eBenchmarkModeID>(value);
}
