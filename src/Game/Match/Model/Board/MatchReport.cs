namespace Orvane.Zarkona.Model;

/// <summary>What one look over the board found: the match groups in order, and the special tiles in them that are still to go off.</summary>
public sealed class MatchReport
{
    public readonly List<MatchGroup> matchGroups = [];
    public List<MatchBoardTile> pendingSpecialTiles = [];

    public void AddMatchGroup(MatchGroup group)
    {
        matchGroups.Add(group);
        QueueSpecialTiles(group.coreMatch);
        QueueSpecialTiles(group.absorbedMatch);
    }

    public bool IsTileMatched(VecInt2 position)
    {
        foreach (var group in matchGroups)
            if (Holds(group.coreMatch, position) || Holds(group.absorbedMatch, position))
                return true;
        return false;
    }

    void QueueSpecialTiles(MatchBoardTile[]? tiles)
    {
        foreach (var tile in tiles ?? [])
            if (tile.tileType != TileType.BasicTile)
                pendingSpecialTiles.Add(tile);
    }

    static bool Holds(MatchBoardTile[]? tiles, VecInt2 position)
    {
        foreach (var tile in tiles ?? [])
            if (tile.position == position)
                return true;
        return false;
    }

    /// <summary>Tiles that are matched together. Never changed once it is made, so events share it.</summary>
    public sealed class MatchGroup(uint matchGroupId, MatchRule matchRuleUsed)
    {
        public readonly uint matchGroupId = matchGroupId;

        public readonly MatchRule matchRuleUsed = matchRuleUsed;

        /// <summary>The cells of the rule's shape, in its order; none for special tiles that go off.</summary>
        public MatchBoardTile[]? coreMatch { get; init; }

        /// <summary>Further tiles that go with them.</summary>
        public MatchBoardTile[]? absorbedMatch { get; init; }

        /// <summary>The crest or horizontal line bomb that went off, and all tiles of its area.</summary>
        public (MatchBoardTile tile, MatchBoardTile[] area)? specialMatch { get; init; }

        public List<MatchBoardTile> GetAllMatchedTiles() => [.. coreMatch ?? [], .. absorbedMatch ?? []];
    }
}
