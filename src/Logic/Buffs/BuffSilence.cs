using Orvane.Zarkona.MatchCombat;

/// <summary>Stops the bearer's skill and nothing else.</summary>
public sealed class BuffSilence() : StateBuff("Silence", "silenced", BenignType.Malign, 1)
{
    protected override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn) => new CombatEffectSilence(context, owner, isOn);
}
