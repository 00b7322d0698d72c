namespace Orvel.Racing.Payoff;

/// <summary>Lights the stadium behind the podiums as for a race.</summary>
public sealed partial class PayoffStadium : Behaviour
{
    [Copied] public Stadium m_Stadium = null!;

    [Copied] public SkyBoxAmbienceHandler m_Ambience = null!;

    protected override void OnFirstFrame()
    {
        m_Ambience.Initialize(m_Stadium.m_StadiumAnchors, m_Stadium.m_StadiumSkyBoxData);
        m_Ambience.SetToRacingMode();
        m_Stadium.ShowAs(eGameState.RACE_MODE);
    }
}
