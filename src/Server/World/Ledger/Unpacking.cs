using Orvane.Zarkona.Loot;
using Item = Orvane.Zarkona.LootData.Chest;
using Tier = Orvane.Zarkona.StarUnitData.Tier;

namespace Orvane.Zarkona.Server;

/// <summary>Rolls what lies in a chest for one player, and whose cards they are.</summary>
sealed class Unpacking(Person owner, Call call)
{
    // Of the cards that a chest does not promise.
    const int OneEpicIn = 400;
    const int OneLegendaryIn = 4000;

    const int CardsPerHero = 4;
    const int MostHeroes = 4;
    const int GoldPerUselessCard = 5;

    /// <summary>Gold and gems first, then cards from the common to the rare; none for a thing that is what it is.</summary>
    public Item[]? Open(Item item) => item.specType switch
    {
        >= SpecType.UNIT_COMMON and <= SpecType.UNIT_LEGENDARY =>
            Deal([.. Enum.GetValues<Tier>().Select(tier => item.specType - SpecType.UNIT_COMMON == (int)tier ? item.dropCount : 0)]),
        SpecType.ARENA_CHEST_LUCKYDRAW => Draw(ZarkonaChestClient.GetById(item.dropType) ?? throw Unknown(item)),
        _ when item.specType.IsArenaChest() =>
            Open(call.Season.GetArenaTier(item.dropLvl)?.GetChestByType(item.specType.ToChestTypes()) ?? throw Unknown(item)),
        _ => null,
    };

    Item[] Open(ZarkonaChestClient chest)
    {
        int[] cards = [0, chest.guaranteedRare, chest.guaranteedEpic, chest.guaranteedLegendary];
        for (int left = chest.totalCards - cards.Sum(); left > 0; left--)
            cards[(int)(call.Luck.Below(OneLegendaryIn) == 0 ? Tier.Legendary : call.Luck.Below(OneEpicIn) == 0 ? Tier.Epic : Tier.Common)]++;
        return Deal(cards, call.Luck.Between(chest.goldMin, chest.goldMax), call.Luck.Between(chest.gemsMin, chest.gemsMax));
    }

    Item[] Draw(ZarkonaChestClient wheel)
    {
        var prizes = wheel.possibleLoots!.Index().Where(each => call.Season.IsTrueToItsName(each.Item, owner.Data));
        var prize = call.Luck.Pick([.. prizes], each => call.World.luckyDrawWeights[wheel.possibleLootsTier![each.Index]]).Item;
        return Open(prize) ?? [new(prize)];
    }

    /// <summary>Cards that no hero of their rarity can use become those of the next lower one, and at last gold.</summary>
    Item[] Deal(int[] cardsByRarity, int gold = 0, int gems = 0)
    {
        var dealt = new List<Item>();
        int left = 0;
        for (var tier = Tier.Legendary; tier >= Tier.Common; tier--)
        {
            left += cardsByRarity[(int)tier];
            var heroes = ChooseHeroes(tier, Math.Min(MostHeroes, (left + CardsPerHero - 1) / CardsPerHero));
            if (heroes.Count == 0)
                continue;
            dealt.InsertRange(0, heroes.Select((hero, i) => Item.ChestUnitShard(hero, (left + i) / heroes.Count)));
            left = 0;
        }
        Item[] all = [Item.ChestGold(gold + left * GoldPerUselessCard), Item.ChestGems(gems), .. dealt];
        return Array.FindAll(all, item => item.dropCount > 0);
    }

    /// <summary>Those that the player lacks are twice as likely.</summary>
    List<string> ChooseHeroes(Tier tier, int count)
    {
        var chosen = new List<string>();
        if (count == 0)
            return chosen;
        var choice = call.Season.GetHeroesToGrow(owner.Data, tier).ToList();
        while (chosen.Count < count && choice.Count > 0)
        {
            string hero = call.Luck.Pick(choice, hero => owner.Data.GetPlayerUnitByTemplateID(hero) == null ? 2 : 1);
            choice.Remove(hero);
            chosen.Add(hero);
        }
        return chosen;
    }

    static InvalidDataException Unknown(Item chest) => new($"There is no chest {chest.ToUniqueString()}.");
}
