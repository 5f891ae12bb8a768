using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>What the local player's side did, round by round, for the end of the battle.</summary>
public sealed partial class MatchCombatGame
{
    readonly GameStatsTracker gameStatsTracker = new();

    /// <summary>Counts one for a hero of the bottom side; others are not counted.</summary>
    public void StatsTrack(GameStatsType statType, Unit? originator)
    {
        if (originator != null && BottomSideTeam.FindUnitIndex(originator.unitCombatId) >= 0)
            gameStatsTracker.TrackAction(statType, roundTurnNum, 1);
    }

    /// <summary>The statistics with the fallen of both sides.</summary>
    public GameStatsTracker GetFinalStatsTracker()
    {
        gameStatsTracker.topTeamUnitIdsDead.Clear();
        gameStatsTracker.botTeamUnitIdsDead.Clear();
        AddDead(TopSideTeam);
        AddDead(BottomSideTeam);
        return gameStatsTracker;

        void AddDead(Team team)
        {
            foreach (var unit in team.GetHeroes(false))
            {
                if (unit.IsDead())
                    gameStatsTracker.AddUnitDead(team.teamSide, unit.unitTemplateId);
            }
        }
    }
}
