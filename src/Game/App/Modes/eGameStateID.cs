using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Racing.Core;

/// <summary>The states of the <see cref="GameContext"/>.</summary>
public sealed class eGameStateID([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly eGameStateID BUILDER_MODE = new();
    public static readonly eGameStateID RACING_MODE = new();
    public static readonly eGameStateID BENCHMARK_MODE = new();
    public static readonly eGameStateID TRANSITION = new();

    public static implicit operator eGameStateID(string value) => CastedImplicitOperator<eGameStateID>(value);
}
