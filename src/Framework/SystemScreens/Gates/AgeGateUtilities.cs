using Orvel.Flow;
using Orvel.SystemUi;

namespace Orvel.AgeGates;

public static class AgeGateUtilities
{
    /// <summary>The text of a key, which is looked up in capitals.</summary>
    public static string? GetLocalizedText(string key, string? defaultText) => OTKText.GetLocalizedText(key.ToUpperInvariant(), defaultText);

    /// <summary>The same with the key as its own default.</summary>
    public static string GetLocalizedText(string key) => GetLocalizedText(key, key) ?? key;

    /// <summary>The same for a key with a gap, "{0}".</summary>
    internal static string GetFormattedKeyText(string keyFormat, object filling) => GetLocalizedText(string.Format(null, keyFormat, filling));

    /// <summary>The digit whose key went down in this frame, on the top row or the number pad; -1 for none.</summary>
    internal static int TypedDigit()
    {
        for (var i = 0; i < 10; i++)
            if (Keys.WentDown(Key.Digit1 + i) || Keys.WentDown(Key.Numpad1 + i)) return (i + 1) % 10;
        return -1;
    }

    /// <summary>Keys are for the screen in front, and only while it is open.</summary>
    internal static bool HearsKeys(this Component part) => part.GetInParents<View>() is not { State: not ViewStateId.Opened };

    /// <summary>Shows or hides a part that a screen needn't have.</summary>
    internal static void SetShown(this SceneObject? part, bool isShown) => part.IfExists()?.SetActive(isShown);

    internal static void SetShown(this Component? part, bool isShown) => part.IfExists()?.SceneObject.SetActive(isShown);
}
