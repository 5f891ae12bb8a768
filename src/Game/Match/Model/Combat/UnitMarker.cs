using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Holds the place of a formation slot without a hero. Always dead, never a target.</summary>
public sealed class UnitMarker : Unit
{
    public UnitMarker(int combatId) : base(combatId)
    {
        lvl = -1;
        critChance = new StatsInt();
        hitChance = new StatsInt();
        manaChargeSpeed = new StatsInt();
    }

    public override StarUnitData? GetStarUnitData() => null;

    public override bool IsDead() => true;

    public override bool IsSkillReady() => false;

    public override void TakeDamage(int damage) { }

    public override int TakeHeal(int heal) => 0;

    public override void Reive() { }

    public override void AddOrRemoveMana(int delta) { }
}
