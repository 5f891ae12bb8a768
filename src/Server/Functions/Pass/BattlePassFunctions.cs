/*
 * Everything a client can do with the season's pass: read it, claim tiers and extras, skip ahead
 * and buy the paid row. Changes go through PassFunction, whose Run checks access, calls Change and
 * then stamps the record. Purchases arrive through PassSale instead and stamp it themselves. The
 * record and the waiting gold live in the player's Pass, which PassOfTheSeason renews when the
 * season turns.
 */
using Orvane.Mordrel.Market;
using Orvane.Util;
using Orvane.Zarkona.BattlePass;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Something done with the pass. Refused or not, the answer tells the player's record.</summary>
abstract class PassFunction : PlayerFunction
{
    protected dbBattlePass Record => Own<Pass>().record;
    protected BattlePassData Rules => Own<Pass>().Rules(Call);

    protected abstract void Change();

    /// <summary>
    /// Sealed, so that no function can leave out the check of the level. The time is set only if
    /// Change has not thrown.
    /// </summary>
    protected sealed override void Run()
    {
        Require(Pass.IsOpenTo(Me));
        Change();
        Record.updatedAt = Now;
    }

    protected override void Tell() => Reply["dbBattlePass"] = Record;
}

[Answers("BattlePass", "list")]
sealed class ListPass : PlayerQuery
{
    public uint? battlePassHash;

    protected override void Run()
    {
        var (pass, period) = (Own<Pass>(), Calendar.Season(Now));
        var season = pass.Rules(Call).During(pass.record.battlePassId, period.Start, period.End);
        // Drawn from the serialized season before the hash is stored in it, so equal data gives an
        // equal hash. A client that sends this hash back is spared the whole data.
        season.hash = (uint)new Dice(0, FullSerializerUtil.Serialize(season)).Between(1, int.MaxValue - 1);
        if (season.hash != battlePassHash)
            Reply["battlePassData"] = season;
        Reply["dbBattlePass"] = pass.record;
        Reply["claimableGoldBank"] = pass.waitingGold;
    }
}

[Answers("BattlePass", "summaryList")]
sealed class SumUpPass : PlayerQuery
{
    public string? battlePassId;

    protected override void Run()
    {
        var record = Own<Pass>().record;
        // The client knows another season, so it is told to fetch the full list and gets none of
        // the numbers.
        if (record.battlePassId != battlePassId)
        {
            Reply["isNeedFullList"] = "true";
            return;
        }
        Reply["isPurchased"] = record.isPurchased;
        Reply["freeClaimIndex"] = record.freeClaimIndex;
        Reply["premiumClaimIndex"] = record.premiumClaimIndex;
        Reply["battlePassPoints"] = record.battlePassPoints;
        Reply["goldBank"] = record.goldBank;
    }
}

[Answers("BattlePass", "claim")]
sealed class ClaimTier : PassFunction
{
    public int claimIndex = -1;
    public bool isPremium;

    protected override void Change()
    {
        var tier = Rules.GetRewardTier(claimIndex);
        // Each row is claimed in order, and the free and the premium row move on separately.
        Require(claimIndex == Rules.GetNextItemIndex(Record.GetClaimIndex(isPremium), isPremium));
        Require(tier.req <= Record.battlePassPoints && (Record.isPurchased || !isPremium));
        (isPremium ? ref Record.premiumClaimIndex : ref Record.freeClaimIndex) = claimIndex;
        Ledger.Grant(Pass.RewardFor(Me, Require(tier.GetItem(isPremium)), Call));
    }
}

/// <summary>It costs its points, and so can be earned again.</summary>
[Answers("BattlePass", "claim-completion-reward")]
sealed class ClaimEncore : PassFunction
{
    protected override void Change()
    {
        Require(Rules.IsCanClaimCompletionReward(Record));
        // Takes off one price only, so points beyond it count towards the next claim.
        Record.battlePassPoints -= Rules.battlePassPointsCompletionReward;
        Ledger.Grant(Rules.completionReward);
    }
}

[Answers("BattlePass", "claimBank")]
sealed class ClaimBank : PassFunction
{
    protected override void Change()
    {
        var pass = Own<Pass>();
        // This gold comes from seasons already closed; the goldBank of the running record is not
        // paid out here.
        Require(pass.waitingGold > 0);
        Ledger.Grant(Item.ChestGold(pass.waitingGold));
        pass.waitingGold = 0;
    }
}

[Answers("BattlePass", "unlockNextTier")]
sealed class UnlockNextTier : PassFunction
{
    public int nextTier = -1;

    protected override void Change()
    {
        // The tier must be the first that the points do not reach. FindIndex gives -1 when all are
        // reached, which would match the default of nextTier, hence the check for zero or more.
        Require(nextTier >= 0 && nextTier == Array.FindIndex(Rules.GetRewardTiers()!, tier => tier.req > Record.battlePassPoints));
        Ledger.Charge(Rules.tierUnlockCost);
        // Sets the points instead of adding to them: with tiers at 0, 100 and 250 and 120 points,
        // nextTier must be 2 and the points become 250.
        Record.battlePassPoints = Rules.GetRewardTier(nextTier).req;
    }
}

[Answers("BattlePass", "prepurchase-check")]
sealed class CheckPassPurchase : PlayerQuery
{
    protected override void Run() => Reply["isCanPurchase"] = PassSale.IsOfferedTo(Me);
}

/// <summary>The paid row, once a season; the high price brings its bonus at once.</summary>
sealed class PassSale : ISells
{
    static OrvStoreData Store => OrvStoreData.GetData()!;

    /// <summary>
    /// Both the check before the purchase and the delivery ask this, so they agree on who may buy.
    /// </summary>
    public static bool IsOfferedTo(Person who) => Pass.IsOpenTo(who) && !who.Own<Pass>().record.isPurchased;

    public bool Sells(string productId) =>
        Array.Exists([Store.iapBattlePass, Store.iapBattlePassLow, Store.iapBattlePassHigh], product => product?.GetId() == productId);

    public void Deliver(Person who, string productId, Call call)
    {
        // Refuses a second delivery in the same season, as the first one sets isPurchased. The
        // claim indexes are left alone, so premium tiers reached before the purchase can be
        // claimed after it.
        Refusal.Unless(IsOfferedTo(who));
        var pass = who.Own<Pass>();
        (pass.record.isPurchased, pass.record.isPurchasedElite, pass.record.updatedAt) = (true, productId == Store.iapBattlePassHigh?.GetId(), call.Now);
        if (pass.record.isPurchasedElite)
            who.Ledger.Grant(pass.Rules(call).GetElitePassBonus() ?? []);
    }
}
