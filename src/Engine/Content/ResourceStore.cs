using System.IO;

namespace Orvel.Engine;

/// <summary>
/// Built-in content by path: no extension, exact in case, "/" between folders. Nothing is answered for a path that isn't there.
/// </summary>
public sealed class ResourceStore
{
    private readonly Dictionary<string, List<Entry>> _entries = new(StringComparer.Ordinal);

    /// <summary>Registers content of a kind; the builder runs at the first request and its result is kept.</summary>
    public void Register<T>(string path, Func<T> build) where T : class
    {
        if (!IsAllowed(path)) throw new ArgumentException($"\"{path}\" is no resource path: no root, no \"..\", no extension.", nameof(path));
        if (!_entries.TryGetValue(path, out var entries)) _entries.Add(path, entries = []);
        if (entries.Exists(entry => entry.Kind == typeof(T))) throw new ArgumentException($"There is a {typeof(T).Name} at \"{path}\" already.", nameof(path));
        entries.Add(new Entry(typeof(T), build));
    }

    /// <summary>Registers an object tree that can be cloned; it is built asleep.</summary>
    public void RegisterTemplate(string path, Func<SceneObject> build) =>
        Register(path, () => GameEngine.Current.Scenes.BuildIn(GameEngine.Current.Scenes.Templates, build));

    public bool Has<T>(string path) where T : class => Load<T>(path) is not null;

    /// <summary>The content of that kind at a path; for a component type, that component of the template there.</summary>
    public T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public object? Load(string path, Type kind)
    {
        if (!IsAllowed(path) || !_entries.TryGetValue(path, out var entries)) return null;
        foreach (var entry in entries)
            if (kind.IsAssignableFrom(entry.Kind) || entry.Kind.IsAssignableFrom(kind))
                if (kind.IsInstanceOfType(entry.Value)) return entry.Value;
        if (!typeof(Component).IsAssignableFrom(kind) && !kind.IsInterface) return null;
        foreach (var entry in entries)
            if (entry.Value is SceneObject template) return template.Get(kind);
        return null;
    }

    /// <summary>The same, completed in a later frame.</summary>
    public ResourceRequest<T> LoadLater<T>(string path) where T : class
    {
        var request = new ResourceRequest<T>();
        GameEngine.Current.MainThread.Post(() => request.Finish(Load<T>(path)));
        return request;
    }

    /// <summary>All content of a kind in a folder and below, in the order of their paths.</summary>
    public List<T> LoadAll<T>(string folder) where T : class
    {
        var paths = new List<string>();
        var prefix = folder.Length == 0 || folder.EndsWith('/') ? folder : folder + "/";
        foreach (var path in _entries.Keys)
            if (path == folder || path.StartsWith(prefix, StringComparison.Ordinal)) paths.Add(path);
        paths.Sort(StringComparer.Ordinal);
        var found = new List<T>();
        foreach (var path in paths)
            if (Load<T>(path) is { } value) found.Add(value);
        return found;
    }

    /// <summary>Content stays as long as code can reach it, so this only answers a finished operation.</summary>
    public AsyncOperation ReleaseUnused()
    {
        var operation = new AsyncOperation();
        GameEngine.Current.MainThread.Post(operation.Complete);
        return operation;
    }

    internal static bool IsAllowed(string path) =>
        path.Length > 0 && !Path.IsPathRooted(path) && !path.Contains('\\') && Array.IndexOf(path.Split('/'), "..") < 0;

    private sealed class Entry(Type kind, Func<object> build)
    {
        private object? _value;

        public Type Kind { get; } = kind;

        public object Value => _value ??= build();
    }
}

/// <summary>A resource that arrives in a later frame.</summary>
public sealed class ResourceRequest<T> : AsyncOperation where T : class
{
    public T? Asset { get; private set; }

    internal void Finish(T? asset)
    {
        Asset = asset;
        Complete();
    }
}

/// <summary>A built-in text: a table, a configuration, a shader.</summary>
public sealed class TextAsset(string name, string text) : EngineObject
{
    public override string Name { get; set; } = name;

    public string Text { get; } = text;
}
