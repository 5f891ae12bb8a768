using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>Gives one row more with every special tile, up to a limit. Whoever comes to stand in that row has it all.</summary>
public abstract class GrowingRelic(string icon, int row, int each, int mostTimes) : StatRelic(icon, each, mostTimes)
{
    int times;

    /// <summary>How often the match counts.</summary>
    protected abstract int Count(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches, MatchBoardTile? createdTile);

    protected sealed override int Deserved(IAbilityContext context) => IsIn(context, row) ? times * each : 0;

    /// <summary>The others have kept count while the bearer was down.</summary>
    public override CombatEffect? OnBuffEnabled(IAbilityContext context)
    {
        times = Copies(context).Max(copy => ((GrowingRelic)copy).times);
        return base.OnBuffEnabled(context);
    }

    public override CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile)
    {
        int before = times;
        times = Math.Min(mostTimes, times + Count(context, matcher, matches, createdTile));
        if (times == before || !IsIn(context, row))
            return null;
        Update(context);
        return Announce(context, this.ByBearer(context));
    }
}
