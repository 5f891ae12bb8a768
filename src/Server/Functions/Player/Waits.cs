namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// Whoever was last here later than now has played while the clock was ahead. What they have begun to wait for then would
/// take until that day comes, so it goes on from now.
/// </summary>
sealed class Waits : ICatchesUp
{
    static readonly TimeSpan least = TimeSpan.FromMinutes(5), month = TimeSpan.FromDays(30);

    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var (standing, ahead) = (who.Standing, who.Standing.seen - call.Now);
        var (shield, before) = (standing.shield, standing.shieldBefore);
        if (ahead >= least)
            yield return new(call.Now, () => Shorten(who, ahead, call));
        if (ahead.Duration() < month)
            yield break;
        // Before anybody attacks at this other time, and raises a shorter one.
        standing.shieldBefore = shield;
        // Whichever of the two times was wrong, the shield that was bought at this one still stands.
        if (before > call.Now && before - call.Now < month)
            yield return new(ahead >= least ? call.Now : standing.seen, () => Shields.Raise(who, call.Now, before));
    }

    static void Shorten(Person who, TimeSpan ahead, Call call)
    {
        var (player, standing) = (who.Data, who.Standing);
        (standing.seen, standing.shield) = (call.Now, Back(standing.shield));
        foreach (var slot in player.chestUnlocks!.slots!)
            slot?.unlockAt = slot.unlockAt is { } time ? Back(time) : null;
        player.freeChest!.lastRestock = Back(player.freeChest.lastRestock);
        player.bountyChest!.lastChestTime = Back(player.bountyChest.lastChestTime);
        player.ads!.lastRefreshAt = Back(player.ads.lastRefreshAt);
        foreach (var item in player.storeState?.itemStates ?? [])
            item.pruneAt = Back(item.pruneAt);

        var (treasury, giving) = (Treasury.Of(who), who.Own<Giving>().state);
        treasury.nextClaimAt = Back(treasury.nextClaimAt);
        (giving.lastRequestTime, giving.lastEpicRequestTime) = (Back(giving.lastRequestTime), Back(giving.lastEpicRequestTime));
        giving.lastLeaveGuildAt = Back(giving.lastLeaveGuildAt);
        if (giving.lastDailyPtsResetAt > call.Now)
            giving.lastDailyPtsResetAt = GuildDonationsManager.LatestDailyReset;

        // What lies nearer to that other time was written then.
        DateTimeOffset Back(DateTimeOffset time) => time - call.Now > ahead / 2 ? time - ahead : time;
    }
}
