/*
 * Draws the single aspects of an item of loot: its widget, name, count, and a button that explains
 * it. Each class gets the item through OnChestChanged and the mask through
 * OnDisplayElementsChanged, and mostly skips fields that were left null. The icon borrows a widget
 * from a pool and fills it, while the name and count write into labels they were given. The
 * buttons do nothing when an item arrives; they read the stored item at the moment of the press.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Skins;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The item's own widget, whatever its kind: goods, a hero's face, a chest, a perk.</summary>
public sealed class UIChestInfoIcon : UIChestInfo
{
    public UIAnchor? anchorLoot;
    public bool useSmallIcon, showSpecificTypesOnly, showResourceOnly;
    /// <summary>
    /// Read only while showSpecificTypesOnly is set. A null list then lets every kind through,
    /// while an empty one hides them all.
    /// </summary>
    public List<SpecType>? selectedSpecTypes = [SpecType.GOLD, SpecType.GEMS, SpecType.EVENT_POINTS, SpecType.TEAM_XP, SpecType.INVENTORY_UNIT_SHARD];

    /// <summary>A widget that shows every item, in place of those from the pools.</summary>
    public Component? chestHandlerOverride;

    /// <summary>Asked before the shared pools.</summary>
    public UILootObjectPool? lootPoolOverride;

    /// <summary>
    /// The item last handed to a widget. Unload leaves it set, and so does an item that the filters
    /// hide, so the next one is compared with what was really drawn.
    /// </summary>
    [NotCopied] LootData.Chest? shown;

    public override void Unload()
    {
        base.Unload();
        anchorLoot?.Unload();
    }

    protected override void OnChestChanged(LootData.Chest chest)
    {
        // Both filters must pass. The test against false, not for true, is what makes a null list
        // count as a match.
        bool isShown = (!showSpecificTypesOnly || selectedSpecTypes?.Contains(chest.specType) != false) && (!showResourceOnly || chest.specType.IsResource());
        GameObject.SetActive(isShown);
        // A hidden item returns before any pool is asked, so the anchor keeps the widget it had.
        // The override widget wins over the pools, and with neither there is nothing to fill.
        if (!isShown
            || (chestHandlerOverride?.GetComponent<IChestHandler>() ?? PoolFor(chest.specType)?.SetLootUIToAnchor(chest, anchorLoot)) is not { } widget)
            return;
        // A widget passes over an item that it does not know, and would go on showing the one before.
        if (shown?.IsSameType(chest) == false)
            (widget as IUnloadable)?.Unload();
        shown = chest;
        widget.SetChest(chest, options_);
        // The widget may have come into the anchor after the mask was last set, so it has to be
        // told again.
        widget.SetDisplayMode(displayElements_);
        (widget as Component)?.GetComponent<UIChestInfo>()?.SetChest(chest, options_);
    }

    /// <summary>
    /// Reaches only a widget that already stands in the anchor. With an empty anchor the mask waits
    /// in displayElements_ until OnChestChanged passes it on.
    /// </summary>
    protected override void OnDisplayElementsChanged(int displayElements) => anchorLoot?.GetChild<IChestHandler>()?.SetDisplayMode(displayElements);

    /// <summary>
    /// The override pool is used only for kinds it has a mapping for; others fall back to the
    /// shared small or large pools, or to null while there is no UIData.
    /// </summary>
    UILootObjectPool? PoolFor(SpecType specType) => lootPoolOverride?.IsHaveType(specType) == true ? lootPoolOverride
        : useSmallIcon ? UIData.instance?.smallLootObjectPool : UIData.instance?.lootObjectPool;
}

public sealed class UIChestInfoName : UIChestInfo
{
    public Label? nameText;

    /// <summary>
    /// The order of cases matters: the rare arena chest has its own text and must come before the
    /// general arena case. A name that can't be found ends as an empty text, not as the old one.
    /// </summary>
    protected override void OnChestChanged(LootData.Chest chest) => nameText?.Text = chest.specType switch
    {
        SpecType.INVENTORY_UNIT_SHARD or SpecType.PLAYER_UNIT => chest.GetLootTemplate()?.GetUnitName(),
        SpecType.SKIN => SkinData.GetSkinDataById(chest.dropType) is { } skin ? new StringParamLoc("BattlePass/SkinName", [skin.skinName]).ToString() : null,
        SpecType.ARENA_CHEST_RARE => ScriptLocalization.Get("ChestTypes/Rare"),
        _ when chest.specType.IsArenaChest() => LocalizeUtil.ChestTypeToLocalizedString(chest.specType.ToChestTypes()),
        // Lines are used again and again, so no kind may keep the name of the item before it.
        _ => LootData.Chest.GetLootName(chest.specType.ToString()),
    } ?? "";
}

public sealed class UIChestInfoCount : UIChestInfo
{
    public bool hideOnSingleCount = true;
    public GameObject? panelContainer;
    public UITextInt? countText;

    public void SetCount(int count)
    {
        // With hideOnSingleCount a count of 1 or 0 hides the panel and 2 shows it; without it even
        // 0 shows. In a cell from Build.LootCell, LootCellCount comes later in the list and reads
        // the state set here, so that order must stay.
        panelContainer?.SetActive(count > 1 || !hideOnSingleCount);
        countText?.value = count;
    }

    // What these count is hours or room, not pieces.
    protected override void OnChestChanged(LootData.Chest chest) =>
        SetCount(chest.specType is SpecType.PERK_NO_ADS or SpecType.PERK_BANK or SpecType.SHIELD ? 1 : chest.dropCount);
}

/// <summary>A button that tells more about the item, under masks that allow tooltips.</summary>
public abstract class UIChestInfoButton : UIChestInfo
{
    public UIButton? button;

    public abstract void OnButtonClick();

    /// <summary>
    /// Added and removed in pairs, so that switching the component off and on does not make one
    /// press count twice. The button must be set before this runs, as a null one is skipped.
    /// </summary>
    protected override void OnEnabled() => button?.onClick.Add(OnButtonClick);

    protected override void OnDisabled() => button?.onClick.Remove(OnButtonClick);

    protected override void OnDisplayElementsChanged(int displayElements) => button?.AnswerUnder(displayElements);
}

public sealed class UIChestInfoDetailButton : UIChestInfoButton
{
    public override void OnButtonClick() => UIOverlayManager.instance?.OpenGenericLootInfo(chest_);
}

public sealed class UIChestInfoTooltipButton : UIChestInfoButton
{
    public override void OnButtonClick()
    {
        // The mask is checked here as well as on the button, because LootCells.ShowReward takes
        // the tooltip out of the mask but lets the button answer again for claiming. Without this
        // check a press that claims would also explain.
        if (chest_ is not { } item || button == null || !ItemDisplayElement.Tooltip.IsIn(displayElements_))
            return;
        // A case whose template, skin, chest or setting can't be found does not match, so the
        // press passes without a tooltip.
        switch (item.specType)
        {
            case SpecType.GOLD or SpecType.GEMS or SpecType.CHEST_OPENER:
                ItemTooltips.Open<UIResourceInfo>(ObjectType.ResourceTooltip, button, info =>
                {
                    info.SetSpecType(item.specType);
                    // Shows what the player owns of this kind, not how much the item would give.
                    info.SetCount(item.GetPlayerOwnCount());
                });
                break;
            case SpecType.INVENTORY_UNIT_SHARD when item.GetLootTemplate() is { } template:
                // Prefers the player's own unit with this template's ID, and shows the bare
                // template if there is none.
                UIOverlayManager.instance?.OpenUnitInfo(CurrentPlayer.data?.GetPlayerUnitByTemplateID(template.unitID) ?? (IUnit)template, false);
                break;
            case SpecType.PLAYER_UNIT when item.GetLootTemplate() is { } hero:
                ItemTooltips.Open<UIUnitInfo>(ObjectType.UnitTooltip, button, info => info.SetUnit(hero));
                break;
            case SpecType.SKIN when SkinData.GetSkinDataById(item.dropType) != null:
                ItemTooltips.Open<UIUnitSkin>(ObjectType.UnitSkinTooltip, button, skin => skin.SetChest(item));
                break;
            case var kind when kind.IsArenaChest() && UIZarkonaChest.ChestOf(item) is { } chest:
                ItemTooltips.Open<UIZarkonaChest>(ObjectType.ZarkonaChestTooltip, button, bubble => bubble.Initialize(chest));
                break;
            case SpecType.PERK_NO_ADS or SpecType.PERK_BANK when LootData.SpecTypeSettings.GetSetting(item.specType) is { } setting:
                ItemTooltips.Manager?.OpenTooltip(button.Transform, ScriptLocalization.Get(setting.name), ScriptLocalization.Get(setting.description));
                break;
        }
    }
}
