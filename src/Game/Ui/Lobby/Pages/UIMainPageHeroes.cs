/*
 * Joins a team panel and a hero grid on one page, and leads taps on them to a menu, the hero's
 * screen or the team editor. Load fills the team at once but leaves a grid that is not yet loaded
 * to OnUpdate, after a short gap. A change of player data sets a flag, and the page is refreshed
 * at once if it is in focus, or else at the next focus. OnOpen starts the listening; Unload and
 * OnDestroyed end it.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's page of the player's teams and heroes. It leads to a hero's own page, and to the editing of a team.</summary>
public sealed class UIMainPageHeroes : UIMainPageBase
{
    public UIBattleUnits battleUnits = null!;
    public UIHeroCollection uiHeroCollection = null!;
    public OrvAssetPrefab editTeamViewPrefab = EditTeamView.Prefab;

    /// <summary>Seconds between the team and the first grid, so that no one frame has to make both.</summary>
    public float loadGap = 0.03f;

    /// <summary>
    /// The time at which OnUpdate is to load the grid; null while no load is pending.
    /// </summary>
    double? gridDue;
    /// <summary>
    /// Set by a change of player data, and cleared by Load and Reload since both bring the page up
    /// to date.
    /// </summary>
    bool isNeedReload_;

    static BattleUnitsManager Store => BattleUnitsManager.instance;

    public override void Load(UIMainView mainView)
    {
        base.Load(mainView);
        (uiHeroCollection.scroller.scrollRect as UIScrollRect)?.parentScrollRect = mainView.scrollPage.scrollRect;
        battleUnits.Initialize(isAnimated: true);
        uiHeroCollection.Preload();
        UpdateCapacityText();
        isNeedReload_ = false;
        // A grid that is already loaded is refilled from the top. Otherwise its load is put off,
        // and a second Load within the gap keeps the first due time.
        if (uiHeroCollection.IsLoaded())
            uiHeroCollection.Reload(keepPosition: false);
        else
            gridDue ??= Time.Now + loadGap;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // Handlers are taken off before they are added, so opening twice without an Unload between
        // leaves one of each.
        StopListening();
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        BattleUnitsManager.onUnitsCommited += OnTeamsChanged;
    }

    public override void OnFocus()
    {
        base.OnFocus();
        if (isNeedReload_)
            Reload();
    }

    public override void OnUnfocus()
    {
        base.OnUnfocus();
        uiHeroCollection.HideSortPanel();
    }

    public override void Unload()
    {
        StopListening();
        uiHeroCollection.Unload();
        battleUnits.Unload();
    }

    /// <summary>
    /// Refreshes without animation and keeps the grid's position. A grid that is not loaded is left
    /// to Load and OnUpdate.
    /// </summary>
    public void Reload()
    {
        isNeedReload_ = false;
        battleUnits.Initialize(isAnimated: false);
        UpdateCapacityText();
        if (uiHeroCollection.IsLoaded())
            uiHeroCollection.Reload(keepPosition: true);
    }

    public void ScrollTo(string unitInstanceId, bool snap, bool onlyIfInvisible, Action? onScrollComplete) =>
        uiHeroCollection.ScrollToUnit(unitInstanceId, snap, onlyIfInvisible, onScrollComplete);

    public UICollectionUnitView? GetActiveUnitView(string unitInstanceId) => uiHeroCollection.GetActiveUnitView(unitInstanceId);

    /// <summary>Lets the player give this hero a place in the team that is shown.</summary>
    public void RequestUseUnit(string? unitInstanceId)
    {
        if (string.IsNullOrEmpty(unitInstanceId))
            return;
        uiHeroCollection.ScrollToTop();
        UIOverlayManager.Open<EditTeamView>(editTeamViewPrefab, view => view.Initialize(battleUnits.SelectedTeamIndex, unitInstanceId));
    }

    public void OpenUnitInfo(IUnit? unitData, bool isInteractable)
    {
        if (UIOverlayManager.instance?.OpenUnitInfo(unitData, isInteractable) is not { } screen)
            return;
        // The same screen may come back on a later call, and without this removal one change of
        // skin would be handled several times.
        screen.onSkinChanged -= OnUnitSkinChanged;
        screen.onSkinChanged += OnUnitSkinChanged;
    }

    public void DisplayUnitOptionsMenu(string unitInstanceId)
    {
        // The tap may have scrolled first, and the player may have gone on meanwhile.
        if (IsInFocus && GetActiveUnitView(unitInstanceId) is { } cell && CurrentPlayer.data?.GetPlayerUnitById(unitInstanceId) is { } hero)
            HeroMenu.Open("CollectionInfo_Unit", cell.optionsMenuTarget, hero, () => OpenUnitInfo(hero, isInteractable: true),
                (HeroMenu.UseTerm(unitInstanceId, battleUnits.SelectedTeamIndex), () => RequestUseUnit(unitInstanceId)));
    }

    public void OnUnitClick(string unitInstanceId) => DisplayUnitOptionsMenu(unitInstanceId);

    public void OnUnitShardClick(string unitTemplateId)
    {
        if (IsInFocus)
            OpenUnitInfo(StarUnitData.GetByTemplateID(unitTemplateId), isInteractable: false);
    }

    /// <summary>
    /// A slot without a unit id ends at the empty check in RequestUseUnit, and no editor opens.
    /// </summary>
    public void OnBattleUnitSwapRequested(int teamIndex, int slotIndex) => RequestUseUnit(Store.GetPlayerUnitId(slotIndex, teamIndex));

    public void OnBattleUnitRemoveRequested(int teamIndex, int slotIndex)
    {
        // A team keeps at least one unit: with two the removal goes through and is saved, with one
        // the player gets an error text.
        if (Store.GetPlayerUnitId(slotIndex, teamIndex) != null && Store.GetPlayerUnitCount(BattleUnitsManager.DEFAULT_MAX_UNIT_COUNT, teamIndex) == 1)
        {
            MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.MainView_Heroes.HeroNotEnough);
            return;
        }
        Store.RemoveUnit(teamIndex, slotIndex);
        Store.SaveUnits();
    }

    /// <summary>
    /// A hero can stand in the team and in the grid at once, so both views are refreshed.
    /// </summary>
    public void OnUnitSkinChanged(string unitInstanceId)
    {
        battleUnits.RefreshUnit(unitInstanceId);
        uiHeroCollection.RefreshUnit(unitInstanceId);
    }

    public void OnPlayerDataChanged(PlayerData? playerData)
    {
        isNeedReload_ = true;
        if (IsInFocus)
            Reload();
    }

    protected override void OnCreated()
    {
        (battleUnits.onSwapUnitRequested, battleUnits.onRemoveUnitRequested) = (OnBattleUnitSwapRequested, OnBattleUnitRemoveRequested);
        (uiHeroCollection.onUnitClick, uiHeroCollection.onUnitShardClick) = (OnUnitClick, OnUnitShardClick);
    }

    protected override void OnUpdate()
    {
        if (gridDue == null || Time.Now < gridDue)
            return;
        // Cleared before the load, so that one request loads the grid once and not again in the
        // next frame.
        gridDue = null;
        uiHeroCollection.Load();
    }

    protected override void OnDestroyed() => StopListening();

    /// <summary>
    /// The list and its order stay; the cells now active are redrawn.
    /// </summary>
    void OnTeamsChanged() => uiHeroCollection.scroller.RefreshActiveCellViews();

    void UpdateCapacityText()
    {
        // The first number counts the units, the second adds the heroes known by fragments: 12
        // units and 5 such heroes give 12 and 17.
        var (model, count) = (HeroCollectionManager.GetUnitModel(reload: true), uiHeroCollection.header.capacityText);
        count.SetMultiValue(0, model.GetUnitsCount());
        count.SetMultiValue(1, model.GetUnitsCount() + model.GetFragmentHeroesCount());
    }

    /// <summary>
    /// Taking off a handler that is not there does nothing, so this may be called at any time, also
    /// twice.
    /// </summary>
    void StopListening()
    {
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        BattleUnitsManager.onUnitsCommited -= OnTeamsChanged;
        UIHeroInfo.instance?.onSkinChanged -= OnUnitSkinChanged;
    }

    [Template(UIMainView.Bundle, "Page_Heroes")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageHeroes>(name);
        // The team's centre lies half its height below the band, so its lower edge meets the top
        // of the grid, whose inset is BelowBand plus the full height. Change both together.
        page.battleUnits = UIBattleUnits.Make(room).FromTop(Sizes.BelowBand + UIBattleUnits.Height / 2);
        page.uiHeroCollection = UIHeroCollection.Make(room).Fill(0, 0, 0, Sizes.BelowBand + UIBattleUnits.Height);
        return page.GameObject;
    }
}
