using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Until when a player's silver chests are won unlocked.</summary>
[Record("InstantSilver")]
sealed class InstantSilver
{
    public DateTimeOffset until;
}

/// <summary>The favours that last. No adverts and the money box need no record: the tiers that were claimed tell of them.</summary>
sealed class Perks : IGrants, IHears
{
    public static bool IsOfThePass(SpecType kind) => kind is SpecType.PERK_NO_ADS or SpecType.PERK_BANK or SpecType.PERK_NAME_HIGHLIGHT;

    public bool Owns(SpecType kind) => IsOfThePass(kind) || kind == SpecType.PERK_INSTANT_SILVERCHEST;

    public void Grant(Person who, LootData.Chest item, Call call)
    {
        if (item.specType == SpecType.PERK_NAME_HIGHLIGHT)
        {
            (who.Data.cosmetics ??= new()).nameHighlightExpireAt = Calendar.Season(call.Now).End;
        }
        else if (item.specType == SpecType.PERK_INSTANT_SILVERCHEST)
        {
            var perk = who.Own<InstantSilver>();
            perk.until = (perk.until > call.Now ? perk.until : call.Now).AddDays(item.dropCount);
        }
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is WonChest { Slot: var slot } && slot.GetZarkonaChestClient()?.chestType == ChestTypes.Silver && who.Own<InstantSilver>().until > call.Now)
            ChestSlots.Unlock(slot, call);
    }
}
