using Orvane.Zarkona.MatchCombat;

/// <summary>Does something for its bearer whenever somebody of one team has fallen, at the end of that step.</summary>
public abstract class FallRelic(string icon, params object?[] numbers) : Relic(icon, numbers)
{
    int known;

    protected abstract Team? Watched(Unit owner, MatchCombatGame game);

    protected abstract void React(Deed deed);

    /// <summary>Who fell while the bearer was away is old news.</summary>
    public override CombatEffect? OnBuffEnabled(IAbilityContext context)
    {
        known = CountFallen(context);
        return null;
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context) => OnBuffEnabled(context);

    public override CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context)
    {
        int news = CountFallen(context) - known;
        known += news;
        if (news < 1 || this.ByBearer(context) is not { } deed)
            return null;
        for (int i = 0; i < news; i++)
            React(deed);
        return Announce(context, deed);
    }

    int CountFallen(IAbilityContext context) => this.GetOwner(context) is { } owner ? Watched(owner, context.GetGame())?.GetDeadUnitsCount() ?? 0 : 0;
}
