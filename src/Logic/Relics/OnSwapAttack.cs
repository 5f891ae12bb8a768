using Orvane.Zarkona.MatchCombat;

/// <summary>Musical Chairs: every few turns two heroes change places, and whoever changes places strikes.</summary>
public sealed class OnSwapAttack() : Relic("wooden-chair", Damage)
{
    const int Turns = 3;
    const int Damage = 20;

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context) =>
        OnceEvery(context, Turns) is { } music && music.Castle().Count == 2 ? Announce(context, music) : null;

    public override CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos)
    {
        var push = this.ByBearer(context);
        push?.Hit(push.RandomEnemy(), Damage);
        return push?.Shown;
    }
}
