using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Racing.Races;

/// <summary>The states of a race.</summary>
public sealed class eRacingModeStateID([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly eRacingModeStateID INACTIVE = new();
    public static readonly eRacingModeStateID INITIALIZE = new();
    public static readonly eRacingModeStateID INTRO = new();
    public static readonly eRacingModeStateID COUNTDOWN = new();
    public static readonly eRacingModeStateID FTUX_COUNTDOWN = new();
    public static readonly eRacingModeStateID START = new();
    public static readonly eRacingModeStateID PLAY = new();
    public static readonly eRacingModeStateID PAUSE = new();
    public static readonly eRacingModeStateID PAYOFF = new();
    public static readonly eRacingModeStateID END = new();
    public static readonly eRacingModeStateID RESTART = new();

    public static implicit operator eRacingModeStateID(string value) => CastedImplicitOperator<eRacingModeStateID>(value);
}
