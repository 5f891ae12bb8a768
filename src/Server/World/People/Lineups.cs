namespace Orvane.Zarkona.Server;

/// <summary>Somebody's teams. A team is a hero's instance id, or none, for each place.</summary>
[Record("Lineups")]
sealed class Lineups
{
    /// <summary>As the player has saved them; some may be empty.</summary>
    public Teams presets = new();

    // These two can always fight.
    public string?[] defence = [];
    public string?[] lastFielded = [];

    static MetaSettingsData Rules => MetaSettingsData.Settings;

    /// <summary>Own heroes, each once, within the team's cost.</summary>
    public static bool IsLegal(PlayerData player, string?[] team)
    {
        var heroes = team.Where(id => !string.IsNullOrEmpty(id)).Select(player.GetPlayerUnitById).ToList();
        return team.Length <= Rules.maxBattleUnitCount && !heroes.Contains(null) && heroes.Distinct().Count() == heroes.Count
            && heroes.Sum(hero => hero!.GetUnitTeamCost()) <= player.GetTotalTeamCost();
    }

    public static bool CanFight(PlayerData player, string?[] team) => IsLegal(player, team) && !team.All(string.IsNullOrEmpty);

    /// <summary>The same team with an entry for every place.</summary>
    public static string?[] Whole(string?[] team) =>
        [.. Enumerable.Range(0, Rules.maxBattleUnitCount).Select(place => team.ElementAtOrDefault(place) is { Length: > 0 } id ? id : null)];

    /// <summary>Copies of the heroes, by place.</summary>
    public static List<PlayerUnitData?> Field(PlayerData player, string?[] team) =>
        [.. team.Select(id => (PlayerUnitData?)player.GetPlayerUnitById(id)?.Clone())];

    /// <summary>The mean of what level and rarity make of each hero; an empty place counts as nothing.</summary>
    public static double StrengthOf(IEnumerable<PlayerUnitData?> team) =>
        team.Sum(hero => hero == null ? 0 : StrengthOf(hero.GetStarLevel(), hero.lvl)) / Rules.maxBattleUnitCount;

    public static double StrengthOf(int stars, int level) => (float)StarStatsByLevel.GetStaticData()!.GetBaseStat(stars, level);

    /// <summary>Until somebody chooses, every team is the heroes that they began with.</summary>
    internal Lineups BegunFor(PlayerData player)
    {
        if (presets.teams == null)
            SetAll(Whole([.. player.GetPlayerUnits().Select(hero => hero.id)]));
        return this;
    }

    internal void SetAll(string?[] team)
    {
        presets = new() { teams = [.. Enumerable.Range(0, Rules.maxBattleTeamCount).Select(_ => Whole(team))] };
        (defence, lastFielded) = (Whole(team), Whole(team));
    }
}
