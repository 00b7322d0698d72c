using Orvel.Content.Tests.Boards;

namespace Orvel.Endurance;

/// <summary>
/// The boards that stood at rest during the present visit to the builder. A power cut may take what a child did in its last seconds, and no more.
/// </summary>
internal sealed class LastBoards(Session game)
{
    /// <summary>Seconds between two looks. A stroke of paint changes the board with each frame.</summary>
    private const double Interval = 0.25;

    /// <summary>Seconds of work that may be lost; the game keeps a draft three after a touch.</summary>
    private const double MostLost = 6;

    private readonly List<(double Seconds, string? Board)> _boards = [];
    private StageElementsAccessor? _stage;
    private double _next;

    /// <summary>All of the visit to a stage; null for one on which nothing stood.</summary>
    public IEnumerable<string?> On(StageElementsAccessor stage) => stage == _stage ? _boards.Select(static look => look.Board).Distinct() : [];

    /// <summary>What may be there after a power cut; null when the board before the visit may be as well.</summary>
    public IReadOnlyCollection<string>? AfterPowerCut(StageElementsAccessor stage)
    {
        var builder = stage.GameStateManager.BuilderModeContext!;

        // What is saved is on the disk.
        if (builder.CurrentState is BuilderModeRacingSelectionState or BuilderModeSaveMapState { HasSaved: true })
            return [stage.GridObjectManager.Describe()];
        if (!builder.IsBuilding) return null;

        // While a piece is held, no draft is kept.
        var known = stage == _stage ? _boards.FindLastIndex(look => look.Seconds <= _boards[^1].Seconds - MostLost) : -1;
        if (known < 0 || _boards[known..].Exists(static look => look.Board is null)) return null;
        return [.. _boards[known..].Select(static look => look.Board!)];
    }

    /// <summary>What is in a hand comes down where it was, or isn't there yet; what the board has refused is still going.</summary>
    public static bool IsAtRest(GridObjectManager board) => board.SelectedGridObject is null &&
        board.SnappingGridObjects.Concat(board.FreeformGridObjects).All(IsAccepted);

    /// <summary>Without an end to stand at, the finish line is parked beside the board.</summary>
    public static bool IsAccepted(GridObject thing) => thing.IsAttachedToGrid || !thing.m_IsSavable;

    /// <summary>To be called after each frame.</summary>
    public void Look()
    {
        // The game's seconds pass faster than the disk's.
        TrackDraft.FinishWriting();
        if (game.Seconds < _next) return;
        _next = game.Seconds + Interval;
        var stage = game.Stage;
        if (stage?.GameStateManager.BuilderModeContext.IfExists() is not { IsBuilding: true } builder) return;
        if (builder.CurrentState is BuilderModePaintingState) _next = 0;
        if (stage != _stage) _boards.Clear();
        _stage = stage;
        if (IsAtRest(stage.GridObjectManager))
            _boards.Add((game.Seconds, stage.GridObjectManager.IsEmptyMap() ? null : stage.GridObjectManager.Describe()));
    }
}
