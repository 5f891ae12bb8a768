/*
 * Raises healMul for its owner by a fixed share, whatever the state of the battle.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Grandmother's Ladle: heals work better.</summary>
public sealed class HealUp() : StatRelic("ladle", Better)
{
    const int Better = 80;

    protected override int Deserved(IAbilityContext context) => Better;

    protected override void Change(Unit owner, int amount) => owner.healMul += Share(amount);
}
