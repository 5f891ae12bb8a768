using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Keeps mana that a skill gives its own hero until the cast has emptied the bar.</summary>
public sealed class BuffManaAfterCast : SkillBuff
{
    public BuffManaAfterCast() : base("", "", BenignType.None, PERMANENT_TURNS) => isDispellable = false;

    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        if (this.GetOwner(context) is not { } owner)
            return null;
        var deed = new Deed(context, owner);
        deed.GiveMana(owner, inc);
        return Fx.Control.Sequence(deed.Shown, Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted));
    }
}
