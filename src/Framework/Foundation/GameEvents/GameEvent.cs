using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Patterns.GameEvents;

/// <summary>The name of a game event. Each part of the game derives its own set.</summary>
public class GameEvent([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly GameEvent OnGameEventExample1 = new();
}
