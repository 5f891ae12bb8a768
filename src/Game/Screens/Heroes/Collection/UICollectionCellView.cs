/*
 * Cells of the hero collection, which are filled, emptied and used again as the list scrolls.
 * Initialize stores the parent and the id and calls Reload, which lets the subclass draw itself in
 * OnInitialize. Cards and badges are not part of a cell: its anchors take them from pools and give
 * them up in Unload. A tap goes from the button through OnButtonClick to onClick with the id of
 * the hero.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UnitCardCache;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>One place in the collection, which tells who was tapped.</summary>
public abstract class UICollectionCellView : ScrollerCellView
{
    public delegate void OnClick(string itemId);

    /// <summary>A card in a cell leaves the presses to the cell.</summary>
    protected const int Untouchable = ~(int)ItemDisplayElement.Tooltip;

    public OnClick? onClick;
    public UIButton button = null!;
    public RectTransform optionsMenuTarget = null!;

    public string? ItemId { get; private set; }

    public bool IsSelectable { get; private set; } = true;

    [field: NotCopied]
    public UIHeroCollection? ParentView { get; private set; }

    public void Initialize(UIHeroCollection parentView, string id)
    {
        (ParentView, ItemId) = (parentView, id);
        // Parent and id have to be set before this, as OnInitialize reads both.
        Reload();
    }

    public void Reload()
    {
        // A cell that was unloaded has no id, so reloading it draws nothing.
        if (!string.IsNullOrEmpty(ItemId))
            OnInitialize();
    }

    public void SetSelectable(bool isSelectable)
    {
        (IsSelectable, button.buttonState) = (isSelectable, isSelectable ? ButtonState.Normal : ButtonState.Disabled);
        OnSelectableChanged();
    }

    public virtual void OnButtonClick()
    {
        // A tap on an emptied cell is dropped, as there is no hero to report.
        if (ItemId != null)
            onClick?.Invoke(ItemId);
    }

    public override void Unload()
    {
        (ItemId, onClick, ParentView) = (null, null, null);
        // Only a cell that was switched off is switched on again, so OnSelectableChanged does not
        // run without a change.
        if (!IsSelectable)
            SetSelectable(true);
    }

    protected virtual void OnInitialize() { }

    protected virtual void OnSelectableChanged() { }

    /// <summary>
    /// Added here and removed in OnDisabled, so a cell that is shown again does not report one tap
    /// twice. An override has to call the base.
    /// </summary>
    protected override void OnEnabled() => button.onClick.Add(OnButtonClick);

    protected override void OnDisabled() => button.onClick.Remove(OnButtonClick);
}

/// <summary>One of the player's heroes: the card, the bar that turns green when a level is due, and the teams that it is in.</summary>
public class UICollectionUnitView : UICollectionCellView
{
    public UIAnchor unitAnchor = null!;
    public UIAnchor? anchorTeams, anchorTeamCost;

    /// <summary>
    /// Clears the tooltip bit and keeps the others: if that bit were 4, a mask of 7 would become 3.
    /// Without a card in the anchor it does nothing, so the card has to be added first.
    /// </summary>
    public void SetUnitDisplayElements(int mask) => unitAnchor.GetChild<UIUnit>()?.SetDisplayMode(mask & Untouchable);

    public void UpdateUI()
    {
        // If the player no longer has the hero, or the parent has no pools, the cell empties
        // itself. That clears its id and onClick too, so Reload cannot bring it back, only a new
        // Initialize.
        if (CurrentPlayer.data?.GetPlayerUnitById(ItemId) is not { } hero || ParentView?.aux is not { } pools)
        {
            Unload();
            return;
        }
        unitAnchor.AddOrGetChild<UIUnit>()?.SetPlayerUnit(hero);
        SetUnitDisplayElements(ParentView.UnitDisplayElements);

        // Teams are counted from 0 but shown from 1: a hero in teams 0 and 2 gets 1 and 3, one
        // below the other. A hero in no team gets no badge.
        int[] teams = [.. BattleUnitsManager.instance.GetPlayerUnitTeamIndices(hero.id).Select(static index => index + 1)];
        Hold(anchorTeams, teams.Length > 0, pools.teamsPool)?.GetChild<ObjectData>()?.GetData<Label>("TeamsValueText")?.Text = string.Join('\n', teams);
        Hold(anchorTeamCost, true, pools.teamCostPool)?.GetChild<UIUnitInfo>()?.SetUnit(hero);
    }

    public override void Unload()
    {
        base.Unload();
        unitAnchor.RemoveChild();
        anchorTeams?.RemoveChild();
        anchorTeamCost?.RemoveChild();
    }

    /// <summary>Has an anchor hold something of a pool, or nothing.</summary>
    protected static UIAnchor? Hold(UIAnchor? anchor, bool isWanted, UIObjectPool? pool)
    {
        // The pool comes first, as the anchor takes its child from it. Without a pool nothing can
        // be held, so a child left from before is removed even if one is wanted.
        anchor?.SetObjectPool(pool);
        anchor?.AddOrRemoveChild(isWanted && pool != null);
        return anchor;
    }

    protected override void OnInitialize() => UpdateUI();
}

/// <summary>The same for a grid from which a team is picked.</summary>
public sealed class UICollectionUnitEditView : UICollectionUnitView
{
    public UIAnchor? anchorHighlight, anchorInTeam;
    public UIColorTintGroup? colorTintGroup;

    /// <summary>
    /// The caller brings the pool, since unlike the teams and the cost this mark depends on what is
    /// being picked.
    /// </summary>
    public void SetHighlight(bool active, UIObjectPool? pool) => Hold(anchorHighlight, active, pool);

    public void SetInTeam(bool active, UIObjectPool? pool) => Hold(anchorInTeam, active, pool);

    public void SetColorTint(bool active) => colorTintGroup?.active = active;

    public override void Unload()
    {
        base.Unload();
        anchorHighlight?.RemoveChild();
        anchorInTeam?.RemoveChild();
        colorTintGroup?.Unload();
    }
}

/// <summary>A hero who is still out there: grey, and with its arena while the player has not got that far.</summary>
public sealed class UICollectionUnitShardView : UICollectionCellView
{
    public UIAnchor unitShardAnchor = null!;
    public GameObject unlockPanel = null!;
    public Label unlockText = null!;

    /// <summary>From which arena on a hero is found.</summary>
    /// <param name="term">Takes the arena's name.</param>
    public static string WhereFound(string templateId, string term) => new StringParamLoc(term,
        [new StringParamLoc("Arena/ArenaNum", [$"{CurrentPlayer.season?.GetUnitUnlockTier(templateId)?.tier ?? 1}"]).ToString()]).ToString();

    public override void Unload()
    {
        base.Unload();
        unitShardAnchor.RemoveChild();
    }

    protected override void OnInitialize()
    {
        // The card shows the template, not an owned hero, so it is set through SetUnitData. Its
        // grey is switched on after the hero is set.
        if (unitShardAnchor.AddOrGetChild<UIUnit>() is { } card)
        {
            card.SetUnitData(StarUnitData.GetByTemplateID(ItemId)).SetDisplayMode(UnitCardCacheSetup.TemplateElements);
            card.grayscale?.active = true;
        }
        // A hero from arena 5 is out of reach at arena 3 and within reach at 5. A player without
        // an arena counts as in the first. If the hero's own arena is unknown, the comparison with
        // null is false, so the panel is shown, and WhereFound names arena 1.
        bool isWithinReach = CurrentPlayer.season?.GetUnitUnlockTier(ItemId!)?.tier <= (CurrentPlayer.arenaTier?.tier ?? 1);
        unlockPanel.SetActive(!isWithinReach);
        unlockText.Text = WhereFound(ItemId!, "MainView/Heroes/ShardUnlockAt");
    }
}
