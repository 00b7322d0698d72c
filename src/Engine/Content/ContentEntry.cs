namespace Orvel.Engine;

/// <summary>One thing at a path: built at the first request, then kept until somebody destroys it.</summary>
internal sealed class ContentEntry(string path, Type kind, Func<object> build)
{
    private object? _value;
    private bool _failed;

    public Type Kind { get; } = kind;

    public object? Value
    {
        get
        {
            if (_value is EngineObject { IsDestroyed: true }) _value = null;
            return _value ??= _failed ? null : Build();
        }
    }

    /// <summary>True when what is here may be of that kind; the class tells before anything is built.</summary>
    public bool MayBe(Type wanted) => wanted.IsAssignableFrom(Kind) || Kind.IsAssignableFrom(wanted);

    private object? Build()
    {
        try
        {
            var value = build();
            if (value is DataAsset asset) asset.Wake(path[(path.LastIndexOf('/') + 1)..]);
            return value;
        }
        catch (Exception failure)
        {
            // Logged once; from then on the path answers nothing.
            _failed = true;
            Log.Exception(new InvalidOperationException($"The {Kind.Name} at \"{path}\" can't be built.", failure));
            return null;
        }
    }
}
