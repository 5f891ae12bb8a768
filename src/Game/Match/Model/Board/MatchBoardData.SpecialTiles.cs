namespace Orvane.Zarkona.Model;

/// <summary>Special tiles go off when they are matched and take their area with them, one wave after the other.</summary>
public sealed partial class MatchBoardData
{
    /// <summary>The first five are the crest's plus sign, all nine the bomb's square.</summary>
    static readonly VecInt2[] areaOffsets =
        [new(0, 0), new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];

    void ResolveSpecialTiles(MatchReport report, bool isPreview)
    {
        while (report.pendingSpecialTiles.Count > 0)
        {
            var wave = report.pendingSpecialTiles;
            report.pendingSpecialTiles = [];
            var groups = new List<MatchReport.MatchGroup>();
            foreach (var tile in wave)
            {
                var group = ActivateSpecialMatches(tile.position, report);
                if (group.absorbedMatch!.Length == 0)
                    continue;
                report.AddMatchGroup(group);
                groups.Add(group);
            }
            if (!isPreview)
                SendMarked(groups);
        }
    }

    /// <summary>The group of the tiles that the special tile at the position takes along: those of its area that are not matched yet.</summary>
    MatchReport.MatchGroup ActivateSpecialMatches(VecInt2 position, MatchReport report)
    {
        Span<int> area = stackalloc int[tiles.Length];
        int cell = position.x * SizeY + position.y;
        area = area[..FindArea(cell, area)];

        var taken = new List<MatchBoardTile>();
        var all = new MatchBoardTile[area.Length];
        for (int i = 0; i < area.Length; i++)
        {
            all[i] = RecordOf(area[i]);
            if (!report.IsTileMatched(all[i].position))
                taken.Add(all[i]);
        }
        bool showsArea = tiles[cell].tileType is TileType.Crest or TileType.LineBombH;
        return new(++lastMatchGroupId, MatchRule.SpecialGroup)
        {
            absorbedMatch = [.. taken],
            specialMatch = showsArea ? (RecordOf(cell), all) : null,
        };
    }

    /// <summary>Writes down the cells that go with the special tile and answers their number.</summary>
    int FindArea(int cell, Span<int> area)
    {
        int count = 0;
        var (position, tile) = (positions[cell], tiles[cell]);
        switch (tile.tileType)
        {
            case TileType.Crest or TileType.Bomb3x3:
                foreach (var offset in areaOffsets.AsSpan(0, tile.tileType == TileType.Crest ? 5 : 9))
                    if (!TileAt(position + offset).IsEmpty)
                        area[count++] = cell + offset.x * SizeY + offset.y;
                break;
            case TileType.LineBombH:
                for (int other = position.y; other < tiles.Length; other += SizeY)
                    if (!tiles[other].IsEmpty)
                        area[count++] = other;
                break;
            case TileType.LineBombV:
                for (int other = cell - position.y; other < cell - position.y + SizeY; other++)
                    if (!tiles[other].IsEmpty)
                        area[count++] = other;
                break;
            case TileType.Diamond:
                for (int other = 0; other < tiles.Length; other++)
                    if (tiles[other].element == tile.element)
                        area[count++] = other;
                break;
        }
        return count;
    }

    /// <summary>Sets a special tile off directly; none when there is none at the position.</summary>
    public MatchReport? ActivateSpecialTile(VecInt2 tilePosition)
    {
        if (!CheckIsValidActivation(tilePosition))
            return null;
        var report = new MatchReport();
        return Announce(report, ActivateSpecialMatches(tilePosition, report));
    }

    /// <summary>Matches the tiles at the positions, whatever they are. Positions without a tile are passed over.</summary>
    public MatchReport CustomElimination(IEnumerable<VecInt2> targetPositions)
    {
        var targets = new List<MatchBoardTile>();
        foreach (var position in targetPositions)
            if (TileAt(position) is { IsEmpty: false } tile)
                targets.Add(new(position, tile));
        return Announce(new(), new(++lastMatchGroupId, MatchRule.SpecialGroup) { absorbedMatch = [.. targets] });
    }

    MatchReport Announce(MatchReport report, MatchReport.MatchGroup group)
    {
        report.AddMatchGroup(group);
        SendMarked(report.matchGroups);
        ResolveSpecialTiles(report, isPreview: false);
        return report;
    }
}
