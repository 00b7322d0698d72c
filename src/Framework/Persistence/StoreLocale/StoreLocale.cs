using System.Globalization;

namespace Orvel.Purchasing.Localization;

/// <summary>Writes a price.</summary>
public delegate string CurrencyStringFormatter(decimal amount);

/// <summary>The country and the money of the player's account with the store.</summary>
public sealed class StoreLocale(string countryCode, string currencyCode, CurrencyStringFormatter? currencyStringFormatter = null)
{
    private readonly CurrencyStringFormatter _currencyStringFormatter = currencyStringFormatter ?? DefaultCurrencyStringFormatter;

    /// <summary>Two capitals, "XX" when unknown.</summary>
    public string CountryCode { get; } = countryCode;

    /// <summary>Three capitals, "XXX" when unknown.</summary>
    public string CurrencyCode { get; } = currencyCode;

    public string FormatCurrencyString(decimal amount) => _currencyStringFormatter(amount);

    private static string DefaultCurrencyStringFormatter(decimal amount) => amount.ToString("C", CultureInfo.CurrentCulture);
}
