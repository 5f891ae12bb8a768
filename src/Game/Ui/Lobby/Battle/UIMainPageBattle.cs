using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The lobby's middle page: the team in its arena, and the button that leads to a battle. It decides when its parts refresh:
/// on opening, and once after any number of changes, as soon as it has the focus.
/// </summary>
public sealed partial class UIMainPageBattle : UIMainPageBase
{
    static readonly TimeSpan battleLogInterval = TimeSpan.FromMinutes(1);

    public UIButton battleButton = null!;

    /// <summary>They run only while a win would bring a chest.</summary>
    public Animator[] battleButtonAnims = [];

    /// <summary>Quests, pass, chests and the like: each is initialized with every refresh, and unloaded with the page.</summary>
    public List<UIMainPageSubPanel> subPanels = [];

    public ArenaGround arenaGround = null!;
    public UIArenaLevelButton arenaLevelButton = null!;
    public UIMainViewProgressPanel progressPanel = null!;
    public UIMainViewTeam playerTeam = null!;
    public UIAnchor anchorLiveEventButton = null!, anchorDraftEventButton = null!;
    public UIChestUnlockSlots chestSlots = null!;
    public UIBountyChestPanel bountyChest = null!;
    public UITutorialBattleProgress tutorialProgress = null!;
    public OrvAssetPrefab matchmakingViewPrefab = UIMatchmakingView.Prefab;

    /// <summary>None while there is no battle log to lead to.</summary>
    public UIAnchor? anchorBattleLogAlert;

    bool isNeedReload_, isBattleLogListing_, isSearching;
    DateTimeOffset nextBattleLogCheck_;

    static PlayerTeamSubManager? TeamService => MetaManager.instance?.GetSubManager<PlayerTeamSubManager>();

    public override void Load(UIMainView mainView)
    {
        base.Load(mainView);
        StopListening();
        battleButton.onClick.Add(OnBattleButtonClick);
        PvPManager.instance?.onPvPDataUpdated += OnPvPDataChanged;
        TeamService?.onInitialized += OnTeamUnitChanged;
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        TimedEvent.Listen(UpdateEventButtons);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Reload();
    }

    public override void OnFocus()
    {
        base.OnFocus();
        OnUpdate();
    }

    public override void Unload()
    {
        StopListening();
        foreach (var panel in subPanels)
            (panel as IUnloadable)?.Unload();
        playerTeam.Unload();
        anchorLiveEventButton.Unload();
        anchorDraftEventButton.Unload();
        anchorBattleLogAlert?.Unload();
    }

    public void Reload()
    {
        foreach (var panel in subPanels)
            panel.Initialize(this);
        isNeedReload_ = !AreServicesReady();
        if (!isNeedReload_)
        {
            arenaLevelButton.RefreshArena();
            progressPanel.UpdateWidgets();
            playerTeam.SetTeam(-1);
            UpdateBackground();
            UpdateTutorialProgress();
        }
        foreach (var motion in battleButtonAnims)
            motion.Enabled = IsHaveAnyChestSlotOpen();
        UpdateEventButtons();
    }

    public void UpdateLiveEventButton()
    {
        if (TimedEvent.Live.IsActive && CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() != false)
            anchorLiveEventButton.AddOrGetChild<UILiveEventsMainViewButton>()?.Initialize(this);
        else
            anchorLiveEventButton.RemoveChild();
    }

    public void UpdateDraftEventButton()
    {
        if (TimedEvent.Draft is { IsUnlocked: true, IsActive: true })
            anchorDraftEventButton.AddOrGetChild<UIDraftEventMainViewButton>()?.Initialize(this);
        else
            anchorDraftEventButton.RemoveChild();
    }

    /// <summary>The first battles are counted where the bounty will stand, for which they do not count.</summary>
    public void UpdateTutorialProgress()
    {
        MetaTutorialManager.GetTutorialBattleProgress(out int current, out int max);
        tutorialProgress.GameObject.SetActive(current < max);
        tutorialProgress.Initialize(current, max);
        bountyChest.GameObject.SetActive(current >= max && CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() != false);
    }

    public void UpdateBackground() => arenaGround.Show(ArenaGround.PlaceOf(CurrentPlayer.arenaTier));

    public bool IsHaveAnyChestSlotOpen() => CurrentPlayer.data?.chestUnlocks?.HasFreeSlot() ?? true;

    public void OnBattleButtonClick() => PvPPreEnterVerifier.BattleConfirmation(StartMatchmaking, null);

    /// <summary>During the first lessons there is nothing to choose, and the battle begins as soon as an opponent is found.</summary>
    public void StartMatchmaking()
    {
        if (CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() != false)
        {
            UIOverlayManager.Open<UIMatchmakingView>(matchmakingViewPrefab)?.StartMatchmaking();
            return;
        }
        // No screen covers the button meanwhile, and a second search would give up the battle that the first has found.
        if (isSearching)
            return;
        isSearching = true;
        PvPRestAPI.StartFindGame((access, _) =>
        {
            isSearching = false;
            if (access != null)
                MetaDungeonManager.instance?.EnterDungeon(BattleUnitsManager.instance.GetSelectedTeamIndex(), new() { dungeonAccessToken = access.token });
        });
    }

    public void StartRevenge(ulong historyId) => UIOverlayManager.Open<UIMatchmakingView>(matchmakingViewPrefab)?.StartRevenge(historyId);

    /// <summary>Counts the attacks that can be avenged, at most once a minute.</summary>
    public void CheckBattleLogAlerts()
    {
        if (isBattleLogListing_ || anchorBattleLogAlert == null || nextBattleLogCheck_ > ServerTime.Now
            || PvPManager.instance is not { } arena || !arena.IsInit())
            return;
        (isBattleLogListing_, nextBattleLogCheck_) = (true, ServerTime.Now + battleLogInterval);
        arena.ServerUpdateHistory(OnBattleLogList);
    }

    public void OnBattleLogList(string? error, List<PvPHistory>? historyList)
    {
        isBattleLogListing_ = false;
        if (historyList == null || anchorBattleLogAlert == null)
            return;
        UIAttention.ShowOn(anchorBattleLogAlert, historyList.Count(static battle =>
            battle.IsAbleToRevenge() && battle is { jsonData.isRevenged: false, isOnline: false, isShielded: false }));
    }

    public void OnPlayerDataChanged(PlayerData? newPlayerData) => isNeedReload_ = true;

    public void OnPvPDataChanged() => isNeedReload_ = true;

    public void OnTeamUnitChanged() => isNeedReload_ = true;

    protected override void OnUpdate()
    {
        if (isNeedReload_ && IsInFocus && AreServicesReady())
            Reload();
        CheckBattleLogAlerts();
    }

    protected override void OnDestroyed() => StopListening();

    /// <summary>A service that is asking again still knows its last answer, which is better than an empty arena.</summary>
    static bool AreServicesReady() => PvPManager.instance?.IsLoaded() == true && TeamService?.IsInit() == true;

    void UpdateEventButtons()
    {
        UpdateLiveEventButton();
        UpdateDraftEventButton();
    }

    void StopListening()
    {
        TimedEvent.Listen(UpdateEventButtons, false);
        battleButton.onClick.Remove(OnBattleButtonClick);
        PvPManager.instance?.onPvPDataUpdated -= OnPvPDataChanged;
        TeamService?.onInitialized -= OnTeamUnitChanged;
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }
}
