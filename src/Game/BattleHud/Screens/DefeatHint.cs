using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>What would have helped in the very battle that was lost.</summary>
public static class DefeatHint
{
    /// <summary>Whoever uses every skill that is ready does so in nearly each of their turns, once the first bars are full.</summary>
    const int TurnsToFill = 4, TurnsForASkill = 3;

    /// <summary>Levels that one side may be ahead, on average, before skill no longer makes up for them.</summary>
    const double MostLevelsAhead = 1.5;

    /// <summary>None when nobody of the other side was left, as after a forfeit at the end.</summary>
    public static StringParamLoc? For(MatchCombatGame battle, IReadOnlyList<PlayerAction> moves)
    {
        var (own, enemies) = (battle.BottomSideTeam, battle.TopSideTeam);
        var ownMoves = moves.Where(static move => move.teamSide == MatchCombatGame.TeamSide.BottomSide).ToList();
        int skills = ownMoves.Count(static move => move is PlayerActionUseSkill);
        if (ownMoves.Count - skills > TurnsToFill + TurnsForASkill * skills)
            return "GameTips/Swap";
        if (LevelOf(enemies) - LevelOf(own) > MostLevelsAhead)
            return "GameTips/VorgerLevel";
        if (enemies.GetAllUnits(ignoreDead: true).MaxBy(static hero => (double)hero.life / hero.lifeMax) is not { } sturdiest)
            return null;
        var answer = TileElement.All.ToList().Find(element => element.IsStrongAgainst(sturdiest.element));
        return new("MatchCombat/StillStanding", [sturdiest.GetStarUnitData()?.GetUnitName(), $"{TooltipConstants.ElementToTag(answer)} {answer.GetName()}"]);
    }

    static double LevelOf(Team team) => team.GetAllUnits(ignoreDead: false).Average(static hero => hero.lvl);
}
