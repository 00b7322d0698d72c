using Orvel.Gameplay.Tracks;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.Menu;

/// <summary>Cars that drive their laps for show. Nobody wins: the lead changes now and then, and whoever takes it does so with a boost.</summary>
public sealed partial class LapShow : Behaviour
{
    /// <summary>The pieces of a closed track in driving order; the cars start on the first one.</summary>
    [Copied] public List<DoublePathGenerator> Pieces = [];

    [Copied] public List<ShowRacer> Racers = [];

    /// <summary>In tiles a second.</summary>
    [Copied] public float CruiseSpeed = 2.3f;

    /// <summary>How far the leader gets ahead, in tiles.</summary>
    [Copied] public float Lead = 0.48f;

    /// <summary>Seconds until the lead changes.</summary>
    [Copied] public float LeadTime = 7f;

    private const float JoinDistance = 0.1f;
    private const float StartRatio = 0.3f;

    private LapRun[] _runs = [];
    private int _leader;
    private float _untilChange;

    /// <summary>How many laps a car has finished.</summary>
    public int LapsOf(int racer) => _runs[racer].Pieces / Pieces.Count;

    /// <summary>How far a car has come, in tiles along the middle of the road.</summary>
    public float ProgressOf(int racer) => _runs[racer].Progress;

    protected override void OnFirstFrame()
    {
        for (var i = 0; i < Pieces.Count; i++) Join(Pieces[i].m_TrackPieceComponent!.m_TrackPiece, Pieces[(i + 1) % Pieces.Count].m_TrackPieceComponent!.m_TrackPiece);
        _runs = new LapRun[Racers.Count];
        for (var i = 0; i < _runs.Length; i++) _runs[i] = new LapRun(Racers[i], CruiseSpeed);
        foreach (var run in _runs) run.PlaceOn(Pieces[0], StartRatio);
        _untilChange = LeadTime * 0.4f;
    }

    protected override void OnFrame()
    {
        _untilChange -= Clock.Delta;
        if (_untilChange <= 0f)
        {
            _leader = (_leader + 1) % _runs.Length;
            _runs[_leader].Boost();
            _untilChange = LeadTime * Randoms.Effects.Range(0.8f, 1.3f);
        }

        var middle = 0f;
        foreach (var run in _runs) middle += run.Progress / _runs.Length;
        for (var i = 0; i < _runs.Length; i++)
        {
            var place = i == _leader ? Lead * 0.5f : -Lead * 0.5f;
            _runs[i].Drive(CruiseSpeed, place - (_runs[i].Progress - middle));
        }
    }

    private static void Join(TrackPiece piece, TrackPiece next)
    {
        foreach (var anchor in piece.AnchorPoints)
            foreach (var other in next.AnchorPoints)
                if (Vector3.Distance(anchor.AnchorPosition.Position, other.AnchorPosition.Position) <= JoinDistance) piece.AssignPathAnchors(anchor, other);
    }
}
