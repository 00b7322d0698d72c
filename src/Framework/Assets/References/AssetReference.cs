namespace Orvel.Assets;

/// <summary>Names a thing of the catalogue, and holds it from the end of its loading until it is released.</summary>
public class AssetReference<T>(string key) where T : class
{
    public string Key { get; } = key;

    /// <summary>Whether the catalogue knows the key.</summary>
    public bool IsKeyValid => Doors.Catalogue.Locate(Key, typeof(T)) is not null;

    /// <summary>The load that is under way or done; null when the thing isn't wanted.</summary>
    public ResourceRequest<T>? Operation { get; private set; }

    public T? Asset => Operation?.Asset;

    /// <summary>Starts to load, unless that is under way or has succeeded.</summary>
    public ResourceRequest<T> LoadLater() =>
        Operation is { IsDone: false } or { Asset: not null } ? Operation : Operation = new ContentReference<T>(Key).LoadLater();

    /// <summary>Lets go of a thing that is loaded, so that the next release of unused assets frees it.</summary>
    public void Release()
    {
        if (Asset is not null) Operation = null;
    }
}
