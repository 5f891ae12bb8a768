/*
 * Lets the player choose the hero whose cards the guild is to be asked for. Opening clears the
 * last pick and runs LoadPlayerData, which lays out the chips of allowed amounts, filters and
 * sorts the heroes, and has the scroller reload. The scroller then asks this dialog, its data
 * source, for rows, and each row fills its slots with a slice of the list. A tap on a slot opens a
 * menu, whose request option passes the hero's id back to the dialog; it is stored in PickedUnit
 * and the dialog is accepted. Player data that changes out of focus is read at the next focus.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.StarUnitData;

namespace Orvane.UI.MetaUI;

/// <summary>Whose cards to ask the guild for: how many of each rarity the arena allows, and the heroes who can still use some.</summary>
public sealed class UIChooseRequestUnitDialog : UIOverlayDialog<UIChooseRequestUnitDialog>, IScrollerDataSource
{
    const string Asset = "Overlay_ChooseRequestUnit";

    public LocalizedLabel? capacityText;
    public GameObjectPool cardCapacityPool = null!;
    public GameObjectPool? cardCapacityOrPool, cardCapacitySpecialTextPool;
    public RecyclingScroller unitListScroller = null!;
    public UIChooseRequestUnitLine unitListRowPrefab = null!;
    public UIObjectPool unitItemPool = null!;

    readonly List<PlayerUnitData> playerUnits_ = [];
    bool playerDataLoaded_;

    public static OrvAssetPrefab Prefab => new(UIMainPageSocial.Bundle, Asset);

    /// <summary>The hero's own id; none until one is picked.</summary>
    public string? PickedUnit { get; private set; }

    /// <summary>
    /// The chip must carry an ObjectData entry "Text", as Capacity gives it; without one the count
    /// is silently left out.
    /// </summary>
    public static void SetCardCapacity(GameObject chip, Tier tier, int count)
    {
        chip.GetComponent<UIByStarLevel>()?.SetStarLevel(tier.ToStarLevel());
        ObjectData.GetObjectData<UITextInt>(chip, "Text")?.value = count;
    }

    public bool IsLoaded() => playerDataLoaded_;

    /// <summary>
    /// Rounds up, so that a last row that is not full still counts: 9 heroes give (9 + 3) / 4 = 3
    /// rows, and none give 3 / 4 = 0.
    /// </summary>
    public int GetNumberOfCells() => (playerUnits_.Count + UIChooseRequestUnitLine.CARDS_PER_LINE - 1) / UIChooseRequestUnitLine.CARDS_PER_LINE;

    public float GetCellViewSize(int dataIndex) => unitListRowPrefab.cellSize;

    /// <summary>
    /// A row may have shown other heroes before, so it is emptied first and then takes its own
    /// slice. With 9 heroes, row 2 skips 8 and fills slot 0 alone; its other slots stay hidden.
    /// </summary>
    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var row = unitListScroller.GetCellView(unitListRowPrefab);
        row.ClearAllCardData();
        foreach (var (slot, hero) in playerUnits_.Skip(dataIndex * UIChooseRequestUnitLine.CARDS_PER_LINE).Take(UIChooseRequestUnitLine.CARDS_PER_LINE).Index())
            row.SetCardData(slot, hero, unitItemPool);
        // Assigned and not added, so that a row used again still reports a pick once.
        row.OnUnitDataPicked = OnUnitDataPicked;
        return row;
    }

    /// <summary>
    /// The pick is stored before the dialog is accepted, so that whoever reacts to the closing can
    /// read it.
    /// </summary>
    public void OnUnitDataPicked(string? instanceId)
    {
        PickedUnit = instanceId;
        dialog.Accept();
    }

    /// <summary>
    /// PickedUnit is left as it is; OnOpen is what resets it.
    /// </summary>
    public override void Unload()
    {
        unitListScroller.Unload();
        ReleaseCapacity();
        playerUnits_.Clear();
        playerDataLoaded_ = false;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // The source must be in place before LoadPlayerData, whose reload makes the scroller ask
        // for rows.
        unitListScroller.dataSource ??= this;
        PickedUnit = null;
        LoadPlayerData();
    }

    /// <summary>
    /// Catches up on a change that came out of focus, and tries again if there was no player data
    /// at the last attempt.
    /// </summary>
    protected override void OnFocus()
    {
        base.OnFocus();
        if (!playerDataLoaded_)
            LoadPlayerData();
    }

    /// <summary>
    /// The argument is not used: LoadPlayerData reads CurrentPlayer. Out of focus the list is only
    /// marked as stale, and OnFocus rebuilds it.
    /// </summary>
    void OnPlayerDataChanged(PlayerData? playerData)
    {
        if (isInFocus)
            LoadPlayerData();
        else
            playerDataLoaded_ = false;
    }

    /// <summary>
    /// Without player data it leaves all as it was, the flag included. Otherwise a hero is listed
    /// if its rarity is open now, it is below its top level, and the shards owned do not yet
    /// suffice to reach that level: if 50 are needed, 49 owned keep it in the list and 50 take it
    /// out. Without an arena the test of the limit passes every rarity.
    /// </summary>
    void LoadPlayerData()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        // Epic is open only when the wait is exactly zero. Without a worker the comparison with
        // null fails, and Rare is the highest.
        var best = GuildDonationSubWorker.GetInstance()?.donationManager.GetTimeTillNextEpicRequest() == TimeSpan.Zero ? Tier.Epic : Tier.Rare;
        var arena = CurrentPlayer.season?.GetArenaTier(player.arenaProgress?.seasonTopTier ?? 0);
        LoadCardCapacity(arena, best);
        playerUnits_.Clear();
        // A hero of whose rarity the arena allows no card could be picked, but not asked for.
        playerUnits_.AddRange(player.GetPlayerUnits()
            .Where(hero => hero.GetStarUnitData() is { } template && template.tier <= best && arena?.GetGuildRequestLimit(template.tier) != 0
                && !hero.IsMaxLevel() && player.GetInventoryItemCount(ItemType.UNIT_SHARD, template.unitID) < hero.GetShardsNeededToMaxLevel())
            .OrderByDescending(static hero => hero.GetLevel()));
        playerDataLoaded_ = true;
        unitListScroller.ReloadData();
    }

    void LoadCardCapacity(ArenaTier? arena, Tier best)
    {
        // Released first, so that a reload does not add a second set of chips, and so that none
        // remain when there is no arena.
        ReleaseCapacity();
        capacityText?.GameObject.SetActive(arena != null);
        if (arena == null)
            return;
        capacityText?.Term = new("MainView/Social/DonateCapacity", [new StringParamLoc("Arena/ArenaNum", (object?[])[arena.tier])]);
        // Counts on the tiers being numbered in rising order of rarity.
        for (var tier = Tier.Common; tier <= best; tier++)
        {
            int limit = arena.GetGuildRequestLimit(tier);
            if (limit < 1)
                continue;
            // Only a chip that follows another gets the "or" before it, so a skipped tier leaves
            // no stray word: limits of 10, 0 and 1 give chip, "or", chip.
            if (cardCapacityPool.inUseCount > 0)
                cardCapacityOrPool?.Get();
            SetCardCapacity(cardCapacityPool.Get()!, tier, limit);
            // The loop gets this far only while an epic request is open, so the note about limited
            // time appears only then.
            if (tier == Tier.Epic)
                cardCapacitySpecialTextPool?.Get();
        }
    }

    void ReleaseCapacity()
    {
        cardCapacityPool.ReleaseAll();
        cardCapacityOrPool?.ReleaseAll();
        cardCapacitySpecialTextPool?.ReleaseAll();
    }

    [Template(UIMainPageSocial.Bundle, Asset)]
    static GameObject Make()
    {
        // The height kept free above the list for the note and the line of chips; the shelf fills
        // what is left below it.
        const float head = 216;
        var frame = Build.Dialog<UIChooseRequestUnitDialog>(Asset, "Word/Request", Sizes.TallestDialog);
        var (screen, room) = (frame.Screen, frame.Room);
        screen.capacityText = Build.Note(room, "", Letters.Body, Look.Ink, Sizes.DialogRoom).FromTop(28);
        var line = Build.Group(room, "Capacity").SetSize(Sizes.DialogRoom, Sizes.Small).FromTop(132).Abreast(Sizes.DenseGap);
        screen.cardCapacityPool = InLine(Capacity);
        screen.cardCapacityOrPool = InLine(static bench => Build.Note(bench, "Word/Or", Letters.Body, Look.SoftInk, 100));
        screen.cardCapacitySpecialTextPool = InLine(static bench => Build.Tag(bench, Tone.Purple, "MainView/Social/RequestLimitedTime", Letters.Caption, 280));

        var shelf = Build.Panel(room, Tone.Dark, 0, 0).Fill(0, 0, 0, head);
        screen.unitListScroller = Build.RecyclingList(Build.Window(shelf), Sizes.Gap, Sizes.BelowBand);
        screen.unitListRowPrefab = Templates.Build(UIChooseRequestUnitLine.Make).GetComponent<UIChooseRequestUnitLine>()!;
        screen.unitItemPool = Build.Group(screen, "Cards").GameObject.AddComponent<UIObjectPool>(static pool =>
            (pool.prefab, pool.initCount) = (new(UIObjectPoolManager.Bundle, nameof(UIObjectPoolManager.ObjectType.UnitShard)), 0));
        return screen.GameObject;

        // Each pool has its own group for spares, but all share one active parent, so that chips,
        // "or" and tag stand in a single line.
        UIObjectPool InLine(Func<Component, Component> build)
        {
            var pool = Build.Pool(Build.Group(screen, "Spares"), () => Build.Alone(build));
            pool.activeTransform = line;
            return pool;
        }
    }

    static Component Capacity(Component bench)
    {
        var chip = Build.Group(bench, "Chip").SetSize(232, Sizes.Small);
        RevealTemplates.Back(chip, Sizes.Info, isRoot: true);
        // The back just made is the first child; with the count added before it, this would move
        // the wrong one.
        chip.Children[0].Left(0);
        var count = Build.Number(chip, 0, Letters.Heading, "×{0}").Left(Sizes.Info);
        // The key must match the one that SetCardCapacity looks up.
        chip.GameObject.AddComponent<ObjectData>().SetData("Text", count.GameObject, force: true);
        return chip;
    }
}

/// <summary>One row of the heroes to choose from. A tap on one offers a closer look, and the request.</summary>
public sealed class UIChooseRequestUnitLine : ScrollerCellView
{
    /// <summary>
    /// The dialog cuts its list by this number, and the row makes as many slots and data entries;
    /// the three must agree.
    /// </summary>
    public const int CARDS_PER_LINE = 4;

    public UIAnchor[] units = [];

    [NotCopied] public Action<string?>? OnUnitDataPicked;

    /// <summary>
    /// Runs parallel to units: the hero at an index is the one shown in the slot of that index.
    /// </summary>
    readonly PlayerUnitData?[] unitData_ = new PlayerUnitData?[CARDS_PER_LINE];

    public void ClearAllCardData()
    {
        Array.Clear(unitData_);
        foreach (var slot in units)
        {
            slot.RemoveChild();
            slot.GameObject.SetActive(false);
        }
    }

    /// <summary>
    /// An index with no slot is ignored. The slot gets its pool before it is asked for a child,
    /// since the card is to come from there.
    /// </summary>
    public void SetCardData(int index, PlayerUnitData hero, UIObjectPool pool)
    {
        if (units.ElementAtOrDefault(index) is not { } slot)
            return;
        (slot.objectPool, unitData_[index]) = (pool, hero);
        slot.GameObject.SetActive(true);
        var card = slot.AddOrGetChild<UIUnit>()!;
        // The press is the slot's.
        card.SetDisplayMode(~(int)ItemDisplayElement.Tooltip);
        card.SetPlayerUnit(hero);
    }

    public void OnUnitClicked(int index)
    {
        // An empty slot has no hero, so a tap on it does nothing.
        if (unitData_[index] is not { } hero || UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        // The menu may still be open for another card, so it is closed and emptied before it gets
        // the options for this one.
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget("RequestCard", units[index].GameObject.Rect, closeOnInputUp: false, UIButtonOptionsMenu.MenuPosition.Below);
        menu.AddOption(ScriptLocalization.Word.Info, () => UIOverlayManager.instance?.OpenUnitInfo(hero, isInteractable: false));
        // Not by its slot: the row may show other heroes by then.
        menu.AddOption(ScriptLocalization.Word.Request, () => OnUnitDataPicked?.Invoke(hero.GetInstanceId()), UIButtonOptionsMenu.ButtonType.Yellow);
        menu.Open();
    }

    public void OnUnitRequested(int index) => OnUnitDataPicked?.Invoke(unitData_[index]?.GetInstanceId());

    public override void Unload()
    {
        ClearAllCardData();
        OnUnitDataPicked = null;
    }

    internal static GameObject Make()
    {
        // The height follows from the width, so that a slot keeps the proportions of a card with
        // its bar.
        const float width = 248, height = width * CardTemplates.HeightWithBar / CardTemplates.Width;
        var row = GameObject.WithRect("Heroes").Rect.SetSize(Sizes.DialogRoom, height).GameObject.AddComponent<UIChooseRequestUnitLine>();
        row.units = [.. Enumerable.Range(0, CARDS_PER_LINE).Select(slot =>
            Build.Anchor(row, width: width, height: height).Place(Placing.Spread(slot, CARDS_PER_LINE, width + 28), 0).Arriving(slot))];
        foreach (var slot in row.units)
            slot.Pressable().onButtonClick.Add(row.OnSlotClick);
        return row.GameObject;
    }

    /// <summary>
    /// All slots share this handler; the button sits on the slot's own object, so its anchor tells
    /// which slot was pressed.
    /// </summary>
    void OnSlotClick(UIButton button) => OnUnitClicked(Array.IndexOf(units, button.GetComponent<UIAnchor>()));
}
