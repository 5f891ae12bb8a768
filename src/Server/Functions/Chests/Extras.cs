/*
 * Grants the chests that come without a slot: the lucky draw, the free chest with its restocking
 * timer, and the bounty chest. Each claim tests its condition with Require, changes the player's
 * counters and grants through the Ledger. BountyCount works apart from the claims: it adds kills
 * after a battle to the same bountyChest that ClaimBountyChest empties.
 */
using Orvane.Zarkona.Loot;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

[Answers("Inventory", "WatchAdUnlockLuckyDraw")]
sealed class WatchAdUnlockLuckyDraw : PlayerFunction
{
    protected override void Run()
    {
        Require(Player.chestUnlocks!.IsHaveLuckyDraw());
        Player.chestUnlocks.luckyDraw!.numDraws--;
        Ledger.Grant(new Item(SpecType.ARENA_CHEST_LUCKYDRAW, 1, nameof(ChestTypes.LuckyDraw)));
    }
}

[Answers("Inventory", "ClaimFreeChest")]
sealed class ClaimFreeChest : PlayerFunction
{
    public bool isWatchAd;

    protected override void Run()
    {
        var free = Player.freeChest!;
        // The stock includes chests that arrived since currentStock was written, so lastRestock
        // must be worked out before currentStock is overwritten below. With 1 written and 2 now,
        // the timer moves on by one cooldown, and the time already waited for the following chest
        // is kept.
        int stock = free.GetRefreshedCurrentStock(out _);
        Require(stock > 0);
        Ledger.Grant(Item.ChestArenaChest(free.GetChestType(0, isWatchAd), Me.Arena.tier, 1));
        // The next chest is on its way already, unless there was no room for it.
        free.lastRestock = stock >= free.GetMaxStock() && Now > free.lastRestock ? Now
            : free.lastRestock.AddSeconds((stock - free.currentStock) * ChestUnlockClientData.GetData()!.freeChestCooldownSec);
        free.currentStock = stock - 1;
        free.freeChestIndex++;
    }
}

/// <summary>The bounty chest fills with the kills of every finished battle.</summary>
sealed class BountyCount : IHears
{
    public void Hear(Person who, Deed deed, Call call)
    {
        // A claim leaves currentKills null, so the sum starts from GetCurrentKills. It is capped:
        // 8 kills and 5 more with 10 required give 10.
        if (deed is Fought { Kind: not BattleKind.Lesson } fight && who.Data.bountyChest is { } chest && chest.IsCanGetKills())
            chest.currentKills = Math.Min(chest.GetCurrentKills() + fight.Kills, chest.GetKillsRequired());
    }
}

[Answers("Inventory", "ClaimBountyChest")]
sealed class ClaimBountyChest : PlayerFunction
{
    protected override void Run()
    {
        var bounty = Player.bountyChest!;
        Require(bounty.IsCanClaim());
        (bounty.currentKills, bounty.lastChestTime) = (null, Now);
        Ledger.Grant(Item.ChestArenaChest(ChestTypes.Crown, Me.Arena.tier, 1));
        Reply["lootGranted"] = Ledger.Flat();
        Reply["originalPlayerData"] = Original;
    }
}
