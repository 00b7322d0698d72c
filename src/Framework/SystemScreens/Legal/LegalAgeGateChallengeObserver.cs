using Orvel.AgeGates;
using Orvel.Analytics;

namespace Orvel.Legal;

/// <summary>Reports what happens at the gate before the legal notice.</summary>
public sealed class LegalAgeGateChallengeObserver : IAgeGateChallengeObserver
{
    public const string ContextID = "Eula";

    private int _attemptCount;
    private string _attemptInput = "";
    private DateTime _initialChallengeTime;

    /// <summary>The key of the gate's title.</summary>
    public string InstructionKey { get; set; } = "";

    public void OnChallengeAttempted(AgeGate gate, string input)
    {
        _attemptInput = input;
        _attemptCount = _attemptCount + 1;
    }

    public void OnChallengePresented(AgeGate gate)
    {
        _attemptInput = "";
        if (_attemptCount > 0) return;
        _initialChallengeTime = Device.Platform.UtcNow;
        Send("OpenMathGate", gate, []);
    }

    public void OnChallengeResponseReceived(AgeGate gate, AgeGateChallengeResponse response)
    {
        var success = response == AgeGateChallengeResponse.Success ? "TRUE" : "FALSE";
        Send("AttemptMathGate", gate,
            new() { ["attempt_count"] = $"{_attemptCount}", ["attempt_success"] = success, ["gate_value_input"] = _attemptInput });
        if (response is AgeGateChallengeResponse.Fail or AgeGateChallengeResponse.Success)
            Send("CloseMathGate", gate,
                new()
                {
                    ["close_reason"] = response.ToString(),
                    ["duration"] = $"{(int)(Device.Platform.UtcNow - _initialChallengeTime).TotalSeconds}",
                });
    }

    private void Send(string name, AgeGate gate, Dictionary<string, string?> facts)
    {
        ArgumentNullException.ThrowIfNull(gate);
        facts["gate_type"] = ContextID;
        facts["gate_value_shown"] = gate.Challenge?.Prompt ?? "";
        facts["math_type"] = gate.ChallengeType.ToString();
        facts["text_string_id"] = InstructionKey;
        OrvelTelemetry.LogEvent(name, facts);
    }
}
