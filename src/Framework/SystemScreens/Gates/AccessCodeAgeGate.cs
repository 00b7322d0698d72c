using Orvel.Attributes;
using Orvel.Patterns.Singleton;

namespace Orvel.AgeGates;

/// <summary>A gate that only those pass who know a code.</summary>
[ResourcePath("Security/AccessCodeAgeGate")]
public sealed partial class AccessCodeAgeGate : ScriptableSingleton<AccessCodeAgeGate>
{
    /// <summary>Five digits. While there are none, nobody passes.</summary>
    [Copied] public string AccessCode { get; set; } = "";

    public static void Show(Action? onSuccess)
    {
        var gate = new AgeGateBuilder
        {
            ShowLeavingAgeGate = false,
            ChallengeType = AgeGateChallengeType.AccessCode,
            ForceBuilderChallengeType = true,
        };
        gate.Succeeded += onSuccess;
        gate.ShowAgeGate();
    }
}
