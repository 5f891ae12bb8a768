/*
 * Finds the name, description, picture and rarity of a loot item, or of a bare id. An id is tried
 * as a hero template first, then as the name of a SpecType, whose texts and sprite come from
 * SpecTypeSettings; names also try skins. An id that nothing recognizes is logged and gives null.
 * The methods on an item mostly pass GetDropTypeString to the static ones, so gold is looked up as
 * "GOLD" although its dropType is empty.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

public sealed partial class LootData
{
    public sealed partial class Chest
    {
        public static StarUnitData? GetLootTemplate(string? lootName) => StarUnitData.GetByTemplateID(lootName);
        public StarUnitData? GetLootTemplate() => GetLootTemplate(GetDropTypeString());
        public static Type? GetLootType(string? lootName) => GetLootTemplate(lootName) == null ? null : typeof(StarUnitData);
        public Type? GetLootType() => GetLootType(GetDropTypeString());
        public bool IsCollectible() => GetLootTemplate() != null;

        public int GetLootRarityIndex() => (int)GetLootRarity();

        /// <summary>
        /// The pattern fails on null too, so an item without a hero template, such as gold, counts
        /// as Uncommon; only heroes of the Common tier are Basic.
        /// </summary>
        public Rarity.Type GetLootRarity() =>
            GetLootTemplate() is { tier: StarUnitData.Tier.Common } ? Rarity.Type.Basic : Rarity.Type.Uncommon;

        /// <summary>Cards and costumes go by the name of their hero or their own, where they name one.</summary>
        public string? GetLootName() =>
            specType is SpecType.INVENTORY_UNIT_SHARD or SpecType.SKIN && !string.IsNullOrEmpty(dropType) ? GetLootName(dropType)
            : SpecTypeSettings.GetSetting(specType) is { } setting ? Localized(setting.name)
            : specType.IsArenaChest() ? specType.GetZarkonaChest()?.name.ToString()
            : GetLootName(GetDropTypeString());

        /// <summary>The name of a hero, a skin or a kind of thing, by its id.</summary>
        public static string? GetLootName(string? lootName)
        {
            if (GetLootTemplate(lootName) is { } template)
                return template.GetName();
            // A known kind without a setting gives null here and is not logged, since its name was
            // recognized.
            if (TryParseSpecType(lootName, out var specType))
                return SpecTypeSettings.GetSetting(specType) is { } setting ? Localized(setting.name) : null;
            if (SkinData.GetSkinDataById(lootName) is { } skin)
                return skin.skinName.ToString();
            LogUnknown(lootName);
            return null;
        }

        public string? GetLootDescription()
        {
            if (GetLootTemplate() is { } template)
                return template.GetDescription();
            // Goes by specType rather than by an id, so a skin gets the description of skins in
            // general.
            if (SpecTypeSettings.GetSetting(specType) is { } setting)
                return Localized(setting.description);
            LogUnknown(dropType);
            return null;
        }

        public static string? GetLootDescription(string? lootName)
        {
            if (GetLootTemplate(lootName) is { } template)
                return template.GetDescription();
            if (TryParseSpecType(lootName, out var specType))
                return SpecTypeSettings.GetSetting(specType) is { } setting ? Localized(setting.description) : null;
            LogUnknown(lootName);
            return null;
        }

        public static OrvAssetSprite? GetSpriteAsset(string? lootName)
        {
            if (GetLootTemplate(lootName) is { } template)
                return template.GetSpriteAsset();
            if (!TryParseSpecType(lootName, out var specType))
            {
                LogUnknown(lootName);
                return null;
            }
            // An ad that the player may skip shows the picture for "not needed" instead of the
            // usual one.
            if (SpecTypeSettings.GetSetting(specType) is { } setting)
                return specType == SpecType.WATCH_AD && isCanSkipAds() ? setting.notNeededSpriteAsset : setting.spriteAsset;
            // Reached only by kinds without a setting; the picture of event points comes from the
            // delegate, which gives null until it is set.
            return specType == SpecType.EVENT_POINTS ? eventPointSprite() : null;
        }

        static string Localized(string term) => ((StringParamLoc)term).ToString();

        /// <summary>
        /// A name that starts with a digit is refused because Enum.TryParse also reads numbers: "7"
        /// would succeed as the value 7, even if no member had it. Case does not matter, so "gold"
        /// gives GOLD.
        /// </summary>
        static bool TryParseSpecType(string? name, out SpecType specType)
        {
            // Must come first, as the tests below can end before TryParse has set the out
            // parameter.
            specType = default;
            return !string.IsNullOrEmpty(name) && !char.IsAsciiDigit(name[0]) && Enum.TryParse(name, ignoreCase: true, out specType);
        }

        static void LogUnknown(string? name) => Log.Error("[LootData.Chest] Spec type not recognized: " + name);
    }
}
