/*
 * Gives a lesson its hold on the battle itself: effects for heroes picked by template id, and a
 * turn cycle for the scripted battles. ForEach finds the standing units and gathers one effect for
 * each, and Give wraps the adding of a buff, so recharging and boosting both run through these
 * helpers. A scripted battle lays its board and begins turn 0 when it is activated; after that the
 * start and end of turns call BeginTurn and EndTurn with one shared counter, which only the end of
 * a turn moves on.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

/// <summary>A buff by which a lesson steers its battle. None has an icon.</summary>
public abstract class BuffTutorialBase : Buff
{
    /// <summary>Fills the bars of those named who stand.</summary>
    public static CombatEffectSequence GetManaRechargeSequence(IAbilityContext context, TeamSide teamSide, params string[] unitTemplateIds) =>
        ForEach(context, teamSide, unitTemplateIds, static hero => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));

    /// <summary>Makes their next skill fell whomever it hits.</summary>
    public static CombatEffectSequence GetAttackUpSequence(IAbilityContext context, TeamSide teamSide, params string[] unitTemplateIds) =>
        ForEach(context, teamSide, unitTemplateIds, hero => Give<BuffTutorialAttackBoost>(context, hero));

    /// <summary>
    /// An id that finds nobody standing is dropped by OfType, so a fallen hero is passed over
    /// without an error.
    /// </summary>
    protected static CombatEffectSequence ForEach(IAbilityContext context, TeamSide side, string[] templateIds, Func<Unit, CombatEffect?> act)
    {
        var all = new CombatEffectSequence();
        foreach (var hero in templateIds.Select(context.GetGame().GetTeam(side).Find).OfType<Unit>())
            all.Add(act(hero));
        return all;
    }

    /// <summary>
    /// A missing owner gives null instead of an effect, so callers can hand in the result of a
    /// search unchecked. The last arguments alternate names and values, as in "maxTurns", -1.
    /// </summary>
    protected static CombatEffect? Give<T>(IAbilityContext context, Unit? owner, Unit? caster = null, params object?[] keysAndValues) where T : Buff
    {
        uint id = 0;
        return owner == null ? null : Fx.Buff.Add<T>(context, ref id, owner, caster, BuffData.ParamsToDictionary(keysAndValues));
    }
}

/// <summary>One of the scripted battles: it lays out the board, and counts the player's turns from 0.</summary>
public abstract class BuffTutorialBattle(string layout) : BuffTutorialBase
{
    int turn_;

    public abstract LessonScript Script { get; }

    /// <summary>
    /// Each letter of the layout becomes one tile, in either case; an unknown letter still takes up
    /// a cell, with no element.
    /// </summary>
    public static TileElement ElementFromChar(char letter) => char.ToLowerInvariant(letter) switch
    {
        'r' => TileElement.Red,
        'g' => TileElement.Green,
        'b' => TileElement.Blue,
        'y' => TileElement.Yellow,
        'p' => TileElement.Purple,
        _ => TileElement.None,
    };

    /// <summary>
    /// BeginTurn's own code runs while the sequence is still being built; only the effect that it
    /// returns is placed behind the layout.
    /// </summary>
    public override CombatEffect? OnBuffActivate(IAbilityContext context) =>
        Fx.Control.Sequence(Fx.Tutorial.ForceBoardLayout(context, [.. layout.Select(ElementFromChar)]), BeginTurn(context, 0));

    /// <summary>
    /// Activation has already begun turn 0, so a start event that finds the counter at 0 must not
    /// lead it again.
    /// </summary>
    public override CombatEffect? OnBuffStartTurn(IAbilityContext context) => turn_ == 0 ? null : BeginTurn(context, turn_);

    /// <summary>
    /// EndTurn receives the turn that is ending, while the field already holds the next: at the
    /// first end it gets 0 and turn_ is 1.
    /// </summary>
    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => EndTurn(context, turn_++);

    protected abstract CombatEffect? BeginTurn(IAbilityContext context, int turn);

    protected abstract CombatEffect? EndTurn(IAbilityContext context, int turn);

    /// <summary>The enemy in the middle carries it through their next turn.</summary>
    protected static CombatEffect? Direct<T>(IAbilityContext context) where T : BuffTutorialEnemy =>
        context.GetGame().TopSideTeam.GetAllUnits(true) is { Length: > 0 } enemies ? Give<T>(context, enemies[enemies.Length / 2]) : null;

    protected static CombatEffect FillMana(IAbilityContext context, string[] heroes) =>
        ForEach(context, TeamSide.BottomSide, heroes, static hero => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.None));
}

/// <summary>A hundredfold attack, until its owner's next skill.</summary>
public sealed class BuffTutorialAttackBoost : Buff
{
    public Fix64 attackBoost = 100;

    public override CombatEffect? OnBuffActivate(IAbilityContext context) => Change(context, attackBoost);

    /// <summary>
    /// Takes back what activation added, so attackBoost must keep its value for as long as the buff
    /// lies on its owner.
    /// </summary>
    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => Change(context, -attackBoost);

    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted) =>
        Fx.Buff.Remove(context, [uuid], DeactivateReason.Depleted);

    CombatEffect? Change(IAbilityContext context, Fix64 share)
    {
        this.GetOwner(context)?.attack.additivePercentage += share;
        return null;
    }
}
