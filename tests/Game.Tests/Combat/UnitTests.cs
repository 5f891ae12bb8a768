using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class UnitTests
{
    static readonly Battle Battle = new(1, [Heroes.Make(TileElement.Red)], Heroes.All(), isStarted: false);

    static Unit MakeUnit(int life = 1000, int lifeMax = 1000) =>
        new(Heroes.Make(TileElement.Red), 1, CombatOptions.DefaultOptions) { life = life, lifeMax = lifeMax };

    [Theory]
    [InlineData(990, null, 50, 10, 1000, 0)]
    [InlineData(990, 100, 50, 50, 1000, 40)]
    [InlineData(500, 100, 50, 50, 550, 0)]
    [InlineData(1000, 30, 50, 30, 1000, 30)]
    [InlineData(1000, 100, -5, 0, 1000, 0)]
    public void A_heal_that_life_cannot_take_goes_to_temporary_hit_points(int life, int? maxTempHP, int heal, int taken, int lifeAfter, int tempAfter)
    {
        var unit = MakeUnit(life);
        BuffTemporaryHP? buff = null;
        if (maxTempHP != null)
        {
            new BuffData(typeof(BuffTemporaryHP)).CreateBuff(out _, Battle.game.OnGetNewAbilityContext!(), unit, unit);
            buff = (BuffTemporaryHP)unit.buffManager.BuffList[0];
            buff.maxTempHP = maxTempHP.Value;
        }

        Assert.Equal(taken, unit.TakeHeal(heal));
        Assert.Equal((lifeAfter, tempAfter), (unit.life, buff?.tempHPLeft ?? 0));
    }

    [Fact]
    public void No_heal_is_too_large()
    {
        var unit = MakeUnit(1);
        Assert.Equal(unit.lifeMax - 1, unit.TakeHeal(int.MaxValue));
        Assert.Equal(unit.lifeMax, unit.life);
    }

    [Fact]
    public void Events_follow_real_changes()
    {
        var unit = MakeUnit(life: 5);
        unit.manaMax = 100;
        var heard = new List<string>();
        unit.OnLifeChanged += life => heard.Add($"life {life}");
        unit.OnManaChanged += mana => heard.Add($"mana {mana}");

        unit.TakeDamage(0);
        unit.TakeDamage(9);
        unit.Reive();
        unit.Reive();
        unit.AddOrRemoveMana(0);
        unit.AddOrRemoveMana(150);
        unit.AddOrRemoveMana(7);

        Assert.Equal(["life 0", "life 1", "mana 100", "mana 100"], heard);
    }

    [Fact]
    public void Placeholders_take_ids_and_leave_the_board_at_once()
    {
        var kill = Assert.Single(Battle.kills);
        Assert.Equal([2, 3, 4, 5], kill.unitKilledList.Select(unit => unit.unitCombatId));
        Assert.Equal(6, Battle.Top(0).unitCombatId);
        Assert.Single(Battle.game.BottomSideTeam.GetAllUnits(false));
        Assert.False(Battle.game.IsGameOver());
    }

    [Fact]
    public void A_hero_without_a_known_skill_is_never_ready()
    {
        var unit = MakeUnit();
        Assert.Equal(0, unit.manaMax);
        Assert.False(unit.IsSkillReady());
        Assert.Equal((500, 100, 100), (unit.GetStat(StarUnitData.StatType.hp) - 500, unit.attack.value, unit.defense.value));
    }
}
