namespace Orvane.Zarkona.Server;

/// <summary>The way of won chests into a player's slots. They come in a fixed order, which waits while all slots are full.</summary>
[Record("ChestSlots")]
sealed class ChestSlots
{
    public int won;

    /// <summary>Puts the next chest into the first free slot, and says which that is; none when there is no room.</summary>
    public static int? Win(Person who, int arena, Call call)
    {
        var slots = who.Data.chestUnlocks!.slots!;
        int place = slots.FindIndex(slot => slot?.IsEmpty() ?? true);
        if (place < 0)
            return null;
        var (first, cycle) = (call.World.firstChests, call.World.chestCycle);
        int number = who.Own<ChestSlots>().won++;
        var type = number < first.Length ? first[number] : cycle[(number - first.Length) % cycle.Length];
        who.Did(new WonChest(slots[place] = new() { lootbox = IdOf(type, arena, call) }));
        return place;
    }

    public static string IdOf(Loot.ChestTypes type, int arena, Call call) =>
        call.Season.GetArenaTier(arena)!.chestTypeToId!.First(chest => chest.Key == type).Value;

    /// <summary>Clearly in the past: a client asks for a chest only when its own idea of the time has come that far.</summary>
    public static void Unlock(ChestUnlockManager.ChestUnlock slot, Call call) => slot.unlockAt = call.Now.AddMinutes(-1);
}
