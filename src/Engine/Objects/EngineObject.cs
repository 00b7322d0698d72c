using System.Diagnostics.CodeAnalysis;
using System.Threading;

namespace Orvel.Engine;

/// <summary>Anything that can be destroyed while references to it live on. Ask <see cref="Existence.Exists"/> before use.</summary>
public abstract class EngineObject
{
    private static int s_lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>A number that no other object of this process has.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref s_lastId);

    internal bool IsDestroyed { get; private set; }

    /// <summary>Runs once when the object is destroyed; what the object owns is released here.</summary>
    protected virtual void OnDestroy()
    {
    }

    /// <summary>
    /// Takes over the <see cref="CopiedAttribute"/> fields of the object that this one is a copy of. The bodies are generated.
    /// </summary>
    protected virtual void CopyFrom(EngineObject source, CloneMap map) => Name = source.Name;

    internal void CallDestroy() => OnDestroy();

    internal void CallCopyFrom(EngineObject source, CloneMap map) => CopyFrom(source, map);

    internal void MarkDestroyed() => IsDestroyed = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

/// <summary>The one test for a reference that may be absent or destroyed.</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The object itself, or null when it is destroyed, so that <c>??</c> can follow.</summary>
    public static T? IfExists<T>(this T? thing) where T : EngineObject => thing.Exists() ? thing : null;

    /// <summary>For references typed as an interface: false when the component behind it is destroyed.</summary>
    public static bool ExistsAny([NotNullWhen(true)] object? thing) => thing is not null && thing is not EngineObject { IsDestroyed: true };
}
