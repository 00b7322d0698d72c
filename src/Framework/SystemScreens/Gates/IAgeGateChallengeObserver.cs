namespace Orvel.AgeGates;

/// <summary>Hears of each question and each attempt at a gate.</summary>
public interface IAgeGateChallengeObserver
{
    void OnChallengeAttempted(AgeGate gate, string input);

    void OnChallengePresented(AgeGate gate);

    void OnChallengeResponseReceived(AgeGate gate, AgeGateChallengeResponse response);
}
