namespace Orvel.Racing.TrackPieces;

/// <summary>A field of mines that all pop at once, and strike nobody until they have come back.</summary>
public sealed partial class FloatingMinesKnockedOutEffect : ExplosiveKnockedOutEffect
{
    [Copied] public List<FloatingMine> m_FloatingMines = [];

    protected override void TriggerKnockOutEffect(VehicleComponent vehicleComponent)
    {
        base.TriggerKnockOutEffect(vehicleComponent);
        m_IsEnabled = false;
        foreach (var mine in m_FloatingMines) mine.HideMinefield();
    }

    protected override void ResetEffect()
    {
        base.ResetEffect();
        m_IsEnabled = true;
        foreach (var mine in m_FloatingMines) mine.ResetAnimation();
    }
}
