using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using Chest = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Game.Tests.Data;

public class LootTests
{
    [Fact]
    public void Equal_things_add_up_but_heroes_stay_apart()
    {
        Chest[] items = [Chest.ChestGold(10), Chest.ChestGems(5), Chest.ChestGold(7), Chest.ChestUnit("A", 1),
            Chest.ChestUnit("A", 1), new(SpecType.GOLD, 1, "")];

        Assert.Equal("GOLD_CT18 GEMS_CT5 PLAYER_UNIT_DTA_CT1_LV1 PLAYER_UNIT_DTA_CT1_LV1",
            string.Join(' ', Chest.Consolidate(items)!.Select(item => item.ToUniqueString())));
        Assert.Equal(10, items[0].dropCount);
        Assert.Null(Chest.Consolidate([]));
    }

    [Fact]
    public void Sameness_has_two_degrees()
    {
        Chest a = Chest.ChestGold(10), b = new(a) { dropLvl = 1 };

        Assert.True(a.Equals(b) && a.GetHashCode() == b.GetHashCode());
        Assert.False(a == b);
        Assert.True(a == new Chest(a) { originalChest = b });
    }

    [Fact]
    public void Arena_chests_go_by_their_kind_and_arena()
    {
        foreach (var type in Enum.GetValues<ChestTypes>().Except([ChestTypes.None, ChestTypes.LuckyDraw]))
            Assert.Equal(type, Chest.ChestArenaChest(type, 3, 1).specType.ToChestTypes());
        Assert.Throws<ArgumentException>(() => Chest.ChestArenaChest(ChestTypes.LuckyDraw, 3, 1));
    }

    [Fact]
    public void A_battle_shows_gold_only_out_of_chests()
    {
        var loot = new LootData();
        loot.SaveCompleteDungeonResponse("""
            [[[{ "specType": "GOLD", "dropCount": 3 }, { "specType": "GOLD", "dropCount": 9, "originalChest": { "specType": "GOLDEN_CHEST" } }, null],
              [{ "specType": "GEMS", "dropCount": 1 }]]]
            """, 12, 0, "", 0, """{ "specType": 1, "dropCount": 2 }""", 3, null, null);

        Assert.Equal([9, 1], loot.GetChests().Select(item => item.dropCount));
        Assert.Equal(SpecType.GEMS, loot.friendReward!.specType);

        loot.SaveEnterDungeonResponse("""[[{ "gold": 5, "REGULAR_CHEST": 2, "TEAM_XP": 4 }]]""");
        Assert.Equal([SpecType.GOLD, SpecType.REGULAR_CHEST, SpecType.REGULAR_CHEST], loot.GetChests().Select(item => item.specType));
    }

    [Fact]
    public void Only_what_changed_is_told()
    {
        var player = new PlayerData();
        player.AddOrRemoveResourceByCount(SpecType.GOLD, 5);
        var before = new LootGainData(player, null);
        player.AddOrRemoveResourceByCount(SpecType.GEMS, 3);
        var changes = new List<string>();
        before.OnUpdatedPlayerData(player, (specType, from, to, _, _) => changes.Add($"{specType} {from} {to}"));

        Assert.Equal(["GEMS 0 3"], changes);
    }

    [Theory]
    [InlineData(4.99f, "$4.99", 0)]
    [InlineData(10, "$10.00", 0)]
    [InlineData(19.99f, "$19.99", 1)]
    [InlineData(99.99f, "$99.99", 3)]
    public void Real_money_has_a_price_tag_and_earns_points(float price, string tag, short points)
    {
        var product = new Mordrel.Market.IapProduct("apple", "pear", "Gems", "", Chest.ChestGems(5), price);

        Assert.Equal(("pear", tag, points), (product.ToOrvStoreProduct().productIdentifier, product.ToOrvStoreProduct().formattedPrice, product.vipValue));
        Assert.Equal("IAP_PRODUCT_P1apple_P2pear", product.GetCost().ToUniqueString());
    }

    [Fact]
    public void Deals_name_their_price_step_by_class()
    {
        var cost = FullSerializerUtil.Deserialize<Mordrel.Market.LimitedPurchaseMarketPlaceIapCost>("""{ "$type": "Orvane.Mordrel.Market.IapCost_Daily5" }""");

        Assert.IsType<Mordrel.Market.IapCost_Daily5>(cost);
    }

    [Fact]
    public void Chances_in_a_table_add_up()
    {
        LootTable Make(params float[] chances) => new(1, [.. chances.Select(chance => LootTable.LootGold(1, 2, chance))]);
        var table = Make(10, 0, 30, -5);
        table.Consolidate();

        Assert.Equal([10, 40], table.bSearchLootSpecs!.Select(spec => spec.chance));
        Assert.Equal(40, table.totalChance);
        Assert.Equal([50, 80, 100], LootTable.LootSpec.ToBinarySearchSpecs([.. Make(50, 30, 19.99999f).lootSpecs!]).Select(spec => spec.chance));
        Assert.Throws<ArgumentException>(() => LootTable.LootSpec.ToBinarySearchSpecs([.. Make(50, 30, 19).lootSpecs!]));
    }
}
