using Orvane.Zarkona.MatchCombat;

/// <summary>Several add up, for the rest of the battle.</summary>
public sealed class BuffAttackUpPermanent : StatBuff
{
    public BuffAttackUpPermanent() : base("AttackUpPermanentDes", "muscle-up", BenignType.Benign, PERMANENT_TURNS)
    {
        OutlastEverything();
        stackingBehavior = StackingBehavior.AddNew;
    }

    protected override void Change(Unit owner, int sign) => owner.attack.additivePercentage += sign * Share;
}
