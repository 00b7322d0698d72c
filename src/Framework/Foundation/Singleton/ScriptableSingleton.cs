using System.Reflection;
using Orvel.Attributes;

namespace Orvel.Patterns.Singleton;

/// <summary>What data asset singletons of all kinds have in common.</summary>
public abstract class ScriptableSingleton : DataAsset;

/// <summary>The one data asset of its type, loaded from the path that its <see cref="ResourcePathAttribute"/> names.</summary>
public abstract class ScriptableSingleton<T> : ScriptableSingleton where T : ScriptableSingleton<T>
{
    private static readonly string? s_path = typeof(T).GetCustomAttribute<ResourcePathAttribute>(true)?.Path;
    private static readonly PerEngine<T?> s_instance = new(() => null);

    /// <summary>The asset; null when none lies at the path.</summary>
    public static T? Instance => s_instance.Value.IfExists() ?? Load();

    /// <summary>True when it isn't loaded; asking never loads it.</summary>
    public static bool IsInstanceNull => !s_instance.Value.Exists();

    protected override void OnDestroy()
    {
        if (s_instance.Value == this) s_instance.Value = null;
    }

    private static T? Load() => s_instance.Value = s_path is null ? null : Resources.Load<T>(s_path);
}
