using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;
using TargetPlayerInfo = Orvane.Zarkona.MetaDungeonManager.TargetPlayerInfo;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Between the lobby and a battle: finds an opponent, lets the player choose a team, and enters, by itself when the time is up.
/// A revenge has no time limit and no other opponent, and may be left without a question.
/// </summary>
public sealed partial class UIMatchmakingView : UIOverlay<UIMatchmakingView>
{
    enum Phase { Searching, Waiting, Rerolling, Leaving }

    const string SelectTeamTrigger = "SelectTeam", CloseTrigger = "Close";

    public Animator viewAnim = null!;

    /// <summary>Seconds for which the search is shown at least.</summary>
    public float minFindGameTime = 1.2f;

    public LocalizedLabel titleText = null!, forfeitText = null!;
    public UIMatchmakingTimer timer = null!;

    /// <summary>Stands for the countdown in a revenge.</summary>
    public GameObject? iconInfinityTime;

    public UIButton enterButton = null!, rerollButton = null!, forfeitButton = null!;
    public UIWidget? targetPanel;
    public GameObject? rerollTargetSpinner;
    public UIPvPTarget uiPvpTarget = null!, uiPlayer = null!;
    public UITeamPreset uiTargetTeam = null!;
    public UITeamPresets uiPlayerUnits = null!;
    public OrvAssetPrefab timerPrefab = UIMatchmakingTimer.Prefab;

    [NotCopied] dbDungeonAccess? dungeonAccessData_;
    Phase phase;
    double? minSelectTeamTime_;
    DateTimeOffset timeoutTime_;
    ulong? revengeHistoryId_;

    public bool IsMatchFound { get; set; }

    static DateTimeOffset NewTimeout => ServerTime.Now.AddSeconds(ABTestManager.Current.matchmakeTimeout);

    public void StartMatchmaking()
    {
        BeginSearch(null);
        PvPRestAPI.StartFindGame((access, target) =>
        {
            if (access != null)
                OnMatchFound(access, target, NewTimeout);
            else
                Leave();
        });
    }

    public void StartRevenge(ulong historyId)
    {
        BeginSearch(historyId);
        PvPRestAPI.FindRevengeGame(historyId, (error, access, target) =>
        {
            if (access != null)
            {
                OnRevengeGameFound(access, target);
                return;
            }
            Leave();
            if (PvPRestAPI.ReasonOf(error) is { } reason)
                PopupMessageManager.PopupMessage("Word/Revenge", reason, "Word/Ok");
        });
    }

    public void OnMatchFound(dbDungeonAccess dungeonAccessData, TargetPlayerInfo? targetInfo, DateTimeOffset timeoutTime)
    {
        ShowMatch(dungeonAccessData, targetInfo, canReroll: dungeonAccessData.IsCanReroll() && OrvAdsSubManager.IsOnOffer);
        timer.Initialize(timeoutTime_ = timeoutTime);
    }

    public void OnRevengeGameFound(dbDungeonAccess dungeonAccessData, TargetPlayerInfo? targetInfo) =>
        ShowMatch(dungeonAccessData, targetInfo, canReroll: false);

    public void EnterBattle()
    {
        if (phase != Phase.Waiting)
            return;
        Become(Phase.Leaving);
        int team = uiPlayerUnits.SelectedTeamIndex;
        if (revengeHistoryId_ is { } historyId)
            MetaDungeonManager.instance?.EnterRevengeDungeon(historyId, team, OnBattleEntered);
        else
            MetaDungeonManager.instance?.EnterDungeon(team, new() { dungeonAccessToken = dungeonAccessData_!.token }, doneCallback: OnBattleEntered);
    }

    public void OnBattleEntered(DungeonEnterError enterError) => Leave();

    /// <summary>When no other opponent comes, the old one stays, and so does the countdown.</summary>
    public void RerollTarget()
    {
        Become(Phase.Rerolling);
        PvPRestAPI.WatchAdToRerollMatch(dungeonAccessData_!, (isRerolled, access, target) =>
        {
            if (isRerolled && access != null)
                OnMatchFound(access, target, NewTimeout);
            else
                Become(Phase.Waiting);
        });
    }

    public void ForfeitBattle()
    {
        if (revengeHistoryId_ != null)
        {
            TriggerClose();
            return;
        }
        ForfeitQuestion.Ask(Forfeit)?.AddCustomWidget<UIMatchmakingTimer>(timerPrefab, destroyOnRemove: true)?.Initialize(timeoutTime_);
    }

    /// <summary>The two sides part, and then the screen closes.</summary>
    public void TriggerClose()
    {
        Become(Phase.Leaving);
        viewAnim.SetTrigger(CloseTrigger);
    }

    public void OnEnemySlotClick(int teamIndex, int slotIndex) => uiTargetTeam.OpenTooltip(slotIndex);

    public void OnPlayerSlotClick(int teamIndex, int slotIndex) => uiPlayerUnits.uiTeamPreset.OpenTooltip(slotIndex);

    public override void Unload()
    {
        uiPvpTarget.Unload();
        uiPlayer.Unload();
        uiTargetTeam.Unload();
        uiPlayerUnits.Unload();
        timer.Unload();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        enterButton.onClick.Add(EnterBattle);
        rerollButton.onClick.Add(RerollTarget);
        forfeitButton.onClick.Add(ForfeitBattle);
        uiTargetTeam.onSlotClick += OnEnemySlotClick;
        uiPlayerUnits.onSlotClick += OnPlayerSlotClick;
    }

    // A search that is refused at once never opens the screen, which then never closes either.
    protected override void OnOpen()
    {
        base.OnOpen();
        AudioManagerMeta.SetMusic(Music.DungeonEnter);
    }

    protected override void OnClose()
    {
        base.OnClose();
        // On the way into a battle the music has ended already.
        if (AudioManagerMeta.GetMainMusicComponent()?.IsPlaying == true)
            AudioManagerCore.BackToTown();
    }

    protected override void OnUpdate()
    {
        if (IsMatchFound && Time.Now >= minSelectTeamTime_)
        {
            minSelectTeamTime_ = null;
            viewAnim.SetTrigger(SelectTeamTrigger);
            AudioManagerMeta.PlaySFX(SFX.EventGood);
        }
        if (revengeHistoryId_ == null && ServerTime.Now >= timeoutTime_)
            EnterBattle();
    }

    // Under a screen that hides this one the animator falls back to the search, and has to be told again.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        minSelectTeamTime_ ??= Time.Now;
    }

    void BeginSearch(ulong? historyId)
    {
        bool isRevenge = historyId != null;
        (revengeHistoryId_, IsMatchFound, minSelectTeamTime_) = (historyId, false, Time.Now + minFindGameTime);
        Become(Phase.Searching);
        forfeitText.Term = isRevenge ? "Word/Cancel" : "Word/Quit";
        forfeitButton.Toned(isRevenge ? Tone.Blue : Tone.Red);
        titleText.Term = isRevenge ? "Word/Revenge" : "MainView/Matchmaking/StartingIn";
        timer.GameObject.SetActive(!isRevenge);
        iconInfinityTime?.SetActive(isRevenge);
        ShowPlayer(CurrentPlayer.trophies);
    }

    void ShowMatch(dbDungeonAccess access, TargetPlayerInfo? targetInfo, bool canReroll)
    {
        var target = access.json.targetDesc;
        // Another opponent leaves the player the team that they have chosen.
        if (!IsMatchFound)
            uiPlayerUnits.Initialize(BattleUnitsManager.instance, isAnimated: true);
        (dungeonAccessData_, IsMatchFound) = (access, true);
        Become(Phase.Waiting);
        rerollButton.GameObject.SetActive(canReroll);
        rerollButton.GoodsOn().Icon.Sprite = AdReward.Sign;
        uiPvpTarget.SetData(target, targetInfo);
        uiTargetTeam.Initialize(target, 0, isAnimated: true);
        // A search settles a battle that was left, which the lobby did not know yet.
        ShowPlayer((int?)target?.mmrPlayer ?? CurrentPlayer.trophies);
    }

    void ShowPlayer(int trophies) => uiPlayer.SetData(new() { playerName = CurrentPlayer.data?.playerName, mmrTarget = (uint)trophies },
        new()
        {
            isNameHighlighted = CurrentPlayer.data?.cosmetics?.IsHaveNameHighlight() ?? false,
            guildName = Social.GuildsSubManager.OwnGuild?.name,
            guildIconID = Social.GuildsSubManager.OwnGuild?.iconID,
        });

    void Become(Phase next)
    {
        phase = next;
        enterButton.buttonState = rerollButton.buttonState = forfeitButton.buttonState = next == Phase.Waiting ? ButtonState.Normal : ButtonState.Disabled;
        targetPanel?.SetDisplay(next != Phase.Rerolling);
        rerollTargetSpinner?.SetActive(next == Phase.Rerolling);
    }

    /// <summary>Too late once the time has run out under the question.</summary>
    void Forfeit()
    {
        if (phase != Phase.Waiting)
            return;
        PvPRestAPI.ForfeitGame(dungeonAccessData_!.token);
        TriggerClose();
    }

    /// <summary>The way into a battle has closed every screen already.</summary>
    void Leave()
    {
        if (this != null && (isOpen || isWanted))
            Close();
    }
}
