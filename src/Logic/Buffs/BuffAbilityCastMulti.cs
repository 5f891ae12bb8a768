using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>The bearer's next skill plays twice, the second time at the level that the main number says.</summary>
public sealed class BuffAbilityCastMulti() : SkillBuff("AbilityCastMulti", "microphone", BenignType.Benign, PERMANENT_TURNS)
{
    /// <summary>The skill that steals an encore is not the next one.</summary>
    IAbilityContext? givenIn;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        givenIn = context;
        return base.OnBuffActivate(context);
    }

    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        if (context == givenIn || this.GetOwner(context) is not { } owner || spellCasted != owner.activeAbility
            || spellCasted.AbilityTemplate is not { } ability
            || owner.GetTeam(context.GetGame()) is not { } allies || owner.GetOtherTeam(context.GetGame()) is not { } enemies)
            return null;

        // First of all, or the encore would call for another one.
        var removed = Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted);
        if (FindTarget(context, enemies) is not { } target)
            return removed;
        var options = new CastOptions(owner, target, allies, enemies, inc);
        return Fx.Control.Sequence(removed, ability.PreCast(options, context), ability.CastAnimations(owner), ability.Cast(options, context));
    }

    /// <summary>The same target again or, when that is gone, any that may be aimed at.</summary>
    static Unit? FindTarget(IAbilityContext context, Team enemies)
    {
        var first = enemies.FindUnit(context.GetOriginalTargetCombatId())?.unit;
        return first != null && IsOpen(first) ? first : enemies.GetRandomUnit(context.Random(), ignoreDead: true, IsOpen);

        bool IsOpen(Unit unit) => !unit.IsDead() && enemies.CanBePrimaryTarget(unit.unitCombatId);
    }
}
