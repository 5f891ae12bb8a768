/*
 * Takes chests through the player's slots: a won arena battle puts one in, time or a payment opens
 * its lock, and opening it empties the slot and grants the loot. SlotFunction finds the slot and
 * its chest, then hands both to the subclass that handles the call. What they share is in
 * chestUnlocks: lootbox and unlockAt of each slot, the count of opened chests and the lucky draws.
 */
using Orvane.Zarkona.Loot;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>A victory brings the next chest of the arena that it was won in, if a slot is free.</summary>
sealed class VictoryChest : IHears
{
    public void Hear(Person who, Deed deed, Call call)
    {
        // The deed is tested first, so ChestSlots.Win is reached for won arena battles only.
        // Without a place from it, the reply says nothing of a chest.
        if (deed is not Fought { IsInArena: true, IsWon: true } fight || ChestSlots.Win(who, fight.Ticket.arena, call) is not { } place)
            return;
        call.Reply["zkChestGranted"] = who.Data.chestUnlocks!.GetSlot(place)!.lootbox;
        call.Reply["chestSlotGranted"] = place;
    }
}

/// <summary>Something done with the chest in one of the player's slots; an empty slot is a refusal.</summary>
abstract class SlotFunction : PlayerFunction
{
    public int slot = -1;

    protected ChestUnlockManager Slots => Player.chestUnlocks!;

    protected abstract void Run(ChestUnlockManager.ChestUnlock place, ZarkonaChestClient chest);

    protected sealed override void Run()
    {
        var place = Require(Slots.GetSlot(slot));
        Run(place, Require(place.GetZarkonaChestClient()));
    }
}

[Answers("Inventory", "StartUnlockLockedChest")]
sealed class StartUnlockLockedChest : SlotFunction
{
    protected override void Run(ChestUnlockManager.ChestUnlock place, ZarkonaChestClient chest)
    {
        Require(!place.IsUnlocking() && Slots.CanUnlockMore());
        place.unlockAt = Now.AddSeconds(chest.unlockSec);
    }
}

[Answers("Inventory", "QuickUnlockChest")]
sealed class QuickUnlockChest : SlotFunction
{
    public bool isUseChestOpener;

    protected override void Run(ChestUnlockManager.ChestUnlock place, ZarkonaChestClient chest)
    {
        // The lock may have opened while the call was on its way: then there is nothing to pay for.
        if (!place.CanOpen())
            Ledger.Charge(isUseChestOpener ? Item.ChestChestOpener(1) : new(ChestUnlockClientData.GetData()!.quickOpenCostType, place.GetUnlockGemCost()));
        ChestSlots.Unlock(place, Call);
    }
}

[Answers("Inventory", "WatchAdSpeedUpChest")]
sealed class WatchAdSpeedUpChest : SlotFunction
{
    protected override void Run(ChestUnlockManager.ChestUnlock place, ZarkonaChestClient chest)
    {
        Require(Slots.IsCanWatchAdToSpeedUp(slot) && !place.CanOpen() && Player.ads!.IsHasAds());
        Player.ads!.numAds--;
        // Only the opening time moves; the chest still stays in its slot until OpenUnlockedChest
        // is called.
        place.unlockAt -= TimeSpan.FromSeconds(MetaSettingsData.Settings.adsChestOpenSpeedUpSec);
    }
}

[Answers("Inventory", "OpenUnlockedChest")]
sealed class OpenUnlockedChest : SlotFunction
{
    const int MostDrawsKept = 3;

    protected override void Run(ChestUnlockManager.ChestUnlock place, ZarkonaChestClient chest)
    {
        // The slot is emptied before the grant, which is possible because chest was looked up
        // beforehand and still holds type and tier.
        Require(place.CanOpen());
        (place.lootbox, place.unlockAt) = (null, null);
        Ledger.Grant(Item.ChestArenaChest(chest.chestType, chest.arenaTier, 1));
        Slots.numOpened++;
        // The pattern rules out null as well as zero, which could not divide. numOpened is already
        // raised here: with a draw for every 5 chests, the one that makes it 10 brings a draw. A
        // player who holds 3 gets none, and it is not made up later.
        if (ChestUnlockClientData.GetData()!.minChestsToLuckyDraw is > 0 and var every && Slots.numOpened % every == 0
            && Slots.luckyDraw!.numDraws < MostDrawsKept)
            Slots.luckyDraw.numDraws++;
        Me.Did(new OpenedChest(chest.chestType));
    }
}
