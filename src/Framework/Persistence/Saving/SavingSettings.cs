using Orvel.Attributes;
using Orvel.Patterns.Singleton;

namespace Orvel.Saving;

/// <summary>The fixed texts that go into signatures and hidden names. With others, what was saved before can't be read any more.</summary>
[ResourcePath(Path)]
public sealed partial class SavingSettings : ScriptableSingleton<SavingSettings>
{
    private const string Path = "Saving/SavingSettings";

    private static readonly PerEngine<SavingSettings> s_standIn = new(() =>
    {
        Log.Warning($"No content lies at \"{Path}\", so what is saved is signed without fixed texts.");
        return Create<SavingSettings>();
    });

    /// <summary>Stands before all that the secure save file's signature covers; 16 letters and digits.</summary>
    [Copied] public string SaveFilePrefix = "";

    /// <summary>Stands behind it; 16 letters and digits.</summary>
    [Copied] public string SaveFileSuffix = "";

    /// <summary>Stands before all that makes the name of an enciphered preference; 16 letters and digits.</summary>
    [Copied] public string PreferencePrefix = "";

    /// <summary>Stands behind it; 16 letters and digits.</summary>
    [Copied] public string PreferenceSuffix = "";

    /// <summary>The program's settings, or empty ones.</summary>
    public static SavingSettings Current => Instance ?? s_standIn.Value;
}
