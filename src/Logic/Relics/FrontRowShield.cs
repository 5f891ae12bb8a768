using Orvane.Zarkona.MatchCombat;

/// <summary>Rain Barrel: the front row begins with shields that last until they are used up.</summary>
public sealed class FrontRowShield() : Relic("barrel", OfLife)
{
    const int OfLife = 18;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        var deed = IsIn(context, Choice.Front) ? this.ByBearer(context) : null;
        deed?.Give<BuffShield>(deed.Doer, deed.Doer.ShareOfLife(OfLife), PERMANENT_TURNS);
        return Announce(context, deed);
    }
}
