using Orvane.Zarkona.MatchCombat;

/// <summary>Banana Peel: the front row dodges now and then.</summary>
public sealed class FrontRowDodge() : StatRelic("banana-peel", Dodges)
{
    const int Dodges = 12;

    protected override int Deserved(IAbilityContext context) => IsIn(context, Choice.Front) ? Dodges : 0;

    protected override void Change(Unit owner, int amount) => owner.dodgeChance.flatBonus += amount;
}
