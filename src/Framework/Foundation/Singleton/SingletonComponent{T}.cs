namespace Orvel.Patterns.Singleton;

/// <summary>
/// A component of which one is reached through <see cref="Instance"/>. It is made at the first use, as an object named after its type that stays
/// across scene changes. One that a scene brings along takes the slot when it wakes, and goes with its scene.
/// </summary>
public abstract class SingletonComponent<T> : SingletonComponent where T : SingletonComponent<T>, new()
{
    private static readonly PerEngine<T?> s_instance = new(() => null);

    public static T Instance => s_instance.Value.IfExists() ?? Create();

    /// <summary>True when there is none; asking never makes one.</summary>
    public static bool IsInstanceNull => !s_instance.Value.Exists();

    /// <summary>Makes the instance now when there is none.</summary>
    public static void PrewarmInstance()
    {
        if (IsInstanceNull) Create();
    }

    public override void Clear()
    {
        if (s_instance.Value == this) s_instance.Value = null;
    }

    protected override void Initialize() => s_instance.Value = (T)this;

    private static T Create()
    {
        var home = SceneObject.Find(typeof(T).Name) ?? new SceneObject(typeof(T).Name);
        var instance = home.GetOrAdd<T>();
        s_instance.Value = instance;
        home.KeepAcrossScenes();
        return instance;
    }
}
