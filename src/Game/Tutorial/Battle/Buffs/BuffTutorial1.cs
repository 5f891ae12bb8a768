/*
 * Stages a lesson battle of two guided turns. BeginTurn answers turns 0 and 1 with a coroutine
 * step that speaks, asks for the script's swaps and casts and reports its progress; EndTurn then
 * directs the enemy through a buff of its own. After turn 1 it also strengthens the enemy and
 * gives Vaella BuffTutorial1VaellaEnd, whose first damage starts the closing speech that ends the
 * battle. Turns count from 0 in the code, but from 1 in the class names and text keys.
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

/// <summary>The keys of the Old Bowl are lost: a swap, three skills and another swap; then the other side leaves only Vaella standing.</summary>
public sealed class BuffTutorial1() : BuffTutorialBattle(board)
{
    public const string board = "rgbyprypybbggrpryppggbbyybrgprbpgpbygybbpgypbyrg";

    internal const string Lines = "Tutorial/TutorialCombat1/";

    /// <summary>
    /// Swap 0 is asked for in turn 0 and swap 1 at the end of turn 1. CastTurn names the turn in
    /// which BeginTurn fills the casters' mana, and the order of the names is the order in which
    /// the player is asked to cast.
    /// </summary>
    static readonly LessonScript script = new([(new(5, 4), new(6, 4)), (new(0, 2), new(1, 2))], CastTurn: 1, [Antonio, Aleksandra, Pele]);

    public override LessonScript Script => script;

    protected override CombatEffect? BeginTurn(IAbilityContext context, int turn)
    {
        if (turn != 1)
            return turn == 0 ? new CombatEffectTutorial1Turn1(context) : null;
        // Vaella is left out, so she keeps her buffs of this group while her friends lose theirs.
        // That matters for the end of turn 1, which counts on her being the one still standing.
        var friends = context.GetGame().BottomSideTeam.GetAllUnits(true).Where(static hero => hero.unitTemplateId != Vaella);
        return Fx.Control.Sequence(
            Remove(context, friends.SelectMany(static hero => hero.buffManager.GetBuffsByGroup("BuffTutorialPlayerUnit")), DeactivateReason.Expired),
            FillMana(context, script.Casters),
            new CombatEffectTutorial1Turn2(context));
    }

    protected override CombatEffect? EndTurn(IAbilityContext context, int turn)
    {
        if (turn != 1)
            return turn == 0 ? Direct<BuffTutorial1Enemy>(context) : null;
        var game = context.GetGame();
        // Both conditions must hold: a harmful buff that cannot be dispelled stays on the enemy,
        // and so does a helpful one.
        var harmful = game.TopSideTeam.GetAllUnits(true).SelectMany(static enemy => enemy.buffManager.GetAllBuffs())
            .Where(static buff => buff is { isDispellable: true, benignType: BenignType.Malign });
        return Fx.Control.Sequence(
            GetManaRechargeSequence(context, TopSide, DragonTrainer, Lilith, Assassin),
            GetAttackUpSequence(context, TopSide, DragonTrainer, Lilith, Assassin),
            Remove(context, harmful, DeactivateReason.Dispelled),
            Direct<BuffTutorial1EnemyTurn2>(context),
            Give<BuffTutorial1VaellaEnd>(context, game.BottomSideTeam.Find(Vaella)));
    }

    /// <summary>
    /// The ids are collected while the effect is being built, so a buff added after that moment is
    /// not among them.
    /// </summary>
    static CombatEffect Remove(IAbilityContext context, IEnumerable<Buff> buffs, DeactivateReason reason) =>
        Fx.Buff.Remove(context, [.. buffs.Select(static buff => buff.uuid)], reason);

    public sealed class CombatEffectTutorial1Turn1 : PlayerTurnStep
    {
        /// <summary>
        /// The arena is shown as soon as BeginTurn creates this step, before Lead says its first
        /// line. Without a tutorial stage the call is skipped.
        /// </summary>
        public CombatEffectTutorial1Turn1(IAbilityContext context) : base(context) => context.GetTutorial()?.ShowArena("colosseum");

        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T1_TN1_A_Start);
            yield return stage.Speak(Vaella, Left, Lines + "Turn1_1", Lines + "Turn1_2");
            ReportStep(T1_TN1_B_SpeechComplete);
            yield return Wait.Seconds(0.15);
            ReportStep(T1_TN1_C_InputUnlocked);
            yield return stage.AskForSwap(script.Swaps[0]);
            ReportStep(T1_TN1_D_End);
        }
    }

    public sealed class CombatEffectTutorial1Turn2(IAbilityContext context) : PlayerTurnStep(context)
    {
        protected override IEnumerator Lead(UIBattleSceneTutorial stage)
        {
            ReportStep(T1_TN2_A_Start);
            yield return stage.Speak(Antonio, Left, Lines + "Turn2_1");
            ReportStep(T1_TN2_B_SpeechComplete);
            foreach (string caster in script.Casters)
            {
                yield return stage.AskForCast(Game.BottomSideTeam.Find(caster));
                // Lets the view settle after a skill before the next caster, or the last swap, is
                // asked for.
                yield return stage.ViewAtRest;
            }
            ReportStep(T1_TN2_C_CastComplete);
            yield return stage.AskForSwap(script.Swaps[1]);
            ReportStep(T1_TN2_D_PlayerEnd);
        }
    }
}

/// <summary>Succubus has come about the rent, and leaves the blue tiles for the player's next turn.</summary>
public sealed class BuffTutorial1Enemy : BuffTutorialEnemy
{
    /// <summary>
    /// Names a colour and no further numbers, unlike the restrictions of the third lesson, which
    /// add three.
    /// </summary>
    public sealed class NoBlueMatching() : AIRestrictionSparing(TileElement.Blue);

    public override ITutorialRestriction GetAIRestriction() => new NoBlueMatching();

    public override CombatEffect OnBuffStartTurn(IAbilityContext context) => new CombatEffectTutorial1Turn1Enemy(context);

    public sealed class CombatEffectTutorial1Turn1Enemy(IAbilityContext context) : EnemyTurnStep(context)
    {
        protected override IEnumerator Speak(UIBattleSceneTutorial stage)
        {
            yield return stage.Speak(Succubus, Right, BuffTutorial1.Lines + "Turn1_Enemy1");
            // The remark follows the speech and is waited for until it is hidden; if Remark
            // returns null, there is nothing to wait for and the step goes on.
            yield return stage.Remark(Game.TopSideTeam.Find(Succubus), BuffTutorial1.Lines + "Turn1_Enemy2", isInterruptableAtStart: true)?.WaitUntilHidden();
        }
    }
}

/// <summary>Her last word before her side strikes.</summary>
public sealed class BuffTutorial1EnemyTurn2 : BuffTutorialEnemy
{
    /// <summary>
    /// This buff brings a speech but no AI restriction of its own, so whatever the base class gives
    /// applies.
    /// </summary>
    public override CombatEffect OnBuffStartTurn(IAbilityContext context) => new CombatEffectTutorial1Turn2Enemy(context);

    public sealed class CombatEffectTutorial1Turn2Enemy(IAbilityContext context) : EnemyTurnStep(context)
    {
        protected override IEnumerator Speak(UIBattleSceneTutorial stage)
        {
            yield return stage.Speak(Succubus, Right, BuffTutorial1.Lines + "Turn2_Enemy");
            ReportStep(T1_TN2_E_EnemySpeechEnd);
        }
    }
}

/// <summary>The first blow at Vaella is the beginning of the end, which counts as the lesson won.</summary>
public sealed class BuffTutorial1VaellaEnd : Buff
{
    public bool isActed;

    /// <summary>
    /// Answers the first damage with the end of the battle and later damage with null. The flag is
    /// set before the effect is made, so several blows in one attack cannot start the ending twice.
    /// </summary>
    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (isActed)
            return null;
        isActed = true;
        // Called at the moment of the blow, not when the ending plays, so the computer begins no
        // new swap while End is still waiting.
        context.GetGame().TutorialDisableAITileSwap?.Invoke();
        return new CombatEffectTurorial1EndGame(context);
    }

    public sealed class CombatEffectTurorial1EndGame(IAbilityContext context) : CombatEffect
    {
        /// <summary>Seconds without a blow, longer than the computer thinks before a skill: none will come, and it swaps no more.</summary>
        const double Lull = 1.75;

        public override IEnumerator? OnPlay(IMatchCombatGameView view)
        {
            // End runs as a task of the stage and OnPlay returns at once, so the enemy's remaining
            // blows can play out while End waits for quiet. Without a tutorial stage no ending is
            // started.
            if (context.GetTutorial() is { } stage)
                stage.StartTask(End(stage, view));
            return null;
        }

        IEnumerator End(UIBattleSceneTutorial stage, IMatchCombatGameView view)
        {
            // Counts unbroken quiet time: a playing event or a pause sets it back to 0. With
            // frames of 0.25 seconds, seven quiet ones in a row reach 1.75 and end the wait, while
            // a blow after the sixth, at 1.5, starts the count again.
            for (double quiet = 0; quiet < Lull; quiet = view.IsPlayingViewEvents() || stage.IsPaused ? 0 : quiet + Time.Delta)
                yield return null;
            ReportStep(T1_TN2_F_EndGameSpeechStart);
            yield return stage.Speak(Vaella, Left, BuffTutorial1.Lines + "Turn2_End1", BuffTutorial1.Lines + "Turn2_End2");
            ReportStep(T1_TN2_G_EndGameSpeechEnd);
            // Has to stay last, since it ends the battle and the speech above must be heard before
            // that.
            context.GetGame().TutorialForceQuitGame?.Invoke(GameEventGameEnd.Result.BottomSideWin);
        }
    }
}
