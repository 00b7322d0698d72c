using System.Linq;
using Orvel.Configurations;

namespace Orvel.Racing.Payoff;

/// <summary>Knows which items the configuration has switched off.</summary>
public sealed class ActiveItemManager
{
    private static readonly PerEngine<ActiveItemManager?> s_instance = new(static () => null);

    private ActiveItemManagerConfiguration? _configuration;

    public static ActiveItemManager Instance => s_instance.Value ??= new ActiveItemManager();

    public static bool IsInstanceNull => s_instance.Value is null;

    public void Initialize()
    {
        if (_configuration is not null) return;
        _configuration = DynamicConfiguration.Create<ActiveItemManagerConfiguration>();
        _configuration.Load();
    }

    public bool IsInactive(string itemName) => _configuration is not null && _configuration.InactiveItems.Contains(itemName);
}
