using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>What a player sees in purse and collection at one moment.</summary>
/// <param name="Ready">Heroes who have the cards for their next level, each with a green arrow.</param>
/// <param name="Unpaid">Those of them whom the purse does not reach, the cheapest first.</param>
/// <param name="Cheapest">The gold for the cheapest next level among the five.</param>
/// <param name="Five">The gold for one more level of each of the five.</param>
/// <param name="Win">The gold that a win brings here.</param>
sealed record Means(int Gold, int Ready, int Unpaid, int Cheapest, int Five, int Win)
{
    public static Means Of(Person me, List<PlayerUnitData> five)
    {
        int gold = me.Data.GetResourceCount(SpecType.GOLD), left = gold, unpaid = 0;
        var ready = me.Data.GetPlayerUnits().Where(hero => Errands.HasCards(me.Data, hero)).Select(CostOf).Order().ToList();
        foreach (int cost in ready)
            _ = cost <= left ? left -= cost : unpaid++;
        var next = five.Where(hero => !hero.IsMaxLevel()).Select(CostOf).DefaultIfEmpty().ToList();
        return new(gold, ready.Count, unpaid, next.Min(), next.Sum(), me.Arena.GetVictoryGold()!.dropCount);
    }

    static int CostOf(PlayerUnitData hero) => hero.GetCostNeededToLevelUp()!.dropCount;
}

/// <summary>The two teams of a battle, by strength and by levels.</summary>
sealed record Meeting(double Mine, double Theirs, string Levels)
{
    public static Meeting Of(JsonObject entry)
    {
        var teams = entry.Read<MetaDungeonManager.SimpleDungeonData>("dungeonData");
        var mine = teams.pvpPlayerUnitDescs!.ConvertAll(hero => hero!.GetPlayerUnitData()!);
        var theirs = teams.pvpUnitDescs!.ConvertAll(hero => hero!.GetPlayerUnitData()!);
        return new(Lineups.StrengthOf(mine), Lineups.StrengthOf(theirs), $"{LevelsOf(mine)} against {LevelsOf(theirs)}");

        static string LevelsOf(List<PlayerUnitData> team) => string.Join(' ', team.Select(hero => hero.lvl).Order());
    }
}

/// <summary>What one sitting brought: gold by where it came from, cards, and how often each errand was run.</summary>
sealed class Sitting
{
    readonly Dictionary<string, int> errands = [];

    public Dictionary<string, int> Gold { get; } = [];
    public int Cards { get; private set; }
    public int LevelUps => errands.GetValueOrDefault("LevelUpConsumeShard");
    public int Chests => errands.Where(each => each.Key is "OpenUnlockedChest" or "ClaimFreeChest" or "ClaimBountyChest").Sum(each => each.Value);

    public void Note(string errand, int gold, int cards)
    {
        errands[errand] = errands.GetValueOrDefault(errand) + 1;
        Cards += Math.Max(0, cards);
        if (gold > 0)
            Gold[errand] = Gold.GetValueOrDefault(errand) + gold;
    }
}
