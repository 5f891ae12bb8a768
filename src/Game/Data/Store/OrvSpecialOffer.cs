using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.Mordrel.Market;

/// <summary>Some things for one price, to be had once or a few times.</summary>
public sealed class OrvSpecialOffer
{
    public const string Bundle = "meta/market/specialoffer/prefabs";

    public string id = "";
    public LootData.Chest? cost;
    public LootData.Chest[] buy = [];
    public int boughtCount;
    public int maxPurchaseCount = 1;

    /// <summary>How many times its price it claims to be worth.</summary>
    public float value;

    public static OrvSpecialOffer Create_v1(string id, float value, LootData.Chest? cost, LootData.Chest[] buy) => Create_v1(id, value, 1, cost, buy);

    public static OrvSpecialOffer Create_v1(string id, float value, int maxPurchaseCount, LootData.Chest? cost, LootData.Chest[] buy) =>
        maxPurchaseCount is < 1 or > 5 ? throw new ArgumentException("Expected maxPurchaseCount to be " + (maxPurchaseCount < 1 ? "> 0" : "<= 5"))
            : new() { id = id, value = value, maxPurchaseCount = maxPurchaseCount, cost = cost, buy = buy };

    public int GetValueMultiplier() => (int)MathF.Floor(value + 0.5f);

    public bool IsSoldOut() => boughtCount >= maxPurchaseCount;

    /// <summary>What the till sells it as; none for the game's own money.</summary>
    public string? GetProductId() => cost?.specType == SpecType.IAP_PRODUCT ? cost.prop2 : null;
}

/// <summary>One to three offers side by side.</summary>
public sealed class OrvSpecialOfferRow
{
    // In gems, by the hero's rarity and then the skin's.
    static readonly int[][] skinPrices = [[200, 400, 800], [225, 450, 1000], [250, 500, 1200]];

    public OrvSpecialOffer[] offers = [];
    public OrvAssetPrefab? prefab;

    public OrvSpecialOfferRow() { }

    public OrvSpecialOfferRow(OrvSpecialOffer offer1, OrvSpecialOffer? offer2 = null, OrvSpecialOffer? offer3 = null, OrvAssetPrefab? prefab = null)
    {
        offers = [.. new[] { offer1, offer2, offer3 }.OfType<OrvSpecialOffer>()];
        this.prefab = prefab ?? new(OrvSpecialOffer.Bundle, "SpecialOffer_Row_Count" + offers.Length);
    }

    public static OrvSpecialOfferRow CreateSkinRow(string skinType)
    {
        var skin = SkinData.GetSkinDataById(skinType) ?? throw new ArgumentException("There is no skin " + skinType);
        if (!Enum.IsDefined(skin.rarity))
            throw new ArgumentException("Unsupported Rarity: " + skin.rarity);
        int gems = skinPrices[Math.Clamp((int)StarUnitData.GetByTemplateID(skin.starUnitDataId)!.tier, 0, 2)][(int)skin.rarity];
        return new(OrvSpecialOffer.Create_v1("SKIN_OFFER_" + skinType, 1, LootData.Chest.ChestGems(gems), [LootData.Chest.ChestSkin(skinType)]),
            prefab: new(OrvSpecialOffer.Bundle, "SpecialOffer_Row_Count1_Skin"));
    }

    public OrvSpecialOffer? FindOfferById(string? offerId) => Array.Find(offers, offer => offer.id == offerId);
}

/// <summary>Rows of offers under one name, with their dress for the store and for a popup.</summary>
public class OrvSpecialOfferSetBase
{
    public string id = "";
    public StringParamLoc name;
    public OrvSpecialOfferRow?[] offerRows = [];
    public OrvAssetPrefab prefab = new(OrvSpecialOffer.Bundle, "SpecialOffer_Set_Default");
    public OrvAssetPrefab popupPrefab = new(OrvSpecialOffer.Bundle, "SpecialOffer_Set_Popup_Default");

    public OrvSpecialOfferSetBase() { }

    public OrvSpecialOfferSetBase(string id, StringParamLoc name, OrvSpecialOfferRow row1, OrvSpecialOfferRow? row2 = null, OrvAssetPrefab? prefab = null,
        OrvAssetPrefab? popupPrefab = null)
    {
        (this.id, this.name, offerRows) = (id, name, row2 == null ? [row1] : [row1, row2]);
        (this.prefab, this.popupPrefab) = (prefab ?? this.prefab, popupPrefab ?? this.popupPrefab);
    }

    public IEnumerable<OrvSpecialOffer> GetOffers() => offerRows.SelectMany(static row => row?.offers ?? []);

    public OrvSpecialOffer? FindOfferById(string? offerId) => GetOffers().FirstOrDefault(offer => offer.id == offerId);
}

/// <summary>A set with its time, as the server sends it.</summary>
public sealed class OrvSpecialOfferSet : OrvSpecialOfferSetBase
{
    public DateTimeOffset start, end;

    public OrvSpecialOfferSet() { }

    public OrvSpecialOfferSet(string id, StringParamLoc name, DateTimeOffset start, DateTimeOffset end, OrvSpecialOfferRow row1,
        OrvSpecialOfferRow? row2 = null, OrvAssetPrefab? prefab = null) : base(id, name, row1, row2, prefab) =>
        (this.start, this.end) = end >= start ? (start, end) : throw new ArgumentException("OrvSpecialOfferSet end time must be >= start");

    public bool IsExpired() => start <= ServerTime.Now && end <= ServerTime.Now;

    public bool IsHasPurchasableOffer() => GetOffers().Any(static offer => !offer.IsSoldOut());
}

/// <summary>One offer with the rules for when it comes round, for a server that plans its offers so.</summary>
public sealed class OrvSpecialOfferSetDynamic(string id, OrvSpecialOfferSetDynamic.GroupId groupId, StringParamLoc name, ushort priority, int[] activeSec,
    int[] cooldownSecMin, int[] cooldownSecMax, OrvSpecialOffer offer, int? minTeamLvl = null, int? minTopMMR = null,
    KeyValuePair<float, OrvSpecialOffer>[]? offerByPotentialSpenderScore = null, OrvAssetPrefab? setPrefab = null, OrvAssetPrefab? rowPrefab = null)
    : OrvSpecialOfferSetBase(id, name, new(offer, prefab: rowPrefab), prefab: setPrefab)
{
    public enum GroupId { Generic = 0, FirstTimePurchase = 1, SpecificHero = 2 }

    public int[] activeSec = activeSec, cooldownSecMin = cooldownSecMin, cooldownSecMax = cooldownSecMax;
    public int? minTeamLvl = minTeamLvl, minTopMMR = minTopMMR;
    public GroupId groupId = groupId;
    public ushort priority = priority;
    public KeyValuePair<float, OrvSpecialOffer>[]? offerByPotentialSpenderScore = offerByPotentialSpenderScore;
}

/// <summary>Which offers the server makes, and from which team level.</summary>
public sealed class OfferRules
{
    public sealed class Set
    {
        /// <summary>The end of its term, and the beginning of its id.</summary>
        public string name = "";

        /// <summary>Without any it ends with the week.</summary>
        public int hours;
        public OrvSpecialOffer[] offers = [];
    }

    public int unlockLvl;
    public Set welcome = new(), newArena = new();
    public Set[] weekly = [];
}
