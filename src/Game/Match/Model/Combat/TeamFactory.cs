namespace Orvane.Zarkona.MatchCombat;

public interface ITeamFactory
{
    void ResetId();
    Team Create((MatchCombatGame.TeamSide side, IReadOnlyList<PlayerUnitData?> units, bool isAI) prototype);
}

/// <summary>Makes a team from a list of heroes; a missing one leaves a placeholder in its slot.</summary>
public sealed class TeamFactory(ICombatOptionsProvider optionsProvider) : ITeamFactory
{
    readonly UnitFactory unitFactory = new(optionsProvider);

    public void ResetId() => unitFactory.ResetId();

    public Team Create((MatchCombatGame.TeamSide side, IReadOnlyList<PlayerUnitData?> units, bool isAI) prototype)
    {
        var team = new Team(prototype.side, prototype.isAI);
        for (int slot = 0; slot < Team.MAX_TEAM_SIZE; slot++)
            team.AddUnit(unitFactory.Create(slot < prototype.units.Count ? prototype.units[slot] : null), slot);
        return team;
    }
}
