/*
 * Gives the team's cost limit by level and converts between team level and experience. Costs come
 * from an array, experience from the growth curve named by teamGrowthCurveID.
 */
namespace Orvane.Zarkona;

/// <summary>What the player's team may cost at each team level, and the curve that leads there.</summary>
public sealed class TeamLevelData
{
    public const int MAX_LEVEL = 20;

    public int[] totalTeamCostByLvl = [];
    public string teamGrowthCurveID = "";

    public static TeamLevelData? GetTeamLevelData() => StaticDataService.GetInstanceModel<TeamLevelModel>()?.data;

    /// <summary>
    /// Level 1 reads index 0, and levels outside the table take the nearest end. The array must be
    /// filled first; Math.Clamp throws on an empty one.
    /// </summary>
    public int GetTeamCost(int level) => totalTeamCostByLvl[Math.Clamp(level - 1, 0, totalTeamCostByLvl.Length - 1)];
    public int GetBaseXpAtLevel(int level) => Curve.GetXP(level);
    public int GetLevelCumulative(int xpCumulative) => Curve.GetLevelByXp(xpCumulative);

    /// <summary>
    /// Looked up on each use; an unknown id throws here, before any experience is computed.
    /// </summary>
    internal GrowthCurveData Curve =>
        GrowthCurveData.GetData(teamGrowthCurveID) ?? throw new InvalidOperationException("No growth curve " + teamGrowthCurveID);
}

public sealed class TeamLevelModel : StaticDataModel<TeamLevelData>
{
    public override void Reset() => data = new();
}
