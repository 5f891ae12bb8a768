/*
 * Draws single facts of a chest: icon, name, tier, gold and cards. Each part overrides
 * OnChestChanged, which the base class calls from SetChest when a chest other than the current one
 * arrives, with chest_ and options_ already stored. When the chest is taken away, only the icon
 * removes what it showed; the texts and numbers keep their last content until the next chest.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>The chest itself, from its own template.</summary>
public sealed class UIZKChestIcon : UIZKChestComponent
{
    public UIAnchor? iconAnchor;

    /// <summary>
    /// Applied to the present child and also kept, because OnChestChanged puts in a new child and
    /// has to apply it again.
    /// </summary>
    public bool usePivot { get; set => SetIsUsePivot(field = value); }

    /// <summary>With it the chest stands on the middle of its anchor.</summary>
    public override void SetIsUsePivot(bool usePivot) =>
        iconAnchor?.child?.GameObject.GetComponentInChildren<SpritePivot>(includeInactive: true)?.Enabled = usePivot;

    protected override void OnChestChanged(ZarkonaChestClient chest)
    {
        // Missing options or a missing key give null, which Convert.ToBoolean reads as false.
        bool isInstant = Convert.ToBoolean(options_?.GetValueOrDefault(nameof(UIZarkonaChest.Options.IsInstant)));
        // The order matters: the old child goes first, the new one is made from the new prefab,
        // and the pivot comes last because it is looked up inside that child.
        iconAnchor?.RemoveChild();
        iconAnchor?.SetPrefab(isInstant && chest.instantIconPrefab?.IsSet() == true ? chest.instantIconPrefab : chest.iconPrefab);
        iconAnchor?.AddChild();
        SetIsUsePivot(usePivot);
    }

    protected override void OnUnload() => iconAnchor?.RemoveChild();
}

/// <summary>What such a chest is called in the player's own arena.</summary>
public sealed class UIZKChestNameText : UIZKChestComponent
{
    public Label? text;

    protected override void OnChestChanged(ZarkonaChestClient chest) => text?.Text = (chest.chestType.ToZarkonaChest() ?? chest).name.ToString();
}

public sealed class UIZKChestTierText : UIZKChestComponent
{
    public Label? text;

    protected override void OnChestChanged(ZarkonaChestClient chest) =>
        text?.Text = CurrentPlayer.season?.GetArenaTierNumberName(chest.arenaTier).ToString() ?? "";
}

public sealed class UIZKChestGoldRange : UIZKChestComponent
{
    public string rangeFormat = "{0}<size=-20> - </size>{1}", singleFormat = "{0}";
    public UITextInt rangeText = null!;
    /// <summary>Hidden for a chest without gold.</summary>
    public GameObject? panel;

    protected override void OnChestChanged(ZarkonaChestClient chest)
    {
        panel?.SetActive(chest.goldMax > 0);
        // Gold from 100 to 200 takes the range format with two values, 100 to 100 the single
        // format with one. Format and count are set for either case, since the widget may have
        // shown the other one before.
        bool isRange = chest.goldMin != chest.goldMax;
        rangeText.SetOverrideFormat(isRange ? rangeFormat : singleFormat);
        rangeText.SetValueCount(isRange ? 2 : 1);
        rangeText.value = chest.goldMin;
        if (!isRange)
            return;
        rangeText.SetMultiValue(0, chest.goldMin);
        rangeText.SetMultiValue(1, chest.goldMax);
    }
}

public sealed class UIZKChestCardCount : UIZKChestComponent
{
    public UITextInt? cardCount;

    protected override void OnChestChanged(ZarkonaChestClient chest) => cardCount?.value = chest.totalCards;
}

/// <summary>The rarer cards that are sure to be in it; hidden when there are none.</summary>
public sealed class UIZKChestCardTypeCount : UIZKChestComponent
{
    public GameObject? overallPanel, objRare, objEpic, objLegendary;
    public UITextInt? countRare, countEpic, countLegendary;

    protected override void OnChestChanged(ZarkonaChestClient chest)
    {
        // Uses | and not ||, because Show also updates its panel and number. With 2 rare cards ||
        // would stop there and leave the epic and legendary chips as the last chest set them.
        bool hasAny = Show(objRare, countRare, chest.guaranteedRare) | Show(objEpic, countEpic, chest.guaranteedEpic)
            | Show(objLegendary, countLegendary, chest.guaranteedLegendary);
        overallPanel?.SetActive(hasAny);
    }

    static bool Show(GameObject? panel, UITextInt? number, int count)
    {
        panel?.SetActive(count > 0);
        number?.value = count;
        return count > 0;
    }
}
