/*
 * Points out a skill that the player leaves unused. Each start of a turn compares the heroes who
 * are ready with a set kept from before, and one who is already in it gets an effect. That effect
 * runs a task beside the view, which holds up a bubble until the skill is used or the chance is
 * gone. The set is passed on when the buff moves to another hero.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>A hero whose skill has been ready at the start of two turns says so. When its owner falls, the next hero takes it over.</summary>
public sealed class BuffTutorialGuidedSpells : BuffTutorialBase
{
    public HashSet<int> spellReadyUnits = [];

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        if (parameters?.TryGetValue(nameof(spellReadyUnits), out object? known) == true && known is HashSet<int> ready)
            spellReadyUnits = ready;
    }

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
    {
        Unit? overlooked = null;
        foreach (var hero in context.GetGame().BottomSideTeam.GetHeroes(true))
        {
            // Add returns false for a hero who was already noted. One whose skill is not ready is
            // struck out, so their count starts again. Of several overlooked heroes the last in
            // the list speaks.
            if (!hero.IsSkillReady())
                spellReadyUnits.Remove(hero.unitCombatId);
            else if (!spellReadyUnits.Add(hero.unitCombatId))
                overlooked = hero;
        }
        if (overlooked == null)
            return null;
        // Everyone starts over: a hero who still does not cast is noted at the next start and
        // reminded at the one after.
        spellReadyUnits.Clear();
        return new CombatEffectTutorialGuidedSpell(context, overlooked);
    }

    /// <summary>
    /// With nobody left standing Give returns null, and the chain ends.
    /// </summary>
    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => Give<BuffTutorialGuidedSpells>(context,
        context.GetGame().BottomSideTeam.GetAllUnits(true).FirstOrDefault(), null, nameof(spellReadyUnits), spellReadyUnits);

    public sealed class CombatEffectTutorialGuidedSpell(IAbilityContext context, Unit toCast) : CombatEffect
    {
        public override IEnumerator? OnPlay(IMatchCombatGameView view)
        {
            if (context.GetTutorial() is { } stage)
                stage.StartTask(GuideToCastSpell(stage));
            return null;
        }

        IEnumerator GuideToCastSpell(UIBattleSceneTutorial stage)
        {
            yield return stage.PlayersTurn;
            // A turn that is led allows only one thing, and this would ask for another.
            if (stage.IsLeading)
                yield break;
            var bubble = stage.Remark(toCast, "Tutorial/TutorialGuidedSpells/TapToCast", isInterruptableAtStart: true)!;
            yield return Wait.Until(() => stage.GetHumanPlayer()?.IsMyTurn() != true || toCast.IsDead() || !toCast.IsSkillReady());
            bubble.Hide();
        }
    }
}
