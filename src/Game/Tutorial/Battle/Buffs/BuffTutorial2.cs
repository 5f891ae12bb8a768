/*
 * Stages a lesson battle with two taught swaps and then a turn of two skills. BeginTurn picks the
 * player's step for turns 0 to 2 and returns null afterwards, which leaves the player unguided. In
 * between, EndTurn prepares the enemy: one fixed match after turn 0, mana for Catalina after turn
 * 1. The board, the swaps, the marked regions and the enemy's match are fixed positions that
 * depend on each other, so a change to one calls for a check of the rest.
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

/// <summary>Four in a line leave a Crest, the Crest goes off, and two skills fell two enemies. The rest is the player's own.</summary>
public sealed class BuffTutorial2() : BuffTutorialBattle(board)
{
    public const string board = "gbyggryyrbgyybgrbrrgyggbybrbyrbggrggyryybggyrgrb";

    const string Lines = "Tutorial/TutorialCombat2/";

    /// <summary>
    /// Swap 0 belongs to turn 0 and swap 1 to turn 1. CastTurn is the turn in which BeginTurn
    /// readies these casters, and the step for that turn asks for the same two by name, so the list
    /// and the step must agree.
    /// </summary>
    static readonly LessonScript script = new([(new(2, 2), new(3, 2)), (new(3, 4), new(2, 4))], CastTurn: 2, [Vaella, JackFrost]);

    public override LessonScript Script => script;

    protected override CombatEffect? BeginTurn(IAbilityContext context, int turn) => turn switch
    {
        0 => new CombatEffectTutorial2Turn1(context),
        1 => new CombatEffectTutorial2Turn2(context),
        2 => Fx.Control.Sequence(GetManaRechargeSequence(context, BottomSide, script.Casters), GetAttackUpSequence(context, BottomSide, script.Casters),
            new CombatEffectTutorial2Turn3(context)),
        _ => null,
    };

    protected override CombatEffect? EndTurn(IAbilityContext context, int turn)
    {
        if (turn != 1)
            return turn == 0 ? Direct<BuffTutorial2EnemyTurn1>(context) : null;
        // After turn 1 no buff is directed at the enemy, so this lesson sets no particular match
        // for it; it is given spell credit and mana instead.
        context.GetGame().TutorialForceAIFullSpellCredit?.Invoke();
        return GetManaRechargeSequence(context, TopSide, Catalina);
    }

    public sealed class CombatEffectTutorial2Turn1(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T2_TN1_Start);
            yield return stage.Teach(script.Swaps[0], Game.BottomSideTeam.Find(Vaella), Lines + "Turn1_1", new(3, 1, 3, 4), new(2, 2, 3, 2));
            ReportStep(T2_TN1_End);
        }
    }

    public sealed class CombatEffectTutorial2Turn2(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T2_TN2_Start);
            yield return stage.Teach(script.Swaps[1], Game.BottomSideTeam.Find(Vaella), Lines + "Turn2_1", new(0, 4, 3, 4), new(2, 3, 2, 5));
            ReportStep(T2_TN2_End);
        }
    }

    public sealed class CombatEffectTutorial2Turn3(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            yield return Wait.Seconds(0.5);
            ReportStep(T2_TN3_Start);
            yield return stage.Speak(Vaella, Left, Lines + "Turn3_1");
            ReportStep(T2_TN3_SpeechDone);
            yield return stage.AskForCast(Game.BottomSideTeam.Find(Vaella));
            ReportStep(T2_TN3_CastSpell1);
            yield return stage.ViewAtRest;
            // The first skill may already have ended the battle. The check comes once the view is
            // at rest, and stopping here keeps the player from being asked for a second cast that
            // could not happen.
            if (Game.IsGameOver())
                yield break;
            yield return stage.Speak(JackFrost, Right, Lines + "Turn3_2");
            yield return stage.AskForCast(Game.BottomSideTeam.Find(JackFrost));
            ReportStep(T2_TN3_CastSpell2);
            // The guidance ends here and the player goes on alone, so nothing that relies on
            // locked input may follow.
            stage.UnlockGameInput();
        }
    }
}

/// <summary>The one match that leaves the Crest where the player's next swap needs it.</summary>
public sealed class BuffTutorial2EnemyTurn1 : BuffTutorialEnemy
{
    public override ITutorialRestriction GetAIRestriction() => new AIRestrictionSpecificMatch(new(5, 3), new(5, 2));
}

/// <summary>The opponent shows how a Line Breaker is made. Only a battle's own list of buffs brings it.</summary>
public sealed class BuffTutorial2EnemyTurn2 : BuffTutorialEnemy
{
    public override ITutorialRestriction GetAIRestriction() => new AIRestrictionSpecificMatch(new(1, 3), new(1, 2), new(2, 3));

    public override CombatEffect OnBuffStartTurn(IAbilityContext context) => new CombatEffectTutorial2Turn2Enemy(context);

    public sealed class CombatEffectTutorial2Turn2Enemy(IAbilityContext context) : EnemyTurnStep(context)
    {
        protected override IEnumerator Speak(UIBattleSceneTutorial stage)
        {
            // Both regions stay marked while the speech runs and are cleared after it. The speech
            // is passed as plain sentences, not as keys below Lines.
            stage.HighlightBoardRegion(new(0, 3, 3, 3));
            stage.HighlightBoardRegion(new(1, 1, 1, 2));
            yield return stage.Speak(Vaella, Right, "The other player is about to match 5 tiles.", "This will form a <color=#008C70>Line Breaker</color>.");
            stage.HideHighlight();
        }
    }
}
