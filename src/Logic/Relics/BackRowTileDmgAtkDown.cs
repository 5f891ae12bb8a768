using Orvane.Zarkona.MatchCombat;

/// <summary>Wet Towel: the back row's tiles weaken whom they strike.</summary>
public sealed class BackRowTileDmgAtkDown() : Relic("towel", Less)
{
    const int Less = 20;

    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!Blow.IsLandedTile(damageContext, damageProperty) || !IsIn(context, Choice.Back) || target.Find<BuffWetTowel>() != null)
            return null;
        var slap = this.ByBearer(context);
        slap?.Give<BuffWetTowel>(target, Less);
        return slap?.Shown;
    }
}

/// <summary>A class of its own, so that it replaces no other loss of attack.</summary>
public sealed class BuffWetTowel : StatBuff
{
    public BuffWetTowel() : base("", "towel", BenignType.Malign, 1) => buffDescription = "DraftRelic/BackRowTileDmgAtkDownDesShort";

    protected override void Change(Unit owner, int sign) => owner.attack.additivePercentage -= sign * Share;
}
