/*
 * Delivers treasury passes for the till and pays their daily rewards. Deliver appends a pass to
 * the player's list, grants its instant unlocks and, when no claims were left, sets the first
 * payout a day ahead. ClaimTreasury later grants what is due and uses up the list from its front.
 * Both change the one manager in the player's Treasury record.
 */
using Orvane.Mordrel.Market;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The treasury passes that a player holds.</summary>
[Record("Treasury")]
sealed class Treasury
{
    public TreasuryPassManager passes = new();

    public static TreasuryPassManager Of(Person who) => who.Own<Treasury>().passes;
}

sealed class TreasuryPasses : ISells
{
    static TreasuryPassData Rules => TreasuryPassData.GetData()!;

    public static bool IsPass(string productId) => Rules.IsTreasuryPassLow(productId) || Rules.IsTreasuryPassHigh(productId);

    public bool Sells(string productId) => IsPass(productId);

    public void Deliver(Person who, string productId, Call call)
    {
        var (held, isHigh) = (Treasury.Of(who), Rules.IsTreasuryPassHigh(productId));
        Refusal.Unless(held.IsCanBuy());
        // The days of an older pass keep their hour.
        if (held.GetNumClaimsLeft() == 0)
            held.nextClaimAt = call.Now.AddDays(1);
        (held.dailyRewards ??= []).Add(new()
        {
            isHigh = isHigh,
            claimsLeft = (short)(isHigh ? Rules.passDaysHigh : Rules.passDaysLow),
            dailyRewards = isHigh ? Rules.dailyRewardsHigh : Rules.dailyRewardsLow,
        });
        who.Ledger.Grant((isHigh ? Rules.instantUnlocksHigh : Rules.instantUnlocksLow) ?? []);
        held.instantSilverExpireAt = who.Own<InstantSilver>().until;
    }
}

/// <summary>Pays every day that is due, the missed ones too.</summary>
[Answers("TreasuryPass", "claim")]
sealed class ClaimTreasury : PlayerFunction
{
    protected override void Run()
    {
        var held = Treasury.Of(Me);
        Require(held.IsCanClaim());
        int days = held.GetNumClaimableDays();
        Ledger.Grant(held.GetConsolidatedRewardsOnClaim() ?? []);
        // Counted from the old due time, not from now, so a late claim does not push back the next
        // one.
        held.nextClaimAt = held.nextClaimAt.AddDays(days);
        // Passes are used up one after another: with 2 and 5 claims left and 3 days due, the first
        // is removed and the second keeps 4.
        for (; days > 0; days--)
            if (--held.dailyRewards![0].claimsLeft <= 0)
                held.dailyRewards.RemoveAt(0);
    }

    protected override void Tell() => Reply["treasuryPassManager"] = Treasury.Of(Me);
}
