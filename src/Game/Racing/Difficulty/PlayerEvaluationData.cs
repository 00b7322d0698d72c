namespace Orvel.Racing.Races;

/// <summary>What the computer knows of the child it races against.</summary>
public sealed class PlayerEvaluationData
{
    /// <summary>Over the last few seconds of driving.</summary>
    public float AverageTapRatePerSecond { get; set; }

    /// <summary>The computer aims at the child's speed times this.</summary>
    public float DifficultyAdjustment { get; set; }

    /// <summary>How far the child filled the start blast, 0 to 1.</summary>
    public float InitialBoostPercentage { get; set; }

    private static PlayerEvaluationConfiguration Limits => PlayerEvaluationConfiguration.Instance;

    public bool IsPlayerTapBelowMinimumThreshold() => AverageTapRatePerSecond < Limits.AI_MINIMUM_TAPS_PER_SECOND;

    public float GetAITapInterval() => 1f / (IsPlayerTapBelowMinimumThreshold() ? Limits.AI_MINIMUM_TAPS_PER_SECOND : AverageTapRatePerSecond);

    public float GetAIInitialBoostPercentage() =>
        InitialBoostPercentage * Randoms.Game.Range(Limits.INITIAL_BOOST_MINIMUM_VARIANCE, Limits.INITIAL_BOOST_MAXIMUM_VARIANCE);
}
