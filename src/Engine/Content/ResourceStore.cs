using System.IO;

namespace Orvel.Engine;

/// <summary>
/// Built-in content by path: no extension, exact in case, "/" between folders. Nothing is answered for a path that isn't there.
/// </summary>
public sealed class ResourceStore : IContentSource
{
    private static readonly string[] s_textExtensions = [".json", ".xml", ".txt", ".csv", ".glsl", ".html"];

    private readonly Dictionary<string, List<ContentEntry>> _entries = new(StringComparer.Ordinal);
    private readonly HashSet<string> _fileEntries = new(StringComparer.Ordinal);
    private readonly ContentFiles _files;

    internal ResourceStore(string contentFolder)
    {
        _files = new ContentFiles(contentFolder);
        foreach (var extension in s_textExtensions) ReadFiles(extension, static (name, file) => new TextAsset(name, File.ReadAllText(file)));
    }

    /// <summary>Registers content of a kind; the builder runs at the first request and its result is kept.</summary>
    public void Register<T>(string path, Func<T> build) where T : class
    {
        if (!IsAllowed(path)) throw new ArgumentException($"\"{path}\" is no resource path: it has no root, no \"..\" and no \"\\\".", nameof(path));
        if (!_entries.TryGetValue(path, out var entries)) _entries.Add(path, entries = []);
        if (entries.Exists(entry => entry.Kind == typeof(T))) throw new ArgumentException($"There is a {typeof(T).Name} at \"{path}\" already.", nameof(path));
        entries.Add(new ContentEntry(path, typeof(T), build));
    }

    /// <summary>Registers an object tree that can be cloned; it is built asleep.</summary>
    public void RegisterTemplate(string path, Func<SceneObject> build) =>
        Register(path, () => GameEngine.Current.Scenes.BuildIn(GameEngine.Current.Scenes.Templates, build));

    /// <summary>Lets files of the content folder be loaded: the reader gets the thing's name and the file.</summary>
    public void ReadFiles<T>(string extension, Func<string, string, T> read) where T : class => _files.SetReader(extension, typeof(T), read);

    /// <summary>The paths of all that there is, in their order; for tools that look at everything.</summary>
    public IReadOnlyCollection<string> Paths => new SortedSet<string>([.. _entries.Keys, .. _files.Paths], StringComparer.Ordinal);

    public bool Has<T>(string path) where T : class => Has(path, typeof(T));

    public bool Has(string path, Type kind) =>
        (IsAllowed(path) && EntriesAt(path)?.Exists(entry => kind.IsAssignableFrom(entry.Kind)) == true) || Load(path, kind) is not null;

    /// <summary>The content of that kind at a path; for a component type, that component of the template there.</summary>
    public T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public object? Load(string path, Type kind)
    {
        if (!IsAllowed(path) || EntriesAt(path) is not { } entries) return null;
        foreach (var entry in entries)
            if (entry.MayBe(kind) && entry.Value is { } value && kind.IsInstanceOfType(value)) return value;
        if (!typeof(Component).IsAssignableFrom(kind) && !kind.IsInterface) return null;
        foreach (var entry in entries)
            if (entry.Kind == typeof(SceneObject) && entry.Value is SceneObject template) return template.Get(kind);
        return null;
    }

    /// <summary>All content of a kind at a path, in the folder of that name and below, in the order of the paths.</summary>
    public List<T> LoadAll<T>(string folder) where T : class
    {
        var prefix = folder.Length == 0 || folder.EndsWith('/') ? folder : folder + "/";
        var found = new List<T>();
        foreach (var path in Paths)
            if ((path == folder || path.StartsWith(prefix, StringComparison.Ordinal)) && Load<T>(path) is { } value) found.Add(value);
        return found;
    }

    /// <summary>Frees what the graphics card keeps for a texture or a mesh. The thing itself stays; the next drawing brings its copy back.</summary>
    public void Unload(EngineObject asset)
    {
        if (asset is Texture and not RenderTexture) ((Texture)asset).FreeDeviceCopy();
        else if (asset is Mesh mesh) mesh.FreeDeviceCopy();
    }

    /// <summary>Content stays as long as code can reach it, so nothing is freed; the operation is done in a later frame.</summary>
    public AsyncOperation ReleaseUnused() => new ResourceRequest(static () => null);

    private static bool IsAllowed(string path) =>
        path.Length > 0 && !Path.IsPathRooted(path) && !path.Contains('\\') && Array.IndexOf(path.Split('/'), "..") < 0;

    // Files join the registered things of their path when the path is first asked for.
    private List<ContentEntry>? EntriesAt(string path)
    {
        var entries = _entries.GetValueOrDefault(path);
        if (!_fileEntries.Add(path)) return entries;
        foreach (var (kind, read) in _files.At(path))
        {
            entries ??= _entries[path] = [];
            entries.Add(new ContentEntry(path, kind, read));
        }

        return entries;
    }
}
