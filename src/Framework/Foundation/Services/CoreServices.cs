using System.Diagnostics.CodeAnalysis;
using Orvel.Patterns.Services;

namespace Orvel.Core;

/// <summary>The services of the whole program by their interface. Ask each time you need one: it may come late or not at all.</summary>
public static class CoreServices
{
    private static readonly PerEngine<ServiceLocator> s_locator = new(() => new ServiceLocator());

    /// <summary>The service registered under the interface, or null.</summary>
    public static T? Get<T>() where T : class => s_locator.Value.Get<T>();

    public static bool TryGet<T>([NotNullWhen(true)] out T? result) where T : class => (result = Get<T>()) is not null;

    /// <summary>Registers a service in place of the former one; null removes it. One that lacks the interface changes nothing.</summary>
    public static void Set<T>(object? service) where T : class => s_locator.Value.Set<T>(service);
}
