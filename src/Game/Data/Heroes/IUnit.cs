using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

/// <summary>Anything that acts as a hero: the template, an owned hero, a unit in battle.</summary>
public interface IUnit
{
    string GetInstanceId();
    string GetTemplateId();
    StarUnitData? GetStarUnitData();
    SkinData? GetSkinData();
    int GetLevel();
    PlayerAbility? GetAbility(int abilitySlot);
    int GetAbilityLevel(int unitLevel, int abilitySlot);
    int GetStat(StarUnitData.StatType statType);
}
