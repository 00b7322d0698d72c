using Orvel.Saving;

namespace Orvel.AgeGates;

/// <summary>The year in which the player was born, if a gate has asked for it.</summary>
public sealed class UserInfo
{
    /// <summary>What the player of a run has until the advertisements' configuration says otherwise.</summary>
    public const int DefaultAdulthoodAge = 14;

    /// <summary>With 0 everybody counts as underage.</summary>
    public int AdulthoodAge { get; set; }

    public int BirthYear { get; set; }

    public int Age => GetAgeInYears(BirthYear);

    public bool IsUnderage => AdulthoodAge < 1 || Age < 1 || Age < AdulthoodAge;

    public static int GetAgeInYears(int birthYear) => birthYear < 0
        ? throw new ArgumentOutOfRangeException(nameof(birthYear), "birthYear cannot be negative.")
        : Math.Max(0, Device.LocalNow.Year - birthYear);

    public void Load(SaveManager manager)
    {
        ArgumentNullException.ThrowIfNull(manager);
        BirthYear = manager.Load(SaveManagerKeys.BirthYear, 0);
    }

    public void Save(SaveManager manager)
    {
        ArgumentNullException.ThrowIfNull(manager);
        manager.Save(SaveManagerKeys.BirthYear, BirthYear);
    }

    public static class SaveManagerKeys
    {
        public const string BirthYear = "BIRTHYEAR";
    }
}
