/*
 * Stages a lesson battle with two taught swaps, then a turn in which the player picks a target,
 * casts and swaps once more. BeginTurn supplies the step for turns 0 to 2 and null afterwards.
 * After turns 0 and 1 EndTurn directs a buff that makes the enemy spare tiles the player's next
 * step needs. The numbers in those restrictions follow the swaps in the script, so they have to be
 * changed together.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using static Orvane.Analytics.OrvAnalytics;
using static Orvane.Analytics.OrvAnalytics.AnalyticsEventTypes;
using static Orvane.UI.MetaUI.UnitSpeechBubble.Position;
using static Orvane.Zarkona.MatchCombat.LessonCast;
using static Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

/// <summary>Five at once leave a Line Breaker, it goes off, and a skill is aimed before it is used. The rest is the player's own.</summary>
public sealed class BuffTutorial3() : BuffTutorialBattle(board)
{
    public const string board = "rgbygryprgrygrprgbppbgppygpybyrbpgrggyrgyrygbpry";

    const string Lines = "Tutorial/TutorialCombat3/";

    /// <summary>
    /// Turn 2 uses both the caster and the third swap, which is asked for after the cast. The last
    /// argument names Medusa, whom that turn looks for first as its target.
    /// </summary>
    static readonly LessonScript script = new([(new(2, 2), new(3, 2)), (new(3, 2), new(3, 3)), (new(6, 5), new(6, 4))], CastTurn: 2, [VanHelsing], Medusa);

    public override LessonScript Script => script;

    protected override CombatEffect? BeginTurn(IAbilityContext context, int turn) => turn switch
    {
        0 => new CombatEffectTutorial3Turn1(context),
        1 => new CombatEffectTutorial3Turn2(context),
        2 => Fx.Control.Sequence(FillMana(context, script.Casters), GetAttackUpSequence(context, BottomSide, script.Casters),
            new CombatEffectTutorial3Turn3(context)),
        _ => null,
    };

    protected override CombatEffect? EndTurn(IAbilityContext context, int turn)
    {
        // Both turns direct a restriction, but the spell credit and Medusa's mana come after turn
        // 0 alone.
        if (turn != 0)
            return turn == 1 ? Direct<BuffTutorial3EnemyTurn2>(context) : null;
        context.GetGame().TutorialForceAIFullSpellCredit?.Invoke();
        return Fx.Control.Sequence(GetManaRechargeSequence(context, TopSide, Medusa), Direct<BuffTutorial3Enemy>(context));
    }

    public sealed class CombatEffectTutorial3Turn1(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T3_TN1_Start);
            yield return stage.Teach(script.Swaps[0], Game.BottomSideTeam.Find(Vaella), Lines + "Turn1_1", new(3, 0, 3, 2), new(2, 2, 5, 2));
            ReportStep(T3_TN1_End);
        }
    }

    public sealed class CombatEffectTutorial3Turn2(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T3_TN2_Start);
            yield return stage.Teach(script.Swaps[1], Game.BottomSideTeam.Find(Vaella), Lines + "Turn2_1", new(3, 2, 3, 5), new(0, 3, 7, 3));
            ReportStep(T3_TN2_End);
        }
    }

    public sealed class CombatEffectTutorial3Turn3(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            // Medusa if the top side has her, otherwise the enemy with the least life: of 300 and
            // 120, the one with 120. The side must have at least one unit, or target is null when
            // its id is read below.
            var target = Game.TopSideTeam.Find(Medusa) ?? Game.TopSideTeam.GetAllUnits(true).MinBy(static enemy => enemy.life)!;
            ReportStep(T3_TN3_Start);
            yield return stage.Speak(VanHelsing, Right, Lines + "Turn3_1");
            ReportStep(T3_TN3_SpeechDone);
            stage.PointToUnit(target, TopSide);
            // Input is opened for choosing the target and locked again once that unit is selected,
            // before the cast is asked for.
            stage.UnlockGameInput();
            yield return stage.WaitForSelectTarget(target.unitCombatId);
            stage.StopPointing(isDeactivate: true);
            stage.LockGameInput();
            ReportStep(T3_TN3_TargetedEnemy);
            yield return stage.AskForCast(Game.BottomSideTeam.Find(VanHelsing));
            ReportStep(T3_TN3_CastDone);
            yield return Wait.Seconds(2);
            if (Game.IsGameOver())
                yield break;
            // Not waited for, so the remark can stand while the swap is being asked for.
            stage.Remark(Game.BottomSideTeam.Find(Vaella), Lines + "Turn3_2", seconds: 3);
            yield return stage.AskForSwap(script.Swaps[2]);
            // The player may have moves left after the swap, so the end is reported once there are
            // none.
            yield return Wait.Until(() => !Game.IsPlayerHasMovesLeft());
            ReportStep(T3_TN3_End);
        }
    }
}

/// <summary>Spares the Line Breaker and the tiles around it.</summary>
public sealed class BuffTutorial3Enemy : BuffTutorialEnemy
{
    /// <summary>
    /// 2, 3 and 4 lie around 3, the first coordinate of both tiles in the script's second swap.
    /// </summary>
    public sealed class NoPurpleMatching() : AIRestrictionSparing(TileElement.Purple, 2, 3, 4);

    public override ITutorialRestriction GetAIRestriction() => new NoPurpleMatching();
}

/// <summary>Spares the corner of the player's last swap.</summary>
public sealed class BuffTutorial3EnemyTurn2 : BuffTutorialEnemy
{
    /// <summary>
    /// 5, 6 and 7 lie around 6, the first coordinate of both tiles in the third swap.
    /// </summary>
    public sealed class NoYellowMatching() : AIRestrictionSparing(TileElement.Yellow, 5, 6, 7);

    public override ITutorialRestriction GetAIRestriction() => new NoYellowMatching();
}

/// <summary>Only a battle's own list of buffs brings it.</summary>
public sealed class BuffTutorial4EnemyTurn3 : BuffTutorialEnemy
{
    /// <summary>
    /// Three neighbouring positions: the second coordinate stays 3 while the first runs from 4 to
    /// 6.
    /// </summary>
    public override ITutorialRestriction GetAIRestriction() => new AIRestrictionSpecificMatch(new(4, 3), new(5, 3), new(6, 3));
}
