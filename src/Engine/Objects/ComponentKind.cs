using System.Reflection;

namespace Orvel.Engine;

/// <summary>What the engine knows of a component class; found out once a class.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> s_kinds = [];

    private ComponentKind(Type type)
    {
        Rank = type.GetCustomAttribute<FrameRankAttribute>(true)?.Rank ?? 0;
        HasFrame = Replaces(type, "OnFrame");
        HasLateFrame = Replaces(type, "OnLateFrame");
        HasNotices = Replaces(type, "OnAppFocus") || Replaces(type, "OnAppPause") ||
            Replaces(type, "OnAppQuit");
        var needs = new List<Type>();
        foreach (var need in type.GetCustomAttributes<NeedsAttribute>(true)) needs.Add(need.Component);
        Needs = [.. needs];
    }

    public int Rank { get; }
    public bool HasFrame { get; }
    public bool HasLateFrame { get; }
    public bool HasNotices { get; }
    public Type[] Needs { get; }

    public static ComponentKind Of(Type type)
    {
        if (s_kinds.TryGetValue(type, out var kind)) return kind;
        kind = new ComponentKind(type);
        s_kinds.Add(type, kind);
        return kind;
    }

    private static bool Replaces(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is { } found &&
        found.DeclaringType != typeof(Behaviour);
}
