/*
 * Tests a lesson by playing its battle without a view. FindFault builds a new Rehearsal for each
 * choice of targets, and Play alternates PlayOwnTurn and PlayEnemyTurn until there is a fault, an
 * ending or too many turns. Faults travel upwards as text, and null means that all went well. The
 * constructor connects the tutorial events and the opponent before the battle begins, so that
 * whatever the lesson raises from then on is heard.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;
using static Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Plays a lesson's battle without a screen, as its script asks and then as carelessly as can be, to see whether a seed carries it.</summary>
public sealed class Rehearsal
{
    const int MostTurns = 25;

    readonly MatchCombatValidationManager battle = new();
    readonly CombatAI opponent = new();
    readonly LessonScript script;

    /// <summary>Its digits choose the targets that a script leaves to chance.</summary>
    int aims;
    /// <summary>
    /// Match resolutions since the last swap of the player's; more than one means a cascade.
    /// </summary>
    int passes;
    bool hasStoppedSwapping;

    Rehearsal(ValidatorRequest setUp, int aims)
    {
        this.aims = aims;
        Game.TutorialSetBoardLayout += battle.Board.TutorialSetBoardLayout;
        Game.TutorialForceAIFullSpellCredit += opponent.TutorialForceSpellCreditFull;
        Game.TutorialDisableAITileSwap += () => hasStoppedSwapping = true;
        battle.Board.OnMatchGroupsResolved += _ => passes++;
        opponent.Init(new RandomUtil.Generator(setUp.aiSeed), setUp.topTeamMmr, setUp.topTeamMatchAcc, Game, battle.Board, TopSide);
        BattleValidator.Begin(battle, setUp);
        // The first hero must carry exactly one scripted battle, or Single throws.
        script = Heroes[0].buffManager.GetAllBuffs().OfType<BuffTutorialBattle>().Single().Script;
    }

    MatchCombatGame Game => battle.Game;

    Unit[] Heroes => Game.BottomSideTeam.GetAllUnits(true);

    Unit[] Enemies => Game.TopSideTeam.GetAllUnits(true);

    /// <summary>What goes wrong, wherever the skills may land; none when the lesson always works.</summary>
    public static string? FindFault(LessonBattle lesson)
    {
        // This one is never played; it only tells the script and the number of enemies.
        var first = new Rehearsal(lesson.ToBattle(), 0);
        // Each caster may hit any enemy, so 2 casters against 3 enemies make 9 ways. A named
        // target leaves just one.
        int ways = first.script.Target != null ? 1 : (int)Math.Pow(first.Enemies.Length, first.script.Casters.Length);
        return Enumerable.Range(0, ways).Select(aims => new Rehearsal(lesson.ToBattle(), aims).Play()).FirstOrDefault(static fault => fault != null);
    }

    string? Play()
    {
        for (int turn = 0; turn < MostTurns && !Game.IsGameOver(); turn++)
        {
            if ((PlayOwnTurn(turn) ?? PlayEnemyTurn()) is { } fault)
                return $"Turn {turn + 1}: {fault}.";
            // Comes before the check for the fallen, because the last blows are meant to leave a
            // single hero.
            if (hasStoppedSwapping)
                return turn == script.CastTurn && Heroes.Length == 1 ? null : "The last blows do not leave one hero standing.";
            if (turn < script.CastTurn && (Game.BottomSideTeam.GetDeadUnitsCount() > 0 || Game.TopSideTeam.GetDeadUnitsCount() > 0))
                return $"Turn {turn + 1}: somebody falls too soon.";
        }
        return Game.IsGameOver() && Heroes.Length > 0 ? null : $"A careless player does not win in {MostTurns} turns.";
    }

    string? PlayOwnTurn(int turn)
    {
        foreach (string name in turn == script.CastTurn ? script.Casters : [])
        {
            // The lowest digit of aims, in base of the number of enemies, picks the target, and
            // the division brings up the next: with 3 enemies, 5 means enemy 2 first and then
            // enemy 1.
            var target = script.Target != null ? Game.TopSideTeam.Find(script.Target) : Enemies[aims % Enemies.Length];
            aims /= Enemies.Length;
            if (Game.BottomSideTeam.Find(name) is not { } caster || target == null
                || !Game.OnPlayerSubmitUseSkill(BottomSide, caster.unitCombatId, target.unitCombatId, target.unitCombatId) || Game.IsGameOver())
                return $"the skill of {name} cannot be used, or ends the battle";
        }
        bool isScripted = turn < script.Swaps.Length;
        var (from, to) = isScripted ? script.Swaps[turn] : battle.Board.GetAllPossibleMoves()[0];
        if (!battle.Board.IsValidSwapMove(from, to))
            return "the board does not have the swap";
        // The special tile that a lesson's first swap leaves is what its second one is about.
        if (turn == 1 && script.CastTurn > 1 && battle.Board.GetBoardTileInfo(from).tileType == TileType.BasicTile)
            return "the tile to slide is no special one";
        // Cleared before the swap, since its matches are counted while it is being submitted.
        passes = 0;
        Game.OnPlayerSubmitSwapTile(BottomSide, from, to);
        return turn == 0 && passes > 1 ? "a cascade distracts from the swap" : null;
    }

    string? PlayEnemyTurn()
    {
        // Kept as a list, because the very objects that are applied must be removed afterwards,
        // and GetAIRestriction may build new ones on each call.
        var restrictions = Enemies.SelectMany(static enemy => enemy.buffManager.GetAllBuffs()).OfType<BuffTutorialEnemy>()
            .Select(static buff => buff.GetAIRestriction()).OfType<ITutorialRestriction>().ToList();
        restrictions.ForEach(opponent.ApplyTutorialRestriction);
        while (!Game.IsGameOver() && Game.currentBoardTurn == TopSide)
        {
            if (opponent.GetNextAction() is not { } action)
                return "the opponent has no swap that is allowed";
            // Once swaps are off, the opponent's skills are still played, and its first swap ends
            // the turn instead.
            if (hasStoppedSwapping && action is PlayerActionSwapTile)
                break;
            opponent.OnCompleteAction(action);
            battle.PlayAction(action);
        }
        restrictions.ForEach(opponent.RemoveTutorialRestriction);
        return null;
    }
}
