/*
 * Formats a finished tally as plain text tables, one after the other. Write hands a single
 * StringBuilder to the section methods, whose order is the order of the tables. Each section
 * builds rows of ready strings, header first, and WriteTable aligns them. Figures go through Share
 * and Percent, which cope with a total of zero and write a decimal point whatever the culture.
 */
using System.Globalization;
using System.Text;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Simulated battles as tables of text.</summary>
public static class SimulationReport
{
    public static string Write(SimulationTally tally)
    {
        var text = new StringBuilder();
        WriteHeroes(text, tally);
        WriteElements(text, tally);
        WriteSides(text, tally);
        WriteLengths(text, tally);
        WriteDamage(text, tally);
        return text.ToString();
    }

    /// <summary>Best first, so that both ends of the table are the ones to look at.</summary>
    static void WriteHeroes(StringBuilder text, SimulationTally tally)
    {
        var rows = new List<string[]> { new[] { "Hero", "Element", "Battles", "Wins", "Casts", "Tile damage", "Skill damage", "Other damage", "Healing" } };
        // The sort is stable, so heroes with equal shares stay in the order of their ids.
        foreach (var (id, hero) in tally.heroes.OrderByDescending(entry => Share(entry.Value.wins, entry.Value.battles)))
        {
            rows.Add([ShortName(id), ElementOf(id).ToString(), hero.battles.ToString(), Percent(hero.wins, hero.battles),
                Each(hero.casts), Each(hero.tileDamage), Each(hero.skillDamage), Each(hero.otherDamage), Each(hero.healing)]);

            // One decimal below an average of 100, none from there on: 250 over 4 battles gives
            // 62.5, 500 gives 125. The 100L keeps the product from overflowing an int.
            string Each(long sum) => Share(sum, hero.battles).ToString(sum < 100L * hero.battles ? "0.0" : "0", CultureInfo.InvariantCulture);
        }
        WriteTable(text, "Heroes, each figure for one battle", rows);
    }

    static void WriteElements(StringBuilder text, SimulationTally tally)
    {
        var rows = new List<string[]> { new[] { "Element", "Heroes", "Wins" } };
        // Wins and battles are summed before dividing, so a hero with more battles weighs more
        // than in a mean of the heroes' shares.
        foreach (var element in tally.heroes.GroupBy(entry => ElementOf(entry.Key)).OrderBy(group => group.Key))
            rows.Add([element.Key.ToString(), element.Count().ToString(),
                Percent(element.Sum(hero => hero.Value.wins), element.Sum(hero => hero.Value.battles))]);
        WriteTable(text, "Elements", rows);
    }

    static void WriteSides(StringBuilder text, SimulationTally tally)
    {
        // Battles that failed have no result and are missing from this total.
        int all = tally.results.Sum();
        WriteTable(text, "Sides",
        [
            ["Winner", "Battles", "Wins"],
            .. new[] { GameEventGameEnd.Result.BottomSideWin, GameEventGameEnd.Result.TopSideWin, GameEventGameEnd.Result.Tie }
                .Select(result => new[] { NameOf(result), tally.results[(int)result].ToString(), Percent(tally.results[(int)result], all) }),
        ]);
    }

    static void WriteLengths(StringBuilder text, SimulationTally tally)
    {
        // When no battle came to an end there is no entry for At to read, so the table is left
        // out.
        if (tally.lengths.Count == 0)
            return;
        int[] sorted = [.. tally.lengths.Order()];
        WriteTable(text, "Turns of a battle, both sides together",
        [
            ["Median", "Shortest", "10% below", "10% above", "Longest"],
            [At(0.5), At(0), At(0.1), At(0.9), At(1)],
        ]);

        // Rounds the index down and does not average: of 10 lengths, At(0.5) reads index 4, the
        // lower of the middle two, and At(0.9) index 8.
        string At(double part) => sorted[(int)(part * (sorted.Length - 1))].ToString();
    }

    static void WriteDamage(StringBuilder text, SimulationTally tally)
    {
        long tiles = tally.heroes.Values.Sum(hero => hero.tileDamage), skills = tally.heroes.Values.Sum(hero => hero.skillDamage);
        long others = tally.heroes.Values.Sum(hero => hero.otherDamage), all = tiles + skills + others;
        WriteTable(text, "Damage",
        [
            ["Done by", "Share"],
            ["Tiles", Percent(tiles, all)],
            ["Skills", Percent(skills, all)],
            ["Answers and shares", Percent(others, all)],
        ]);
    }

    /// <summary>The first column holds names, the others figures.</summary>
    static void WriteTable(StringBuilder text, string title, List<string[]> rows)
    {
        text.Append(title).Append('\n');
        foreach (var row in rows)
        {
            for (int i = 0; i < row.Length; i++)
            {
                // The widest cell of the column, header included. Rows must have equally many
                // cells, or other[i] runs past the end of a shorter one.
                int width = rows.Max(other => other[i].Length);
                text.Append("  ").Append(i == 0 ? row[i].PadRight(width) : row[i].PadLeft(width));
            }
            text.Append('\n');
        }
        text.Append('\n');
    }

    static string ShortName(string id) => id.EndsWith(RandomBattles.HeroSuffix) ? id[..^RandomBattles.HeroSuffix.Length] : id;

    /// <summary>
    /// An id without unit data is grouped under None instead of failing the report.
    /// </summary>
    static TileElement ElementOf(string id) => StarUnitData.GetByTemplateID(id)?.element ?? TileElement.None;

    static string NameOf(GameEventGameEnd.Result result) => result switch
    {
        GameEventGameEnd.Result.BottomSideWin => "Bottom, who begins",
        GameEventGameEnd.Result.TopSideWin => "Top",
        _ => "Nobody",
    };

    static string Percent(long part, long whole) => (100 * Share(part, whole)).ToString("0.0", CultureInfo.InvariantCulture) + "%";

    /// <summary>
    /// The cast comes before the division, which would otherwise cut 1 of 2 down to 0.
    /// </summary>
    static double Share(long part, long whole) => whole == 0 ? 0 : (double)part / whole;
}
