namespace Orvel.Engine;

/// <summary>One thing at a path: built at the first request, then kept until somebody destroys it or it is let go.</summary>
internal sealed class ContentEntry(string path, Type kind, Func<object> build)
{
    private object? _value;
    private WeakReference? _loose;
    private bool _failed;
    private bool _isBuilding;

    public Type Kind { get; } = kind;

    public object? Value
    {
        get
        {
            _value ??= _loose?.Target;
            if (_value is EngineObject { IsDestroyed: true }) _value = null;
            if (_value is null && !_failed) Build();
            return _value;
        }
    }

    /// <summary>What is kept at this moment; asking builds nothing.</summary>
    public object? Kept => _value;

    /// <summary>Keeps the thing only as long as others can reach it; after that it is built anew.</summary>
    public void LetGo()
    {
        _loose = new WeakReference(_value);
        _value = null;
    }

    /// <summary>True when what is here may be of that kind; the class tells before anything is built.</summary>
    public bool MayBe(Type wanted) => wanted.IsAssignableFrom(Kind) || Kind.IsAssignableFrom(wanted);

    private void Build()
    {
        if (_isBuilding)
            throw new InvalidOperationException($"\"{path}\" is needed to build itself. Load it when it is used, not where it is built.");
        _isBuilding = true;
        try
        {
            _value = build();
            // Found under its path already in its own first callbacks.
            if (_value is DataAsset asset) asset.Wake(path[(path.LastIndexOf('/') + 1)..]);
        }
        catch (Exception failure)
        {
            // Logged once; from then on the path answers nothing.
            _failed = true;
            Log.Exception(new InvalidOperationException($"The {Kind.Name} at \"{path}\" can't be built.", failure));
        }
        finally
        {
            _isBuilding = false;
        }
    }
}
