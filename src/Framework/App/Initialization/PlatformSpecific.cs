namespace Orvel.Initialization;

/// <summary>A value for each store that the app is built for. This build reads the entry of <see cref="GooglePlay"/>.</summary>
[Record]
public partial class PlatformSpecific<T>
{
    public PlatformSpecific()
    {
    }

    public PlatformSpecific(T value) => Amazon = Apple = GooglePlay = Standalone = value;

    [Copied] public T? Amazon { get; set; }

    [Copied] public T? Apple { get; set; }

    [Copied] public T? GooglePlay { get; set; }

    [Copied] public T? Standalone { get; set; }

    public T? Value
    {
        get => GooglePlay;
        set => GooglePlay = value;
    }
}

[Record]
public sealed partial class PlatformSpecificString : PlatformSpecific<string>
{
    public PlatformSpecificString()
    {
    }

    public PlatformSpecificString(string value) : base(value)
    {
    }
}
