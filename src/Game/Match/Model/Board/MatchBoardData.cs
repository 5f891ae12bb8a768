namespace Orvane.Zarkona.Model;

/// <summary>
/// The grid of a match and everything that happens on it. All walks over the board go column by column, from row 0 up,
/// because the order of tiles, draws and moves is part of what a replay repeats.
/// </summary>
public sealed partial class MatchBoardData
{
    public enum GravityDirection
    {
        /// <summary>Tiles fall toward row 0.</summary>
        TopToBottom = 0,
        BottomToTop = 1,
    }

    readonly TileData[] tiles;
    readonly VecInt2[] positions;
    readonly bool hasSquareRules;
    int nextTileId;
    uint lastMatchGroupId;
    int nextResolveIndex;

    public MatchBoardData(MatchBoardOptions options)
    {
        SizeX = options.sizeX;
        SizeY = options.sizeY;
        DropGapTime = options.dropGapTime;
        AllowDiagonalMovement = options.allowDiagonalMovement;
        DefaultAllowedElements = CurrentAllowedElements = options.tileElements;
        MatchRules = options.rules;
        hasSquareRules = Array.Exists(MatchRules, rule => rule.IsSquareMatching);

        int cells = SizeX * SizeY;
        tiles = new TileData[cells];
        Array.Fill(tiles, TileData.Empty);
        positions = new VecInt2[cells];
        for (int cell = 0; cell < cells; cell++)
            positions[cell] = new(cell / SizeY, cell % SizeY);

        (moveKeys, movesOfKey) = (new int[cells], new MovesOfCell[cells]);
        (groupOf, nextInGroup) = (new int[cells], new int[cells]);
        (groupHead, groupTail) = (new int[cells], new int[cells]);
        (members, covered, isCovered) = (new int[cells], new int[cells], new bool[cells]);
        usesMasks = cells <= 64 && MatchRules == MatchRule.Defaults;
        rowsBelowTopTwo = MaskOfRowsBelowTopTwo();
    }

    /// <summary>Hears everything that happens on the board. While nobody listens no events are made.</summary>
    public event Action<IModelEvent>? OnModelEvent;

    /// <summary>Hears only of resolved matches, after the listeners of everything.</summary>
    public event Action<ModelEventBoardResolveMatchGroup>? OnMatchGroupsResolved;

    /// <summary>Lets the manager frame its changes in the same stream.</summary>
    internal void SendSyncId(int syncId, Func<int, ModelEventSyncId> makeEvent) => OnModelEvent?.Invoke(makeEvent(syncId));

    public int SizeX { get; }

    public int SizeY { get; }

    public float DropGapTime { get; }

    public bool AllowDiagonalMovement { get; }

    public MatchRule[] MatchRules { get; }

    public TileElement DefaultAllowedElements { get; }

    /// <summary>The elements that new tiles may have for now.</summary>
    public TileElement CurrentAllowedElements { get; private set; }

    public void OverrideAllowedElements(TileElement elements) => CurrentAllowedElements = elements;

    public void ResetAllowedElements() => CurrentAllowedElements = DefaultAllowedElements;

    public bool IsTilePositionOnBoard(int x, int y) => (uint)x < (uint)SizeX && (uint)y < (uint)SizeY;

    public bool IsTilePositionOnBoard(VecInt2 position) => IsTilePositionOnBoard(position.x, position.y);

    /// <summary>An empty tile stands for an empty cell and for one outside the board.</summary>
    public TileData TileAt(int x, int y) => IsTilePositionOnBoard(x, y) ? tiles[x * SizeY + y] : TileData.Empty;

    public TileData TileAt(VecInt2 position) => TileAt(position.x, position.y);

    public TileData TileById(int tileId, out int x, out int y)
    {
        for (int cell = 0; cell < tiles.Length; cell++)
            if (tiles[cell].id == tileId && !tiles[cell].IsEmpty)
            {
                (x, y) = (positions[cell].x, positions[cell].y);
                return tiles[cell];
            }
        (x, y) = (-1, -1);
        return TileData.Empty;
    }

    public List<MatchBoardTile> BoardQuery(Predicate<MatchBoardTile> condition)
    {
        var found = new List<MatchBoardTile>();
        for (int cell = 0; cell < tiles.Length; cell++)
            if (!tiles[cell].IsEmpty && RecordOf(cell) is var tile && condition(tile))
                found.Add(tile);
        return found;
    }

    /// <summary>One number for the whole grid: boards that went through the same match have the same.</summary>
    public ulong GetFingerprint()
    {
        ulong hash = 14695981039346656037;
        foreach (var tile in tiles)
            hash = (hash ^ ((ulong)(uint)tile.id << 16 | (uint)tile.tileType << 8 | (byte)tile.element)) * 1099511628211;
        return hash;
    }

    /// <summary>Special tiles can be set off directly.</summary>
    public bool CheckIsValidActivation(VecInt2 position) => TileAt(position) is { IsEmpty: false, tileType: not TileType.BasicTile };

    /// <summary>Neighbours may change places when one of them completes a line there.</summary>
    public bool CheckIsValidMove(VecInt2 fromPosition, VecInt2 toPosition)
    {
        var (from, to) = (TileAt(fromPosition), TileAt(toPosition));
        if (from.IsEmpty || to.IsEmpty)
            return false;
        int dx = Math.Abs(fromPosition.x - toPosition.x), dy = Math.Abs(fromPosition.y - toPosition.y);
        if (dx > 1 || dy > 1 || (dx == 1 && dy == 1 && !AllowDiagonalMovement))
            return false;
        return CompletesMatch(toPosition, fromPosition, from.element) || CompletesMatch(fromPosition, toPosition, to.element);
    }

    /// <summary>Whether the element would be matched at the position. The cell it comes from will hold the other tile and does not count.</summary>
    bool CompletesMatch(VecInt2 position, VecInt2 origin, TileElement element)
    {
        if (CountAlong(1, 0) + CountAlong(-1, 0) >= 2 || CountAlong(0, 1) + CountAlong(0, -1) >= 2)
            return true;
        return hasSquareRules && (IsSquare(1, 1) || IsSquare(-1, 1) || IsSquare(1, -1) || IsSquare(-1, -1));

        bool Agrees(int dx, int dy)
        {
            var cell = new VecInt2(position.x + dx, position.y + dy);
            return cell != origin && TileAt(cell).element == element;
        }

        int CountAlong(int dx, int dy) => !Agrees(dx, dy) ? 0 : Agrees(2 * dx, 2 * dy) ? 2 : 1;

        bool IsSquare(int dx, int dy) => Agrees(dx, 0) && Agrees(0, dy) && Agrees(dx, dy);
    }

    MatchBoardTile RecordOf(int cell) => new(positions[cell], tiles[cell]);

    void Put(int cell, TileData tile)
    {
        tiles[cell] = tile;
        masksAreStale = true;
    }

    TileData NewTile(TileType tileType, TileElement element) => new(nextTileId++, tileType, element);
}
