/*
 * Builds the flat list of rows that a board shows, each with its kind, height and the content that
 * its kind needs. The factory methods keep these three matched, and the content can be set only in
 * here. InBrackets weaves entries and brackets into one list in a single pass, for SeasonBoards
 * and UILeaderboardRankChangeView alike.
 */
using Orvane.Leaderboard;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.UI.MetaUI;

/// <summary>One line of a board's list, with what its widget is handed.</summary>
public sealed record BoardRow(BoardRow.CellType Type, float Height)
{
    public enum CellType { None = 0, Empty = 1, Entry = 2, Tier = 3, PrevSeason = 4 }

    public LeaderboardEntry? Entry { get; private init; }
    public int Rank { get; private init; }
    public OrvLeaderboardRank? Bracket { get; private init; }

    /// <summary>A bracket without rows below it.</summary>
    public bool IsDisplayRanks { get; private init; }

    public SoloLeaderboardEntry[]? Best { get; private init; }
    public string? Words { get; private init; }

    public bool IsOwn => Entry != null && Entry.GetUid() == (Entry is SoloLeaderboardEntry ? CurrentPlayer.uid : UILeaderboardEntry.OwnGuildUid);

    public static BoardRow Of(LeaderboardEntry entry, int rank) => new(CellType.Entry, Sizes.RowHeight) { Entry = entry, Rank = rank };

    public static BoardRow OfLastSeason(SoloLeaderboardEntry[] best) => new(CellType.PrevSeason, UILeaderboardPrevSeason.Height) { Best = best };

    public static BoardRow Empty(string term) => new(CellType.Empty, Sizes.RowHeight) { Words = term };

    /// <summary>Each bracket with its players below it, and then those who are in none.</summary>
    public static List<BoardRow> InBrackets(SoloLeaderboardEntry[]? entries, OrvLeaderboardRank[]? brackets = null)
    {
        List<BoardRow> rows = [];
        // Only the front of this queue is tested, so entries and brackets have to run in the same
        // order of rank. With brackets that hold 1 to 3 and 4 to 10, entries 1, 2 and 5 give
        // bracket, 1, 2, bracket, 5.
        var waiting = new Queue<BoardRow>((entries ?? []).Select(static entry => Of(entry, entry.rank)));
        foreach (var bracket in brackets ?? [])
        {
            bool IsNextIn() => waiting.TryPeek(out var next) && bracket.Holds(next.Rank);

            rows.Add(new(CellType.Tier, UILeaderboardRank.Height) { Bracket = bracket, IsDisplayRanks = !IsNextIn() });
            while (IsNextIn())
                rows.Add(waiting.Dequeue());
        }
        return [.. rows, .. waiting];
    }
}
