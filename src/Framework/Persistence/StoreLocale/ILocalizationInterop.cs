using System.Globalization;

namespace Orvel.Purchasing.Localization;

/// <summary>What a store tells of the player's account.</summary>
public interface ILocalizationInterop
{
    void Initialize();

    string? GetCountryCode();

    string? GetCurrencyCode();

    string FormatCurrencyString(double amount);
}

public abstract class LocalizationInterop : ILocalizationInterop
{
    public abstract void Initialize();

    public abstract string? GetCountryCode();

    /// <summary>The money of the first thing for sale. This app sells nothing.</summary>
    public virtual string? GetCurrencyCode() => StoreLocalization.UnknownCurrencyCode;

    public abstract string FormatCurrencyString(double amount);
}

/// <summary>Asks the store through the system's plugin.</summary>
public abstract class AndroidLocalizationInterop : LocalizationInterop
{
    protected const string Extensions = "com.orvel.purchasing.PurchasingExtensions";

    /// <summary>The plugin is there from the start.</summary>
    public override void Initialize()
    {
    }

    public override string FormatCurrencyString(double amount) =>
        Plugins.Call<string>(Extensions, "FormatCurrencyString", amount) ?? amount.ToString(CultureInfo.InvariantCulture);
}

public sealed class GooglePlayLocalizationInterop : AndroidLocalizationInterop
{
    public override string? GetCountryCode() => Plugins.Call<string>(Extensions, "GetCountryCode") ?? StoreLocalization.UnknownCountryCode;
}
