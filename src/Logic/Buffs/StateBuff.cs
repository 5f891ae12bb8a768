using Orvane.Zarkona.MatchCombat;

/// <summary>A buff that is a state of its bearer: on while the buff is there and awake, and taken back exactly once.</summary>
public abstract class StateBuff(string text, string icon, Buff.BenignType benignType, int turns) : SkillBuff(text, icon, benignType, turns)
{
    bool isOn;

    protected abstract CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn);

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        base.OnBuffActivate(context);
        return Set(context, isEnabled);
    }

    public override CombatEffect? OnBuffEnabled(IAbilityContext context) => Set(context, true);
    public override CombatEffect? OnBuffDisabled(IAbilityContext context) => Set(context, false);
    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => Set(context, false);

    CombatEffect? Set(IAbilityContext context, bool isOn)
    {
        if (this.isOn == isOn || this.GetOwner(context) is not { } owner)
            return null;
        this.isOn = isOn;
        return Switch(context, owner, isOn);
    }
}
