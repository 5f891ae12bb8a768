using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>Has its bearer do something for each special tile that the team sets off.</summary>
public abstract class SetOffBuff : PassiveBuff
{
    public override CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile)
    {
        int count = this.CountSetOff(context, matcher, matches);
        if (count == 0 || this.ByBearer(context) is not { } deed)
            return null;
        for (int i = 0; i < count; i++)
            Answer(deed);
        return deed.Shown;
    }

    protected abstract void Answer(Deed deed);
}
