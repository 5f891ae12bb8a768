using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Skins;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The only one who changes what a player owns. What cannot be paid, or would not fit into its counter, is a
/// <see cref="Refusal"/>; what is granted to the caller reaches the answer as "lootReports".
/// </summary>
sealed class Ledger(Person owner, Call call)
{
    readonly List<LootReport> reports = [];

    PlayerData Player => owner.Data;

    /// <summary>No price is free, and an ad is believed.</summary>
    public void Charge(Item? price)
    {
        if (price is null || price.specType == SpecType.WATCH_AD)
            return;
        Refusal.Unless(price.dropCount >= 0);
        if (price.specType == SpecType.INVENTORY_UNIT_SHARD)
            AddCards(price.dropType!, -price.dropCount);
        else
            AddToCounter(price.specType, -price.dropCount);
        if (price.specType == SpecType.GEMS)
            Player.totalGemsSpent = (int)Math.Min(int.MaxValue, (long)Player.totalGemsSpent + price.dropCount);
    }

    /// <summary>Opens chests and turns cards of a rarity into those of heroes. A chest that names no arena is of the player's.</summary>
    public void Grant(params IEnumerable<Item?> items)
    {
        foreach (var item in items.OfType<Item>())
        {
            if (item.specType.IsArenaChest() || item.specType == SpecType.ARENA_CHEST_LUCKYDRAW)
                for (int i = 0; i < item.dropCount; i++)
                    GrantOne(new(item) { dropCount = 1, dropLvl = item.dropLvl == 0 && item.specType.IsArenaChest() ? owner.Arena.tier : item.dropLvl });
            else
                GrantOne(new(item));
        }
    }

    /// <summary>Adds to the chest that was opened last, as if it had held these too.</summary>
    public void Enclose(IEnumerable<Item> items)
    {
        var chest = reports.FindLast(report => report.lootsGranted != null)!;
        foreach (var item in items)
        {
            Add(item);
            if (chest.lootsGranted!.FirstOrDefault(held => (held.specType, held.dropType) == (item.specType, item.dropType)) is { } same)
                same.dropCount += item.dropCount;
            else
                chest.lootsGranted = [.. chest.lootsGranted!, new(item)];
        }
    }

    /// <summary>All that was granted so far as one list, for answers that tell it so; it is then in no report.</summary>
    public Item[] Flat() =>
    [
        .. TakeReports().SelectMany(report => report.lootsGranted?.Select(item => new Item(item) { originalChest = report.originalChest })
            ?? [report.originalChest!]),
    ];

    internal LootReport[] TakeReports()
    {
        LootReport[] taken = [.. reports];
        reports.Clear();
        return taken;
    }

    void GrantOne(Item item)
    {
        Refusal.Unless(item.dropCount >= 0);
        var content = new Unpacking(owner, call).Open(item);
        reports.Add(new() { originalChest = item, lootsGranted = content });
        foreach (var thing in content ?? [item])
            Add(thing);
    }

    void Add(Item item)
    {
        if (Array.Find(Features<IGrants>.All, feature => feature.Owns(item.specType)) is { } feature)
        {
            feature.Grant(owner, item, call);
            return;
        }
        switch (item.specType)
        {
            case SpecType.GOLD or SpecType.GEMS or SpecType.CHEST_OPENER:
                AddToCounter(item.specType, item.dropCount);
                break;
            case SpecType.TEAM_XP:
                AddExperience(item.dropCount);
                break;
            case SpecType.INVENTORY_UNIT_SHARD:
                AddHero(item.dropType!);
                AddCards(item.dropType!, item.dropCount);
                break;
            case SpecType.PLAYER_UNIT:
                AddHero(item.dropType!);
                break;
            case SpecType.SKIN:
                AddSkin(SkinData.GetSkinDataById(item.dropType) ?? throw new InvalidDataException($"There is no skin {item.dropType}."));
                break;
            default:
                throw new InvalidOperationException($"No feature grants {item.specType}.");
        }
    }

    void AddToCounter(SpecType kind, int count) =>
        (Player.resources.GetValueOrDefault(kind) ?? (Player.resources[kind] = new() { cdTime = call.Now })).count = Sum(Player.GetResourceCount(kind), count);

    void AddExperience(int count)
    {
        int all = Sum(Player.GetTeamXpCumulative(), count);
        Player.teamLvl = Player.GetTeamLevelCumulative(all);
        Player.teamXp = all - Player.GetCurrentLevelTotalXP();
    }

    /// <summary>A hero comes with their first card, which stays among the cards.</summary>
    void AddHero(string template)
    {
        if (Player.GetPlayerUnitByTemplateID(template) != null)
            return;
        var hero = PlayerUnitData.Create(template, 0, "") ?? throw new InvalidDataException($"There is no hero {template}.");
        hero.id = ShortGuid.NewGuid();
        Player.playerUnits!.Add(hero.id, hero);
    }

    void AddCards(string template, int count)
    {
        var cards = Player.inventory!.shards;
        if (cards.GetItemById(template) is not { } stack)
        {
            cards.items!.Add((InventoryItemUnitShard)(stack = new InventoryItemUnitShard { unit = template }));
            cards.InvalidateCache();
        }
        stack.Count = Sum(stack.Count, count);
    }

    void AddSkin(SkinData skin) =>
        Player.skinsManager![skin.starUnitDataId] = [.. (Player.skinsManager.GetAllSkinsOwned(skin.starUnitDataId) ?? []).Union([skin.skinId])];

    static int Sum(int owned, int more) => (long)owned + more is >= 0 and <= int.MaxValue and var sum ? (int)sum : throw new Refusal();
}
