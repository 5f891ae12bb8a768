/*
 * Tells and stores a player's team presets. The defence is kept apart from them, and SaveTeams
 * replaces it only when the chosen preset can fight.
 */
namespace Orvane.Zarkona.Server.Functions;

[Answers("Teams", "list")]
sealed class ListTeams : PlayerQuery
{
    protected override void Run() => Reply["teams"] = Me.Teams.presets;
}

/// <summary>All teams at once. One may be empty; if that is the defence, the last one goes on defending.</summary>
[Answers("Teams", "save")]
sealed class SaveTeams : PlayerFunction
{
    public Teams teams = new();

    protected override void Run()
    {
        var wanted = Require(teams.teams);
        // The index must point into the list, so an empty list with index 0 is refused as well.
        Require(wanted.Count <= MetaSettingsData.Settings.maxBattleTeamCount && teams.defTeamIndex < wanted.Count);
        // A team that is null counts as empty.
        Require(wanted.TrueForAll(team => Lineups.IsLegal(Player, team ?? [])));
        var own = Me.Teams;
        own.presets = new() { teams = [.. wanted.Select(team => Lineups.Whole(team ?? []))], defTeamIndex = teams.defTeamIndex };
        if (own.presets.teams[teams.defTeamIndex] is { } defence && Lineups.CanFight(Player, defence))
            own.defence = defence;
    }

    protected override void Tell() => Reply["teams"] = Me.Teams.presets;
}
