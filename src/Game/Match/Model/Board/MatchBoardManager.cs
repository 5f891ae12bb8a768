using Orvane.Util;

namespace Orvane.Zarkona.Model;

/// <summary>
/// The board as the rest of a match uses it: every change runs on, cascade after cascade, until the board is quiet.
/// Listeners hear of each step at once, before the board goes on.
/// </summary>
public sealed class MatchBoardManager
{
    readonly MatchBoardOptions options;
    readonly MatchBoardData board;
    ITileGenerator? tileGenerator;
    MatchBoardData.GravityDirection gravityDirection;
    int nextSyncId = 1;

    public MatchBoardManager(MatchBoardOptions? options = null)
    {
        this.options = options ?? MatchBoardOptions.DefaultOptions();
        board = new MatchBoardData(this.options);
    }

    /// <summary>Hears everything that happens on the board. Without listeners the events are not even made.</summary>
    public event Action<IModelEvent>? OnModelEvent
    {
        add => board.OnModelEvent += value;
        remove => board.OnModelEvent -= value;
    }

    /// <summary>For listeners that only want the resolved matches, so that a battle without a view makes no other events.</summary>
    public event Action<ModelEventBoardResolveMatchGroup>? OnMatchGroupsResolved
    {
        add => board.OnMatchGroupsResolved += value;
        remove => board.OnMatchGroupsResolved -= value;
    }

    /// <summary>Called once for each accepted change, when the board is quiet again.</summary>
    public event Action? OnMoveResolveEnd;

    /// <summary>Called before the board is filled for the first time.</summary>
    public event Action<MatchBoardOptions>? OnViewSetup;

    /// <summary>The board's random stream, given at initialization.</summary>
    public RandomUtil.Generator randomGenerator { get; private set; } = null!;

    public void InitializeBoard(RandomUtil.Generator generator)
    {
        randomGenerator = generator;
        tileGenerator = new TileGeneratorPseudoRandom(generator);
        nextSyncId = 1;
        OnViewSetup?.Invoke(options);
        board.InitializeBoard(tileGenerator);
    }

    public MatchBoardData GetMatchBoardData() => board;

    public VecInt2 GetBoardSize() => new(board.SizeX, board.SizeY);

    public MatchBoardTile GetBoardTileInfo(VecInt2 position) =>
        board.TileAt(position) is { IsEmpty: false } tile ? new(position, tile) : MatchBoardTile.NoTile;

    public List<MatchBoardTile> BoardQuery(Predicate<MatchBoardTile> condition) => board.BoardQuery(condition);

    public bool IsValidSwapMove(VecInt2 from, VecInt2 to) => board.CheckIsValidMove(from, to);

    public bool IsValidActivateMove(VecInt2 position) => board.CheckIsValidActivation(position);

    /// <summary>Some move that the side could make.</summary>
    public bool GetValidMove(out VecInt2 from, out VecInt2 to) => board.FindPossibleMatchMove(out from, out to);

    public List<(VecInt2 from, VecInt2 to)> GetAllPossibleMoves() => board.FindPossibleMatchMoves(int.MaxValue);

    /// <summary>What the swap would match at once, or none for an illegal one. Nothing changes.</summary>
    public MatchReport? PreviewSwapMove(VecInt2 from, VecInt2 to) => board.MoveTile(from, to, isPreview: true);

    /// <summary>Swaps two tiles; false when the swap is illegal.</summary>
    public bool MakeSwapMove(VecInt2 from, VecInt2 to) => HandleFillAndMatchBoard(board.MoveTile(from, to, isPreview: false), to, from);

    /// <summary>Sets a special tile off; false when there is none.</summary>
    public bool MakeActivateSpecialTileMove(VecInt2 position) => HandleFillAndMatchBoard(board.ActivateSpecialTile(position), position);

    /// <summary>Removes the tiles at the positions for an effect. Answers the id that frames the change in the events.</summary>
    public int MakeCustomTileElimination(IEnumerable<VecInt2> targetPositions)
    {
        int id = StartCustomChange();
        HandleFillAndMatchBoard(board.CustomElimination(targetPositions));
        return EndCustomChange(id);
    }

    /// <summary>Gives tiles another element, and another kind if one is given. Answers the id that frames the change in the events.</summary>
    public int ConvertTile(IEnumerable<VecInt2> tilePositions, TileElement toElement, TileType? tileType = null)
    {
        VecInt2[] positions = [.. tilePositions];
        int id = StartCustomChange();
        board.TileConvert(positions, toElement, tileType);
        HandleFillAndMatchBoard(board.GenerateMatches(isPreview: false), positions);
        return EndCustomChange(id);
    }

    /// <summary>
    /// For the start of every turn: a board on which no move is possible is mixed, or filled anew when that does not help.
    /// Answers whether that was needed. Costs no draw otherwise.
    /// </summary>
    public bool EnsurePossibleMove() => board.EnsurePossibleMove(randomGenerator, tileGenerator!);

    public TileElement GetDefaultAllowedElements() => board.DefaultAllowedElements;

    public TileElement GetCurrentAllowedElements() => board.CurrentAllowedElements;

    public void OverrideAllowedElements(TileElement elements) => board.OverrideAllowedElements(elements);

    public void ResetAllowedElements() => board.ResetAllowedElements();

    public void SetGravityDirection(MatchBoardData.GravityDirection direction) => gravityDirection = direction;

    public MatchBoardData.GravityDirection GetRefillDirection() => gravityDirection;

    public void TutorialSetBoardLayout(IReadOnlyList<TileElement> elements) => board.TutorialSetBoardLayout(elements);

    int StartCustomChange()
    {
        int id = nextSyncId++;
        board.SendSyncId(id, id => new ModelEventSyncIdStart(id));
        return id;
    }

    int EndCustomChange(int id)
    {
        board.SendSyncId(id, id => new ModelEventSyncIdEnd(id));
        return id;
    }

    /// <summary>Resolves, refills and looks again until nothing is matched. A quiet board without a possible move is reshuffled.</summary>
    bool HandleFillAndMatchBoard(MatchReport? report, params ReadOnlySpan<VecInt2> recentMoves)
    {
        if (report == null)
            return false;
        var direction = gravityDirection;
        List<VecInt2> recent = [.. recentMoves];
        while (report.matchGroups.Count > 0)
        {
            int resolveIndex = board.ResolveMatchReport(report, recent);
            board.RefillBoard(direction, tileGenerator!, recent);
            board.SendSyncId(resolveIndex, id => new ModelEventSyncIdResolve(id));
            report = board.GenerateMatches(isPreview: false);
            if (report.matchGroups.Count == 0 && !board.FindPossibleMatchMove(out _, out _))
            {
                board.ReshuffleBoard(randomGenerator);
                report = board.GenerateMatches(isPreview: false);
                recent.Clear();
            }
        }
        OnMoveResolveEnd?.Invoke();
        return true;
    }
}
