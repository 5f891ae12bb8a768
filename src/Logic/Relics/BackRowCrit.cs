using Orvane.Zarkona.MatchCombat;

/// <summary>Opera Glasses: the back row's tiles hit critically more often.</summary>
public sealed class BackRowCrit() : StatRelic("binoculars", More)
{
    const int More = 20;

    protected override int Deserved(IAbilityContext context) => IsIn(context, Choice.Back) ? More : 0;

    protected override void Change(Unit owner, int amount) => owner.critChance.flatBonus += amount;
}
