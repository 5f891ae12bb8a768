using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Data;

[Collection(SharedState.Name)]
public sealed class HeroTests : IDisposable
{
    readonly StarStatsByLevelDataModel model = StaticDataService.GetInstanceModel<StarStatsByLevelDataModel>()!;
    readonly StarStatsByLevel before;

    public HeroTests()
    {
        before = model.data;
        model.data = new()
        {
            baseStatsByStars = [.. Enumerable.Range(1, 4).Select(stars => Enumerable.Range(1, 20).Select(level => (Fix64)(stars * level)).ToArray())],
            lvlToAbilityLvlActive = [1, 2, 3],
            lvlToAbilityLvlPassive = [1, 1, 2],
            shardsNeededToLevelUp = [[2, 2, 4], [1, 1, 3]],
            shardLevelUpAdditionalCosts = [[null, LootData.Chest.ChestGold(20)]],
        };
    }

    public void Dispose() => model.data = before;

    static StarUnitData Hero(string id, StarUnitData.Tier tier, TileElement element, Fix64 hp) =>
        new() { unitID = id, tier = tier, maxStarLvl = tier.ToStarLevel(), element = element, hpMul = hp, atkMul = 1, defMul = 1, startingLvl = 1 };

    [Fact]
    public void Stats_follow_the_table_and_stop_at_its_ends()
    {
        var hero = Hero("A", StarUnitData.Tier.Rare, TileElement.Red, Fix64Util.Percent(110));

        Assert.Equal(2 * 3 * 550, hero.GetStats(StarUnitData.StatType.hp, 3));
        Assert.Equal(2 * 20 * 100, hero.GetStats(StarUnitData.StatType.atk, 99));
        Assert.Equal(2 * 100, hero.GetStat(StarUnitData.StatType.def));
        Assert.Equal(341, hero.GetCombatPower(1));
        Assert.Equal((20, 2, 3), (hero.GetMaxLevel(), hero.GetUnitTeamCost(), hero.GetAbilityLevel(9, 0)));
    }

    [Theory]
    [InlineData(HeroCollectionModel.HeroSort.Sort.Power, false, null, "green blue red")]
    [InlineData(HeroCollectionModel.HeroSort.Sort.Element, false, null, "red green blue")]
    [InlineData(HeroCollectionModel.HeroSort.Sort.Rarity, false, null, "blue red green")]
    [InlineData(HeroCollectionModel.HeroSort.Sort.Power, false, "green", "blue red green")]
    [InlineData(HeroCollectionModel.HeroSort.Sort.Power, true, "green", "green red blue")]
    public void Owned_heroes_are_sorted_with_the_filtered_ones_behind(HeroCollectionModel.HeroSort.Sort key, bool isAscending, string? filtered, string order)
    {
        var templates = StaticDataService.GetInstanceModel<StarUnitDataModel>()!.dataByDict;
        PlayerUnitData Own(string id, StarUnitData.Tier tier, TileElement element, int level)
        {
            templates[id] = Hero(id, tier, element, 1);
            return new() { id = id, playerUnitId = id, lvl = level };
        }
        PlayerUnitData[] heroes =
        [
            Own("red", StarUnitData.Tier.Common, TileElement.Red, 1), Own("blue", StarUnitData.Tier.Rare, TileElement.Blue, 2),
            Own("green", StarUnitData.Tier.Common, TileElement.Green, 9),
        ];
        string sorted = string.Join(' ', new HeroCollectionModel.HeroSort(key, isAscending)
            .Sorted(heroes, null, hero => hero.id == filtered)!.Select(hero => hero.id));
        Array.ForEach(heroes, hero => templates.Remove(hero.id));
        Assert.Equal(order, sorted);
    }

    [Fact]
    public void A_step_outside_the_table_has_no_price()
    {
        var table = model.data;

        Assert.Equal((4, 3, -1, -1, -1), (table.GetShardsNeededToLevelUp(1, 2), table.GetShardsNeededToLevelUp(2, 2),
            table.GetShardsNeededToLevelUp(1, 3), table.GetShardsNeededToLevelUp(3, 1), table.GetShardsNeededToLevelUp(0, 1)));
        Assert.Equal(20, table.GetCostNeededToLevelUp(1, 1)!.dropCount);
        Assert.Null(table.GetCostNeededToLevelUp(1, 2));
    }

    [Theory]
    [InlineData(UnitComparison.SortMethod.Default, "legend leaf strong ember monster")]
    [InlineData(UnitComparison.SortMethod.Element, "strong ember legend leaf monster")]
    [InlineData(UnitComparison.SortMethod.Power, "legend leaf strong ember monster")]
    public void Heroes_are_ordered(UnitComparison.SortMethod method, string expected)
    {
        StarUnitData[] heroes =
        [
            Hero("ember", StarUnitData.Tier.Common, TileElement.Red, 1),
            Hero("CheatMonsterStarUnitData", StarUnitData.Tier.Legendary, TileElement.Red, 9),
            Hero("leaf", StarUnitData.Tier.Rare, TileElement.Green, 1),
            Hero("strong", StarUnitData.Tier.Common, TileElement.Red, 4),
            Hero("legend", StarUnitData.Tier.Legendary, TileElement.Green, 1),
        ];
        Array.Sort(heroes, (a, b) => StarUnitData.Compare(a, b, method));

        Assert.Equal(expected, string.Join(' ', heroes.Select(hero => hero.unitID)).Replace("CheatMonsterStarUnitData", "monster"));
    }

    [Fact]
    public void Names_of_pictures_follow_the_hero()
    {
        var hero = new StarUnitData { assetName = "Hero_Vaella" };

        Assert.Equal(new OrvAssetSprite("units/hero_vaella_zip/unit_1.hd", "Hero_Vaella_1"), hero.GetSpriteAsset());
        Assert.EndsWith("unit_", hero.AssetBundleName(UIUnitImage.UiType.Animated, 1, false));
    }

    [Theory]
    [InlineData(StarUnitData.Tier.Common, 1, AscensionLevel.Type.Amateur)]
    [InlineData(StarUnitData.Tier.Epic, 3, AscensionLevel.Type.Epic)]
    [InlineData(StarUnitData.Tier.Legendary, 40, AscensionLevel.Type.CelestialPlus)]
    public void Stars_lead_up_the_ascension(StarUnitData.Tier tier, int stars, AscensionLevel.Type expected) =>
        Assert.Equal(expected, StarUnitData.GetAscensionLevel(stars, tier));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(34, 2)]
    [InlineData(35, 3)]
    [InlineData(84, 3)]
    [InlineData(85, 4)]
    [InlineData(1_000_000, 4)]
    public void Experience_becomes_levels(int xp, int level)
    {
        var curve = new GrowthCurveData { xpPerLvl = [10, 25, 50, 0], totalXpToNextLevel = [10, 35, 85, 85] };

        Assert.Equal(level, curve.GetLevelByXp(xp));
        Assert.Equal((0, 10, 85), (curve.GetXP(1), curve.GetXP(2), curve.GetXP(50)));
    }
}
