using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Puts together a team as a sensible player with so many trophies might have it. Its strength follows from the trophies
/// alone, never from whom it meets, so every level that a player gains pays.
/// </summary>
sealed class NeighbourTeam(Call call, int trophies, int teamLevel, Dice dice)
{
    /// <summary>Teams up to here have many colours, as a beginner's has.</summary>
    const int LastColourfulArena = 2;
    const int MostOfOneElement = 3;
    /// <summary>With more healers and guards, a battle against a team of the same kind may never end.</summary>
    public const int MostHelpers = 2;
    /// <summary>How far above the team a hero may be at their first level.</summary>
    const double Headroom = 1.1;
    /// <summary>How far below it at their last.</summary>
    const double Shortfall = 0.97;

    readonly List<StarUnitData> chosen = [];
    readonly int size = MetaSettingsData.Settings.maxBattleUnitCount;
    readonly int arena = call.Season.GetArenaTierByTrophy(trophies)!.tier;
    readonly double strength = StrengthAt(trophies, call);
    int cheapest;

    /// <summary>The strength of rivals: given at each arena's threshold, and growing with the root of the trophies in between.</summary>
    public static double StrengthAt(int trophies, Call call)
    {
        var (tiers, rivals) = (call.Season.tiers!, call.World.rivals);
        int at = call.Season.GetArenaTierByTrophy(trophies)!.tier - 1;
        return at == tiers.Length - 1 ? rivals[at]
            : double.Lerp(rivals[at], rivals[at + 1], (Math.Sqrt(trophies) - Math.Sqrt(tiers[at].trophies))
                / (Math.Sqrt(tiers[at + 1].trophies) - Math.Sqrt(tiers[at].trophies)));
    }

    /// <summary>By place.</summary>
    public List<PlayerUnitData> Make()
    {
        var known = call.Season.tiers!.Take(arena).SelectMany(tier => tier.newUnitsByRarity!).SelectMany(heroes => heroes.Value)
            .Select(id => StarUnitData.GetByTemplateID(id)!)
            .Where(hero => Lineups.StrengthOf(hero.GetStarLvl(), hero.startingLvl) <= Headroom * strength
                && Lineups.StrengthOf(hero.GetStarLvl(), hero.GetMaxLevel()) >= Shortfall * strength).ToList();
        cheapest = known.Min(hero => hero.GetUnitTeamCost());
        if (arena > LastColourfulArena && dice.Below(2) == 0)
            foreach (string id in dice.Pick(call.World.pairs.Where(pair => pair.All(id => known.Exists(hero => hero.unitID == id))).ToList()))
                TryAdd(known.Where(hero => hero.unitID == id));
        if (!chosen.Exists(IsHelper))
            TryAdd(known.Where(IsHelper));
        while (chosen.Count < size)
            if (!TryAdd(known))
                throw new InvalidDataException($"Arena {arena} has too few heroes for a team.");
        return Field(chosen, strength);
    }

    /// <summary>These heroes by place, at the levels that bring them nearest to a strength.</summary>
    public static List<PlayerUnitData> Field(IEnumerable<StarUnitData> heroes, double strength) => Place(Train(heroes, strength));

    public static bool IsHelper(StarUnitData hero) => hero.heroClass is StarUnitData.HeroClass.Knight or StarUnitData.HeroClass.Support;

    bool TryAdd(IEnumerable<StarUnitData> heroes)
    {
        // Each place that is still empty needs at least the cheapest hero.
        int affordable = TeamLevelData.GetTeamLevelData()!.GetTeamCost(teamLevel) - chosen.Sum(hero => hero.GetUnitTeamCost())
            - (size - chosen.Count - 1) * cheapest;
        int mostOfElement = arena > LastColourfulArena ? MostOfOneElement : chosen.DistinctBy(hero => hero.element).Count() < chosen.Count ? 1 : 2;
        bool hasHelpers = chosen.Count(IsHelper) >= MostHelpers;
        var choice = heroes.Where(hero =>
            !chosen.Contains(hero) && !(hasHelpers && IsHelper(hero)) && hero.GetUnitTeamCost() <= affordable
                && chosen.Count(other => other.element == hero.element) < mostOfElement).ToList();
        if (choice.Count > 0)
            chosen.Add(dice.Pick(choice));
        return choice.Count > 0;
    }

    /// <summary>The weakest rises for as long as that brings the team nearer to its strength.</summary>
    static List<PlayerUnitData> Train(IEnumerable<StarUnitData> heroes, double strength)
    {
        var team = heroes.Select(hero => PlayerUnitData.Create(hero.unitID, 0, "")!).ToList();
        double missing = team.Count * (strength - Lineups.StrengthOf(team));
        while (team.Where(hero => !hero.IsMaxLevel()).MinBy(hero => Lineups.StrengthOf(hero.GetStarLevel(), hero.lvl)) is { } weakest)
        {
            double gain = Lineups.StrengthOf(weakest.GetStarLevel(), weakest.lvl + 1) - Lineups.StrengthOf(weakest.GetStarLevel(), weakest.lvl);
            if (gain > 2 * missing)
                break;
            weakest.lvl++;
            missing -= gain;
        }
        return team;
    }

    /// <summary>Those with the most life stand in front.</summary>
    static List<PlayerUnitData> Place(List<PlayerUnitData> team)
    {
        var frontFirst = Enumerable.Range(0, team.Count).OrderBy(place => Team.DefaultFormation[place].row);
        return [.. team.OrderByDescending(hero => hero.GetStat(StarUnitData.StatType.hp)).Zip(frontFirst)
            .OrderBy(seat => seat.Second).Select(seat => seat.First)];
    }
}
