/*
 * Reads the live events and the board rewards from CSV tables into a BoardsData. Read is the way
 * in; ReadEvent turns a row into an event, and ReadRule turns a cell of words into a rule object,
 * leaving kinds without special arguments to Plain. Combinations that do not go together stop the
 * reading with an exception.
 */
using System.Globalization;
using Orvane.Zarkona;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Quest;

namespace Orvane.Content.Data;

/// <summary>The live events with their rules, and the rewards of milestones and places.</summary>
static class Boards
{
    internal const string File = "server/BoardsData.json";

    /// <summary>Longer than any battle.</summary>
    const string TurnLimit = "99";

    /// <summary>
    /// Fills the object it is given and returns that same one; what is not assigned here stays as
    /// it was.
    /// </summary>
    internal static BoardsData Read(string folder, BoardsData boards)
    {
        // One table holds three lists, told apart by the column "list". A list without rows comes
        // out empty, not as an error.
        var rewards = Table.Read(folder, "board-rewards.csv").ToLookup(row => row["list"]);
        boards.events = [.. Table.Read(folder, "events.csv").Select(ReadEvent)];
        boards.milestones = [.. rewards["milestone"].Select(row => QuestRewardSequenceMilestoneData.Create(row.Item("rewards"), (short)row.Int("number")))];
        (boards.eventBrackets, boards.seasonBrackets) = (Brackets([.. rewards["event"]]), Brackets([.. rewards["season"]]));
        return boards;
    }

    /// <summary>
    /// A row names only the last place of its bracket; the first is one past the row before.
    /// Numbers 1, 3, 10 give the places 1 to 1, 2 to 3 and 4 to 10, so the rows must be in rising
    /// order.
    /// </summary>
    static OrvLeaderboardRank[] Brackets(Row[] rows) => [.. rows.Select((row, index) =>
        OrvLeaderboardRank.Create(index == 0 ? 1 : rows[index - 1].Int("number") + 1, row.Int("number"), row.ItemList("rewards")))];

    static BoardsData.Event ReadEvent(Row row)
    {
        OrvChallengeRule[] rules = [row.Parse("win", ReadRule), row.Parse("battle", ReadRule), row.Parse("other", ReadRule)];
        // The first rule must be the one about winning, since it decides whether the types of the
        // other two may stand beside it.
        if (rules[0] is not OrvChallengeRuleMetaCombat win || !rules.Skip(1).All(other => win.IsOtherRulesAcceptable(other.GetType())))
            throw new ContentException($"events.csv: the rules of {row["event"]} do not go together");
        return new() { name = $"LiveEvents/Names/{row["event"]}", art = $"meta/liveevents/{row["art"]}/textures.hd", rules = rules };
    }

    static OrvChallengeRule ReadRule(string text)
    {
        static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
        static TileElement Element(string word) => Enum.Parse<TileElement>(word);

        // The first word is the kind. Kinds that take names come before the general case, which
        // reads all further words as whole numbers. The third hero may be left out, but a fourth
        // throws. An empty cell ends in the FormatException.
        return text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
        {
            ["NoSpecificColor", var element] => new OrvChallengeRuleNoSpecificColor(Element(element)),
            ["SpecificColor", var fewest, var most, var one, var other] =>
                new OrvChallengeRuleSpecificColor(Number(fewest), Number(most), Element(one), Element(other)),
            ["SpecificHero", var first, var second, .. var third] =>
                new OrvChallengeRuleSpecificHero(Heroes.Id(first), Heroes.Id(second), third.Select(Heroes.Id).SingleOrDefault()),
            [var kind, .. var points] => Plain(kind, Array.ConvertAll(points, Number)),
            _ => throw new FormatException(),
        };
    }

    static OrvChallengeRule Plain(string kind, int[] points)
    {
        // The kind is the end of a class name, so SpecificHero would mean
        // OrvChallengeRuleSpecificHero. Case counts, and the class needs a constructor without
        // arguments.
        var type = typeof(OrvChallengeRule).Assembly.GetType(typeof(OrvChallengeRule).FullName + kind) ?? throw new FormatException();
        var rule = (OrvChallengeRule)Activator.CreateInstance(type)!;
        // Without points the rule keeps its own; otherwise there must be just as many as it
        // already has.
        if (points.Length > 0)
            rule.points = points.Length == rule.points.Length ? points : throw new FormatException();
        // Only rules that already have a turn limit get the long one.
        if (rule.values.ContainsKey(OrvChallengeRuleCoreCombat.KEY_TURN_LIMIT))
            rule.values[OrvChallengeRuleCoreCombat.KEY_TURN_LIMIT] = TurnLimit;
        return rule;
    }
}
