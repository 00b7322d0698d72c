namespace Orvel.Engine;

/// <summary>Where things are loaded from by key: the built-in resources, the catalogue, an asset bundle.</summary>
public interface IContentSource
{
    /// <summary>The thing of that kind under a key, or null.</summary>
    object? Load(string key, Type kind);
}

/// <summary>What every source can do.</summary>
public static class ContentSources
{
    /// <summary>The thing of that kind under a key, or null; for a component type, that component of the template there.</summary>
    public static T? Load<T>(this IContentSource source, string key) where T : class => (T?)source.Load(key, typeof(T));

    /// <summary>The same, completed in a later frame.</summary>
    public static ResourceRequest<T> LoadLater<T>(this IContentSource source, string key) where T : class => new(() => source.Load(key, typeof(T)));

    /// <inheritdoc cref="LoadLater{T}"/>
    public static ResourceRequest LoadLater(this IContentSource source, string key, Type kind) => new(() => source.Load(key, kind));
}
