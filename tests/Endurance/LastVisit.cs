namespace Orvel.Endurance;

/// <summary>
/// A visit to the builder in which the power fails in the middle of something, and so late that the next evening most of it must be there. It goes to
/// an old track, to a new one, or to one in the place of a track that was just blown up.
/// </summary>
internal sealed class LastVisit
{
    /// <summary>Seconds of a slow hand, and of a child who can't decide on a name.</summary>
    private const float LongestDrag = 15f, LongestName = 12f;

    /// <summary>Seconds from a touch to the draft of a board that had one, and how far from that moment the power may fail.</summary>
    private const float DraftDelay = 3f, AroundDraft = 0.1f;

    private const int FewestChanges = 3, MostChanges = 5;

    private readonly RandomSource _random;
    private readonly Session _game;
    private readonly Child _child;
    private readonly Games _games;
    private string _id = "";
    private StageElementsAccessor _stage = null!;

    /// <summary>From the menu.</summary>
    public LastVisit(RandomSource random, Session game, Child child, Games games)
    {
        _random = random;
        _game = game;
        _child = child;
        _games = games;
        var hasTracks = Boards.SavedTracks.Count > 0;
        if (hasTracks && random.Value < 0.5f) Open(Boards.Pick(random, Boards.SavedTracks).StageId);
        else Begin(hasTracks && random.Value < 0.5f ? games.BlowUp() : Boards.EmptySlot!);
    }

    /// <param name="cutWithin">Hears after how many seconds the power fails.</param>
    public void Play(Action<float> cutWithin)
    {
        for (var changes = _random.Range(FewestChanges, MostChanges + 1); changes > 0; changes--)
        {
            if (_games.OnBoard.Change(_id, _stage) && _child.IsBuilding) continue;

            // A finger has found the way out. Of a new board only what fingers do is kept, so it needs some.
            _child.GoHome();
            Begin(Boards.EmptySlot!);
            changes = MostChanges + 1;
        }

        switch (_random.Range(0, 5))
        {
            case 0:
                Drag(BoardPlay.Curve);
                break;
            case 1:
                var thing = _games.OnBoard.AnyThing(_stage);
                _game.Try($"tap {thing}");
                Drag(thing);
                break;
            case 2:
                _games.OnBoard.TakePaint();
                Drag(_games.OnBoard.AnyTile());
                break;
            case 3:
                Boards.FillForRace(_stage, _random);
                _child.TapUntil("Race", () => !_child.IsBuilding);
                cutWithin(_random.Range(0f, LongestName));
                break;
            default:
                _game.Do($"wait {DraftDelay + 1f}");
                _game.Try($"drag {BoardPlay.Curve} {_games.OnBoard.AnyTile()} 0.5");
                cutWithin(DraftDelay + _random.Range(-AroundDraft, AroundDraft));
                break;
        }

        _game.Do($"wait {LongestDrag}");

        void Drag(string from)
        {
            cutWithin(_random.Range(0.3f, LongestDrag));
            _game.Try($"drag {from} {_games.OnBoard.AnyTile()} {LongestDrag}");
        }
    }

    private void Open(string id)
    {
        _id = id;
        _stage = _games.Open(id);
    }

    private void Begin(string id)
    {
        Open(id);
        Boards.Fill(_stage, _random);
    }
}
