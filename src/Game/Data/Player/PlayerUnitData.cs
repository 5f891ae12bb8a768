/*
 * Stores an owned hero as instance id, template id, skin and level, and works out its name, stats,
 * costs and abilities by asking the template on each call. Template makes that lookup and throws
 * when the id is unknown, while GetStarUnitData hands the null on. The ownership and shard checks
 * and Reload turn to CurrentPlayer.data instead. To preview a level, call Clone and then
 * PredictLevelUpResult on the copy, so the owned record stays as it is.
 */
using System.Text.Json.Serialization;
using Orvane.Mordrel.Constants;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

/// <summary>One hero that a player owns. All it knows beyond its level and skin comes from its template.</summary>
public sealed class PlayerUnitData : ICollectible, ICloneable, IUnit
{
    public const int ABILITY_SLOT_ACTIVE = 0;
    public const int ABILITY_SLOT_PASSIVE = 1;

    /// <summary>
    /// Left out of the JSON; 0 here together with a null ownerId counts as owned by the current
    /// player in IsPlayerOwned.
    /// </summary>
    [JsonIgnore] public uint ownerUid;
    [JsonIgnore] public string? ownerId;
    public string id = null!;
    /// <summary>The hero template's id.</summary>
    public string playerUnitId = null!;
    public string? skinId;
    public int lvl;

    /// <summary>A hero at <paramref name="lvl"/>, or at the template's first level when that is below 1.</summary>
    public static PlayerUnitData? Create(string templateId, int lvl, string? skinId)
    {
        var template = StarUnitData.GetByTemplateID(templateId);
        // An unknown template gives null, and id stays unset on the new hero, so it is not yet one
        // that GetPlayerUnitById can find.
        return template == null ? null : new() { playerUnitId = templateId, lvl = lvl < 1 ? template.startingLvl : lvl, skinId = skinId };
    }

    public object Clone()
    {
        var copy = new PlayerUnitData();
        CopyTo(copy);
        return copy;
    }

    /// <summary>
    /// Reload and Clone both rest on this, so a new stored field must be added here or both will
    /// miss it. The owner fields are not copied: a clone starts without an owner, and a reloaded
    /// hero keeps the one it had.
    /// </summary>
    public void CopyTo(PlayerUnitData? dest)
    {
        if (dest == null)
            return;
        dest.id = id;
        dest.playerUnitId = playerUnitId;
        dest.lvl = lvl;
        dest.skinId = skinId;
    }

    /// <summary>
    /// The skin is not compared, so two copies that differ in skin alone are the same.
    /// </summary>
    public bool IsSameAs(ICollectible? other) =>
        other is PlayerUnitData unit && (ReferenceEquals(unit, this) || (id == unit.id && playerUnitId == unit.playerUnitId && lvl == unit.lvl));

    public string GetInstanceId() => id;
    public string GetTemplateId() => playerUnitId;
    public StarUnitData? GetStarUnitData() => StarUnitData.GetByTemplateID(playerUnitId);
    public ICollectibleTemplate? GetTemplateData() => GetStarUnitData();
    public Type GetTemplateType() => typeof(StarUnitData);
    public SkinData? GetSkinData() => SkinData.GetSkinDataById(skinId);

    public string GetName() => GetUnitName();
    public string GetUnitName() => Template.GetUnitName();
    public string GetDescription() => Template.GetDescription();
    public TileElement GetElement() => Template.element;
    public Rarity.Type GetIconRarity() => Template.GetIconRarity();
    public int GetStarLevel() => Template.GetStarLvl();
    /// <summary>
    /// Equals GetStarLevel, since stars belong to the template and an owned hero does not gain any.
    /// </summary>
    public int GetMaxStarLevel() => Template.GetStarLvl();
    public int GetUnitTeamCost() => Template.GetUnitTeamCost();
    public int GetCount() => 1;
    public int GetStacks() => 1;
    public LootData.Chest? GetSellPrice() => null;

    public int GetLevel() => lvl;
    /// <summary>
    /// The flag has no effect here; the template alone sets the limit.
    /// </summary>
    public int GetMaxLevel(bool isIncludeStars = false) => Template.GetMaxLevel();
    public bool IsMaxLevel(bool isIncludeStarLvl = false) => lvl >= GetMaxLevel();
    public int GetStat(StarUnitData.StatType statType) => Template.GetStats(statType, lvl);

    public int GetAbilityLevel(int slot) => Template.GetAbilityLevel(lvl, slot);
    /// <summary>An owned hero always answers at its own level.</summary>
    public int GetAbilityLevel(int unitLevel, int abilitySlot) => Template.GetAbilityLevel(lvl, abilitySlot);
    public int GetAbilityMaxRank() => 1;
    public PlayerAbility? GetAbility() => Template.GetAbility();
    public PlayerAbility? GetPassiveAbility() => Template.GetPassiveAbility();
    public PlayerAbility? GetAbility(int abilitySlot) => Template.GetAbility(abilitySlot);

    public int GetShardsNeededToLevelUp() => Template.GetShardsNeededToLevelUp(lvl);
    public LootData.Chest? GetCostNeededToLevelUp() => Template.GetCostNeededToLevelUp(lvl);

    public int GetShardsNeededToMaxLevel()
    {
        var template = Template;
        int sum = 0;
        // Each step costs what the level being left asks for: from level 3 to a maximum of 6 it
        // adds the costs at 3, 4 and 5. At or above the maximum the sum is 0.
        for (int level = lvl; level < template.GetMaxLevel(); level++)
            sum += template.GetShardsNeededToLevelUp(level);
        return sum;
    }

    public bool IsHaveEnoughShardsToLevelUp()
    {
        int needed = GetShardsNeededToLevelUp();
        // A need of 0 or less means false, not a free level. Outside a server scope the shard
        // count is already lowered by pending donations, so cards given away are not spent twice.
        return needed > 0 && (CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, playerUnitId) ?? 0) >= needed;
    }

    /// <summary>True while the player at this device owns the hero.</summary>
    public bool IsValid() => CurrentPlayer.data?.GetPlayerUnitById(id) != null;

    /// <summary>Takes over what the server has told about the hero since this copy was made.</summary>
    public void Reload() => CurrentPlayer.data?.GetPlayerUnitById(id)?.CopyTo(this);

    /// <summary>
    /// Without any owner set the hero counts as the player's own. Otherwise one matching mark is
    /// enough, and unset marks are skipped so that 0 or null cannot match.
    /// </summary>
    public bool IsPlayerOwned() =>
        (ownerUid == 0 && ownerId == null)
        || (CurrentPlayer.data is { } player && ((ownerUid != 0 && ownerUid == player.uid) || (ownerId != null && ownerId == player.id)));

    /// <summary>Raises this very record by a level: pass a copy to look ahead.</summary>
    public PlayerUnitData PredictLevelUpResult()
    {
        // The maximum level is not checked here; the caller does that beforehand.
        lvl++;
        return this;
    }

    /// <summary>
    /// For members that cannot answer without a template; the exception names the missing id.
    /// </summary>
    StarUnitData Template => GetStarUnitData() ?? throw new InvalidOperationException("No hero template " + playerUnitId);
}
