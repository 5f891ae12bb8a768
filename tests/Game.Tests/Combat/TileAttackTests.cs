using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class TileAttackTests
{
    readonly Battle battle = new(1, Heroes.All(), Heroes.All(), isStarted: false);

    public TileAttackTests()
    {
        foreach (var unit in battle.game.TopSideTeam.GetHeroes(false).ToArray().Concat(battle.game.BottomSideTeam.GetHeroes(false).ToArray()))
        {
            unit.life = unit.lifeMax = 100000;
            unit.manaMax = 100000;
            unit.critChance.baseValue = 0;
        }
        battle.game.AttackDamageFormula = (_, _, _) => 1000;
    }

    /// <summary>The bottom side's tile strikes in front of a top slot.</summary>
    void Strike(TileElement element, int column, TileType type = TileType.BasicTile, int id = 1) =>
        battle.game.ResolveTileAttack(battle.game.OnGetNewAbilityContext!(), battle.game.TopSideTeam, battle.game.BottomSideTeam,
            new MatchBoardTile { tileId = id, element = element, tileType = type, position = new VecInt2(column, 0) });

    int Lost(int slot) => 100000 - battle.Top(slot).life;

    [Theory]
    [InlineData(TileElement.Red, TileElement.Green, 690)]
    [InlineData(TileElement.Red, TileElement.Blue, 304)]
    [InlineData(TileElement.Red, TileElement.Red, 460)]
    [InlineData(TileElement.Yellow, TileElement.Yellow, 304)]
    public void The_element_of_tile_and_target_decides_the_damage(TileElement tile, TileElement target, int damage)
    {
        battle.Top(1).element = target;
        Strike(tile, 1);
        Assert.Equal(damage, Lost(1));
        Assert.Equal(500, battle.Top(1).mana);
    }

    [Fact]
    public void Two_units_share_the_damage_of_a_tile()
    {
        battle.Top(1).life = 0;
        battle.game.ResolveUnitKills(1);
        battle.game.AttackDamageFormula = (_, _, _) => 999;
        battle.Top(0).element = battle.Top(2).element = TileElement.Red;
        Strike(TileElement.Red, 2);
        Assert.Equal((230, 230), (Lost(0), Lost(2)));
    }

    [Fact]
    public void A_tile_that_nobody_owns_hurts_nobody_and_rolls_nothing()
    {
        battle.Bottom(0).element = TileElement.Blue;
        int rolls = battle.game.RandomGenerator.numRolls;
        Strike(TileElement.Red, 1);
        Assert.Equal((0, 500, rolls), (Lost(1), battle.Top(1).mana, battle.game.RandomGenerator.numRolls));
    }

    [Theory]
    [InlineData(TileType.BasicTile, 1330)]
    [InlineData(TileType.LineBombH, 665)]
    public void A_tile_that_finds_nobody_gives_more_mana(TileType type, int mana)
    {
        battle.game.TopSideTeam.AddTargetingBehavior(new Nobody());
        battle.Bottom(1).element = TileElement.Red;
        battle.Bottom(1).life = 0;
        Strike(TileElement.Red, 3, type);
        Assert.Equal((mana, 0), (battle.Bottom(0).mana, battle.Bottom(1).mana));
    }

    [Fact]
    public void What_effects_put_on_a_tile_counts_once()
    {
        battle.Top(1).element = TileElement.Red;
        battle.game.SetTileDamageMultiplier(7, 2);
        battle.game.SetTileAttackerManaMul(7, Fix64Util.Percent(50));
        battle.game.SetTileDefenderManaMul(7, 0);
        Strike(TileElement.Red, 1, id: 7);
        Assert.Equal((920, 500, 0), (Lost(1), battle.Bottom(0).mana, battle.Top(1).mana));
        Strike(TileElement.Red, 1, id: 7);
        Assert.Equal((1380, 1500, 500), (Lost(1), battle.Bottom(0).mana, battle.Top(1).mana));
    }

    [Fact]
    public void A_miss_is_still_followed_by_the_dodge()
    {
        battle.Bottom(0).hitChance.baseValue = 0;
        battle.Top(1).dodgeChance.baseValue = 100;
        int rolls = battle.game.RandomGenerator.numRolls;
        Strike(TileElement.Red, 1);
        Assert.Equal((0, rolls + 2), (Lost(1), battle.game.RandomGenerator.numRolls));
    }

    sealed class Nobody : ITileTargetingBehavior
    {
        public byte GetTargetingBehaviorPriority() => 1;
        public bool? IsHitUnit(MatchBoardTile tile, Team team, Team.UnitLocation location) => false;
        public int? OnHitGetHitsRemaining(MatchBoardTile tile, Team team, Team.UnitLocation hitLocation, int hitsRemaining) => null;
    }
}
