using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

/// <summary>A small cast of heroes, one for each element, with a plain stats table: 500 life, 100 attack, 100 defence at level 1.</summary>
static class Heroes
{
    static readonly TileElement[] Elements = [TileElement.Red, TileElement.Green, TileElement.Blue, TileElement.Yellow, TileElement.Purple];

    static Heroes()
    {
        var row = Enumerable.Range(0, StarStatsByLevel.MAX_UNIT_LEVEL).Select(level => Fix64Util.Percent(100 + 10 * level)).ToArray();
        int[] abilityLevels = Enumerable.Range(0, StarStatsByLevel.MAX_UNIT_LEVEL).Select(level => 1 + level / 4).ToArray();
        StaticDataService.GetInstanceModel<StarStatsByLevelDataModel>()!.data = new StarStatsByLevel
        {
            baseStatsByStars = [row, row, row, row],
            lvlToAbilityLvlActive = abilityLevels,
            lvlToAbilityLvlPassive = abilityLevels,
        };
        var templates = StaticDataService.GetInstanceModel<StarUnitDataModel>()!;
        foreach (var element in Elements)
        {
            templates.dataByDict[element.ToString()] = new StarUnitData
            {
                unitID = element.ToString(), element = element, maxStarLvl = 1, hpMul = 1, atkMul = 1, defMul = 1,
            };
        }
    }

    public static PlayerUnitData Make(TileElement element, int level = 1) =>
        new() { id = "my" + element, playerUnitId = element.ToString(), lvl = level };

    /// <summary>One hero of each element.</summary>
    public static PlayerUnitData[] All(int level = 1) => Elements.Select(element => Make(element, level)).ToArray();

    /// <summary>Gives a unit an active skill and fills its mana.</summary>
    public static void Teach(Unit unit, PlayerAbility ability)
    {
        unit.activeAbility = new AbilityInstance(ability.GetType().Name, 1, ability);
        unit.mana = unit.manaMax = CombatOptions.DefaultOptions.maxManaBySpeed[ability.rechargeSpeed];
    }
}
