using Orvane.Zarkona;

namespace Orvane.Content.Data;

/// <summary>What each level asks for and brings, for heroes and for the player's team.</summary>
static class Levels
{
    const string TeamCurve = "GrowthCurveTeamXpData";

    /// <summary>Life is worth nine attacks. With less, battles end before slow skills are ready.</summary>
    const int LifePerAttack = 9;

    static readonly decimal[] strengthByStars = [1, 1.06m, 1.12m, 1.18m];
    static readonly StarUnitData.Tier[] tiers = Enum.GetValues<StarUnitData.Tier>();

    internal static void Read(string folder, GameData data)
    {
        var rows = Table.Read(folder, "levels.csv");
        data.Model<TeamLevelModel>().data = new() { teamGrowthCurveID = TeamCurve, totalTeamCostByLvl = Column(rows, row => row.Int("team cost")) };
        data.Model<GrowthCurveDataModel>().data = [MakeCurve(Column(rows, row => row.Int("team xp")))];

        var stats = data.Model<StarStatsByLevelDataModel>().data;
        stats.statsMulHP = stats.statsMulATK * LifePerAttack;
        stats.baseStatsByStars = Array.ConvertAll(strengthByStars, stars => Column(rows, row => Heroes.Fix(stars * row.Decimal("strength"))));
        stats.lvlToAbilityLvlActive = Column(rows, row => row.Int("skill"));
        stats.lvlToAbilityLvlPassive = Column(rows, row => row.Int("passive"));
        stats.minLevelByStars = Array.ConvertAll(tiers, Heroes.StartingLevel);
        stats.shardsNeededToLevelUp = Array.ConvertAll(tiers, tier => Steps(rows, row => row.Int(tier.ToString().ToLowerInvariant())));
        stats.shardLevelUpAdditionalCosts = Array.ConvertAll(tiers, _ => Steps(rows, row => (LootData.Chest?)LootData.Chest.ChestGold(row.Int("gold"))));
        stats.teamXpGainLevelUp = Array.ConvertAll(tiers, _ => Steps(rows, row => row.Int("gives xp")));
    }

    static GrowthCurveData MakeCurve(int[] perLevel)
    {
        int sum = 0;
        return new() { growthCurveID = TeamCurve, xpPerLvl = perLevel, totalXpToNextLevel = Array.ConvertAll(perLevel, xp => sum += xp) };
    }

    static T[] Column<T>(List<Row> rows, Func<Row, T> read) => [.. rows.Select(read)];

    /// <summary>By the level that is left behind; nobody leaves the last one, and there is no level 0 to leave.</summary>
    static T[] Steps<T>(List<Row> rows, Func<Row, T> read) => [read(rows[0]), .. rows.SkipLast(1).Select(read)];
}
