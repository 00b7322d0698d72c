using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Racing.Builder;

public sealed class eGridObjectManagerStateID([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly eGridObjectManagerStateID IDLE = new();
    public static readonly eGridObjectManagerStateID SELECTED = new();
}
