using Orvane.Zarkona.MatchCombat;

/// <summary>Musical Chairs: every few turns two heroes change places, and whoever changes places strikes.</summary>
public sealed class OnSwapAttack() : Relic("wooden-chair", Damage)
{
    const int Turns = 3;
    const int Damage = 20;

    /// <summary>The turn in which the music last stopped: the swap may bring another copy to the first place.</summary>
    int lastTurn;

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
    {
        int turn = context.GetGame().turnNum;
        if (!IsEvery(context, Turns) || lastTurn == turn || this.ByBearer(context) is not { } music)
            return null;
        foreach (var ally in music.Allies.Everybody())
            ally.Find<OnSwapAttack>()?.lastTurn = turn;
        return music.Castle().Count == 2 ? Announce(context, music) : null;
    }

    public override CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos)
    {
        var push = this.ByBearer(context);
        push?.Hit(push.RandomEnemy(), Damage);
        return push?.Shown;
    }
}
