/*
 * Decides which widget shows which kind of loot and keeps the pools that supply them. UIData.AddTo
 * builds two maps at start, one for large cards and one for small cells, from the template names
 * in TemplateOf. UIChestInfoIcon then asks a map to put a widget into its anchor, and fills that
 * widget itself. UILootSimple stands apart from the pools and shows just a quantity and a sign.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Knows for each kind of loot the pool of the widget that shows it.</summary>
public sealed class UILootObjectPool : Component
{
    public sealed record Mapping(SpecType specType, UIObjectPool pool);

    public Mapping[] mappings = [];

    /// <summary>
    /// The first mapping for a kind wins, and a kind without one gives null, which IsHaveType
    /// relies on.
    /// </summary>
    public UIObjectPool? GetPool(SpecType specType) => Array.Find(mappings, mapping => mapping.specType == specType)?.pool;

    public bool IsHaveType(SpecType specType) => GetPool(specType) != null;

    /// <summary>The widget for the item, which the caller still has to fill. For a kind without one the anchor is emptied.</summary>
    public IChestHandler? SetLootUIToAnchor(LootData.Chest? chest, UIAnchor? anchorLoot)
    {
        // With no item the anchor is left as it is, unlike a kind without a pool, which goes on to
        // clear it.
        if (chest == null || anchorLoot == null)
            return null;
        var pool = GetPool(chest.specType);
        // The pool has to be set before a child is asked for, since the child is drawn from it.
        anchorLoot.SetObjectPool(pool);
        return pool == null ? null : anchorLoot.AddOrGetChild<IChestHandler>();
    }
}

/// <summary>The widgets of loot that all screens share: whole cards, and faces for small cells.</summary>
public sealed class UIData : SceneSingleton<UIData>
{
    public UILootObjectPool lootObjectPool = null!, smallLootObjectPool = null!;

    internal static void AddTo(GameObject holder)
    {
        // Keyed by template name and shared by both maps, so kinds with the same template draw
        // from one pool. ResourceIcon, for example, serves many kinds in both sizes.
        var pools = new Dictionary<string, UIObjectPool>();
        holder.AddComponent<UIData>(data => (data.lootObjectPool, data.smallLootObjectPool) = (Map(isSmall: false), Map(isSmall: true)));

        // Kinds without a template get no mapping at all, so GetPool answers null for them.
        UILootObjectPool Map(bool isSmall) => holder.AddComponent<UILootObjectPool>(map => map.mappings =
            [.. from kind in Enum.GetValues<SpecType>() let template = TemplateOf(kind, isSmall) where template != null
                select new UILootObjectPool.Mapping(kind, Pool(template))]);

        // A new pool is stored as it is made, so the next kind with that template finds it and
        // adds no second object to the holder.
        UIObjectPool Pool(string template) => pools.TryGetValue(template, out var known) ? known
            : pools[template] = GameObject.WithRect(template, holder.Transform).AddComponent<UIObjectPool>(pool =>
                (pool.prefab, pool.initCount, pool.inactiveTransform) = (new(UIObjectPoolManager.Bundle, template), 0, holder.Transform));
    }

    /// <summary>
    /// Asking for the large size is enough: size changes which template a kind gets, but not
    /// whether it has one.
    /// </summary>
    internal static bool CanShowAsPicture(SpecType kind) => TemplateOf(kind, isSmall: false) != null;

    /// <summary>
    /// The first matching case decides, so an arena chest is settled before the resource test. The
    /// range from UNIT_COMMON to UNIT_LEGENDARY goes by enum value: a kind inserted between them
    /// would get ResourceIcon too, unless an earlier case takes it. A skin gives UnitSkinSmall for
    /// small cells and UnitSkin otherwise.
    /// </summary>
    static string? TemplateOf(SpecType kind, bool isSmall) => kind switch
    {
        SpecType.PLAYER_UNIT => isSmall ? "UnitFace" : nameof(UIObjectPoolManager.ObjectType.Unit),
        SpecType.INVENTORY_UNIT_SHARD => "ShardFace",
        SpecType.SKIN => isSmall ? nameof(UIObjectPoolManager.ObjectType.UnitSkinSmall) : nameof(UIObjectPoolManager.ObjectType.UnitSkin),
        SpecType.PERK_NO_ADS or SpecType.PERK_BANK or SpecType.PERK_NAME_HIGHLIGHT or SpecType.PERK_INSTANT_SILVERCHEST => "Perk",
        _ when kind.IsArenaChest() => nameof(UIObjectPoolManager.ObjectType.ZarkonaChest),
        _ when kind.IsResource() => "ResourceIcon",
        >= SpecType.UNIT_COMMON and <= SpecType.UNIT_LEGENDARY or SpecType.QUEST_POINTS or SpecType.BATTLE_PASS_POINTS or SpecType.CHEST_OPENER
            or SpecType.SHIELD or SpecType.GOLD_BANK => "ResourceIcon",
        _ => null,
    };
}

/// <summary>The least that can be said of loot: how much, and a sign for a gift or a hero.</summary>
public sealed class UILootSimple : Component
{
    public OrvAssetSpriteRenderer iconRenderer = null!;
    public UITextInt quantityText = null!;
    public OrvAssetSprite? unitSprite, giftSprite;

    /// <param name="quantity">Below 0 for the item's own.</param>
    public UILootSimple SetLoot(LootData.Chest chest, int quantity = -1) =>
        SetLoot(chest.GetDropTypeString(), 0, quantity < 0 ? chest.dropCount : quantity, chest.specType == SpecType.GIFT_LOOTBOX);

    public UILootSimple SetLoot(string? lootName, int dropLvl, int quantity, bool isGift)
    {
        bool isHero = LootData.Chest.GetLootType(lootName) != null;
        quantityText.value = quantity;
        // A gift goes before a hero, and anything else clears the sprite, so a reused line does
        // not keep an old sign.
        iconRenderer.SetAndUpdateSprite(isGift ? giftSprite : isHero ? unitSprite : null);
        // Only a name that is neither gift, hero nor a known SpecType is reported; the quantity is
        // shown all the same.
        if (!isGift && !isHero && !Enum.TryParse<SpecType>(lootName, ignoreCase: true, out _))
            OrvDebug.LogWarning("[UILootSimple] Loot type not found: " + lootName, this);
        return this;
    }
}
