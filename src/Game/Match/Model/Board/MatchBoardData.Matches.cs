using System.Numerics;

namespace Orvane.Zarkona.Model;

/// <summary>Finds what is matched: splits the board into groups of equal neighbours and carves the rules' shapes out of them.</summary>
public sealed partial class MatchBoardData
{
    // The cells of a group form a chain, in the order in which they joined. Scratch space of one scan.
    readonly int[] groupOf, nextInGroup, groupHead, groupTail;
    readonly int[] members, covered;
    readonly bool[] isCovered;

    /// <summary>Looks over the board without changing it. A preview tells nobody.</summary>
    public MatchReport GenerateMatches(bool isPreview)
    {
        var report = new MatchReport();
        if (!usesMasks)
        {
            int groups = FindConnectedGroups(among: ulong.MaxValue);
            for (int group = 0; group < groups; group++)
                CarveGroup(group, report);
        }
        else if (FindLines() is var lines && lines != 0)
        {
            // Every default shape is made of lines, so groups without one can be passed over.
            ulong elementsWithLines = 0;
            for (int i = 0; i < linesByElement.Length; i++)
                elementsWithLines |= linesByElement[i] == 0 ? 0 : cellsByElement[i];
            FindConnectedGroups(elementsWithLines);
            ulong groupsWithLines = 0;
            for (; lines != 0; lines &= lines - 1)
                groupsWithLines |= 1UL << groupOf[BitOperations.TrailingZeroCount(lines)];
            for (; groupsWithLines != 0; groupsWithLines &= groupsWithLines - 1)
                CarveGroup(BitOperations.TrailingZeroCount(groupsWithLines), report);
        }

        if (!isPreview)
            SendMarked(report.matchGroups);
        ResolveSpecialTiles(report, isPreview);
        return report;
    }

    void SendMarked(List<MatchReport.MatchGroup> groups) =>
        OnModelEvent?.Invoke(new ModelEventBoardMarkMatchGroup([.. groups]));

    /// <summary>
    /// Numbers the groups in the order of their first cell; a group that was merged into another has no head.
    /// The mask may leave out whole elements; boards with more cells than it has bits leave out none.
    /// </summary>
    int FindConnectedGroups(ulong among)
    {
        int groups = 0;
        for (int x = 0, cell = 0; x < SizeX; x++)
            for (int y = 0; y < SizeY; y++, cell++)
            {
                groupOf[cell] = -1;
                if ((among >> cell & 1) == 0 || tiles[cell].IsEmpty)
                    continue;
                var element = tiles[cell].element;
                int group = -1;
                if (x > 0 && tiles[cell - SizeY].element == element)
                    Append(cell, group = groupOf[cell - SizeY]);
                if (y > 0 && tiles[cell - 1].element == element)
                {
                    int lower = groupOf[cell - 1];
                    if (group < 0)
                        Append(cell, group = lower);
                    else if (group != lower)
                        Merge(lower, group);
                }
                if (group < 0)
                {
                    groupOf[cell] = groups;
                    groupHead[groups] = groupTail[groups] = cell;
                    nextInGroup[cell] = -1;
                    groups++;
                }
            }
        return groups;
    }

    void Append(int cell, int group)
    {
        nextInGroup[groupTail[group]] = cell;
        groupTail[group] = cell;
        nextInGroup[cell] = -1;
        groupOf[cell] = group;
    }

    void Merge(int group, int into)
    {
        for (int cell = groupHead[group]; cell >= 0; cell = nextInGroup[cell])
            groupOf[cell] = into;
        nextInGroup[groupTail[into]] = groupHead[group];
        groupTail[into] = groupTail[group];
        groupHead[group] = -1;
    }

    void CarveGroup(int group, MatchReport report)
    {
        int count = 0;
        for (int cell = groupHead[group]; cell >= 0; cell = nextInGroup[cell])
            members[count++] = cell;

        while (count > 2 && FindBestShape(group, count, out int anchor, out int coveredCount) is { } rule)
        {
            var core = new MatchBoardTile[rule.Pattern.Length];
            for (int i = 0; i < core.Length; i++)
            {
                int cell = anchor + rule.Pattern[i].x * SizeY + rule.Pattern[i].y;
                core[i] = RecordOf(cell);
                groupOf[cell] = -1;
            }
            report.AddMatchGroup(new(++lastMatchGroupId, rule)
            {
                coreMatch = core,
                absorbedMatch = rule.AbsorbRestOfGroup ? TakeCovered(group, coveredCount) : null,
            });

            int left = 0;
            for (int i = 0; i < count; i++)
                if (groupOf[members[i]] == group)
                    members[left++] = members[i];
            count = left;
        }
    }

    /// <summary>The first rule that fits anywhere wins, at the first cell where it fits. Collects the cells that any rule covers.</summary>
    MatchRule? FindBestShape(int group, int count, out int anchor, out int coveredCount)
    {
        int best = MatchRules.Length;
        (anchor, coveredCount) = (-1, 0);
        for (int i = 0; i < count; i++)
            for (int rule = 0; rule < MatchRules.Length; rule++)
            {
                var pattern = MatchRules[rule].Pattern;
                if (pattern.Length > count || !Fits(pattern, members[i], group))
                    continue;
                foreach (var offset in pattern)
                {
                    int cell = members[i] + offset.x * SizeY + offset.y;
                    if (!isCovered[cell])
                        covered[coveredCount++] = cell;
                    isCovered[cell] = true;
                }
                if (rule < best)
                    (best, anchor) = (rule, members[i]);
            }
        for (int i = 0; i < coveredCount; i++)
            isCovered[covered[i]] = false;
        return anchor < 0 ? null : MatchRules[best];
    }

    bool Fits(VecInt2[] pattern, int anchor, int group)
    {
        var position = positions[anchor];
        foreach (var offset in pattern)
            if (!IsTilePositionOnBoard(position + offset) || groupOf[anchor + offset.x * SizeY + offset.y] != group)
                return false;
        return true;
    }

    MatchBoardTile[] TakeCovered(int group, int coveredCount)
    {
        int count = 0;
        for (int i = 0; i < coveredCount; i++)
            if (groupOf[covered[i]] == group)
                covered[count++] = covered[i];
        if (count == 0)
            return [];
        var taken = new MatchBoardTile[count];
        for (int i = 0; i < count; i++)
        {
            taken[i] = RecordOf(covered[i]);
            groupOf[covered[i]] = -1;
        }
        return taken;
    }
}
