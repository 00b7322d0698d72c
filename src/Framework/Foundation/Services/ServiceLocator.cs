namespace Orvel.Patterns.Services;

/// <summary>Leads from a type, usually an interface, to the object that provides it.</summary>
public class ServiceLocator
{
    private readonly Dictionary<Type, object> _services = [];

    /// <summary>The service, or null when there is none or its component is destroyed.</summary>
    public object? Get(Type type) =>
        _services.TryGetValue(type, out var service) && Existence.ExistsAny(service) ? service : null;

    public T? Get<T>() where T : class => (T?)Get(typeof(T));

    /// <summary>Registers a service in place of the former one; null removes it. One that isn't of the type changes nothing.</summary>
    public void Set(Type type, object? service)
    {
        if (!Existence.ExistsAny(service)) _services.Remove(type);
        else if (type.IsInstanceOfType(service)) _services[type] = service;
    }

    public void Set<T>(object? service) where T : class => Set(typeof(T), service);
}
