using System.Globalization;

namespace Orvel.Framework.Tests.Foundation;

/// <summary>A language in which 1.5 reads as 15: text for machines must not care.</summary>
internal static class German
{
    public static T Run<T>(Func<T> work)
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            return work();
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }
}
