using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The moves that a lesson asks of the player. Its words and a rehearsal without a screen both go by them.</summary>
/// <param name="Swaps">One for each turn, from the first.</param>
/// <param name="CastTurn">The turn, counted from 0, that begins with the skills of the <paramref name="Casters"/>.</param>
/// <param name="Target">Whom the player is asked to aim at before; without one, the skills go anywhere.</param>
public sealed record LessonScript((VecInt2 From, VecInt2 To)[] Swaps, int CastTurn, string[] Casters, string? Target = null);

/// <summary>The heroes whom the lessons name.</summary>
static class LessonCast
{
    public const string Vaella = "VaellaStarUnitData", Antonio = "AntonioStarUnitData", Aleksandra = "AleksandraStarUnitData", Pele = "PeleStarUnitData",
        JackFrost = "JackFrostStarUnitData", VanHelsing = "VanHelsingStarUnitData", Succubus = "SuccubusStarUnitData",
        DragonTrainer = "DragonTrainerStarUnitData", Lilith = "LilithStarUnitData", Assassin = "AssassinStarUnitData",
        Catalina = "CatalinaStarUnitData", Medusa = "MedusaStarUnitData";

    /// <summary>The first of that kind who stands.</summary>
    public static Unit? Find(this Team team, string templateId) => Array.Find(team.GetAllUnits(true), hero => hero.unitTemplateId == templateId);
}

/// <summary>Leads one turn of the player's. The battle does not wait for it, and without a screen nothing happens.</summary>
public abstract class PlayerTurnStep(IAbilityContext context) : CombatEffect
{
    protected MatchCombatGame Game => context.GetGame();

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        if (context.GetTutorial() is { } stage)
            stage.Lead(InItsTurn(stage));
        yield break;
    }

    protected abstract IEnumerator Lead(UIBattleSceneTutorial stage);

    /// <summary>The first turn begins only after the start show.</summary>
    IEnumerator InItsTurn(UIBattleSceneTutorial stage)
    {
        yield return stage.PlayersTurn;
        yield return Wait.Until(static () => !MetaManager.isShowPleaseWaitCanvas);
        yield return Lead(stage);
    }
}

/// <summary>What is said before a turn of the opponent's, who waits for it.</summary>
public abstract class EnemyTurnStep(IAbilityContext context) : CombatEffect
{
    protected MatchCombatGame Game => context.GetGame();

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => context.GetTutorial() is { } stage ? Speak(stage) : null;

    protected abstract IEnumerator Speak(UIBattleSceneTutorial stage);
}
