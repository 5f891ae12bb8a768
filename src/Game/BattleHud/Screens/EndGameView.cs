using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>
/// Closes a battle. Who won and by how much is shown at once; what it has brought follows when the server has answered,
/// and only then is there a way on.
/// </summary>
public sealed partial class EndGameView : BattleCeremony
{
    const string WaitId = "EndGameView.WaitForServerResponse", LineKey = "EndGameView.Line";

    /// <summary>So many are there for a victory, and as many for a defeat.</summary>
    const int Lines = 4;

    static readonly Color losersShade = Color.Hex(0x9A92C8);

    public CanvasGroup page = null!;
    public UIButton closeButton = null!;
    public UIPvPPlayerInfo playerInfo = null!, enemyInfo = null!;
    public TeamPhoto team = null!;
    public UIGameTips gameTips = null!;
    public GameObject victoryPanel = null!, defeatPanel = null!;

    /// <summary>One for each hero that can fall. Bool "IsShowSword", trigger "Display".</summary>
    public List<Animator> playerSwords = [], enemySwords = [];

    public LocalizedLabel rewardsHeading = null!, resultLine = null!;
    public float swordDelayTime, swordGapTime, victoryDefeatTime;

    /// <summary>Real seconds that the result waits for the server before the wait screen comes.</summary>
    public float loadingScreenWaitTime;

    Action? doneCallback_;
    bool isServerResponded_, isLoadingScreenLoaded_;

    public static OrvAssetPrefab Prefab => new(Bundle, nameof(EndGameView));

    /// <param name="result">A tie counts as a victory, as it does for the server.</param>
    public void Initialize(MatchCombatGameView gameView, MetaDungeonManager.TargetPlayerInfo? enemyPlayerInfo, GameEventGameEnd.Result result,
        int playerKills, int enemyKills, Action? doneCallback)
    {
        bool isVictory = result != GameEventGameEnd.Result.TopSideWin;
        doneCallback_ = doneCallback;
        UITooltipManager.instance?.CloseTooltip();
        Borrow(gameView);
        playerInfo.ShowLocalPlayer();
        enemyInfo.ShowOpponent(enemyPlayerInfo, 0);
        team.Show(gameView.bottomTeamView, isVictory ? Color.White : losersShade);
        rewardsHeading.Term = isVictory ? "MainView/ArenaPath/BattleRewards" : "MatchCombat/Consolation";
        StartTask(ShowResult(isVictory));
        StartTask(ShowSwords(playerKills, enemyKills));
    }

    /// <param name="rewards">Without the battle's chest, and without what goes to the battle pass.</param>
    /// <param name="chestSlotGranted">The slot that got the chest, or -1.</param>
    public void UpdateWithServerResponse(List<LootData.Chest>? rewards, string? zarkonaChestId, int chestSlotGranted, PvPResult? serverResult,
        OrvLiveEventPointsReport? liveEventsPointsReport = null, BattlePass.OrvBattlePassPointsReport? battlePassPointsReport = null)
    {
        (liveEventsPointsReport_, battlePassPointsReport_) = (liveEventsPointsReport, battlePassPointsReport);
        (rewards_, zarkonaChestId_, chestSlotGranted_, pvpResult_) = (rewards ?? [], zarkonaChestId, chestSlotGranted, serverResult);
        isServerResponded_ = true;
        EndWait();
    }

    public void OnCloseButtonClick()
    {
        closeButton.onClick.Remove(OnCloseButtonClick);
        Tween.Fade(page, 0, PopMotion.LeavingTime).OnComplete(() =>
        {
            Dismiss();
            doneCallback_?.Invoke();
        });
    }

    public override void Unload()
    {
        base.Unload();
        StopTasks();
        UnloadRewards();
        gameTips.Unload();
        playerInfo.Unload();
        enemyInfo.Unload();
        EndWait();
    }

    protected override void OnEnabled() => closeButton.onClick.Add(OnCloseButtonClick);

    protected override void OnDisabled()
    {
        closeButton.onClick.Remove(OnCloseButtonClick);
        base.OnDisabled();
    }

    /// <summary>From 1 on, and another one after each battle, also after a restart.</summary>
    static int NextLine()
    {
        int line = Preferences.Shared.GetInt(LineKey) % Lines + 1;
        Preferences.Shared.SetInt(LineKey, line);
        return line;
    }

    IEnumerator ShowResult(bool isVictory)
    {
        AudioManagerMeta.SetMusic(isVictory ? Music.Victory : Music.Defeat);
        rewardsPanel.SetActive(false);
        gameTips.Load();
        resultLine.Term = $"MatchCombat/{(isVictory ? "Victory" : "Defeat")}Line{NextLine()}";
        victoryPanel.SetActive(isVictory);
        defeatPanel.SetActive(!isVictory);
        anim.SetBool("IsVictory", isVictory);
        yield return Wait.Seconds(victoryDefeatTime);

        anim.SetTrigger("ShowResult");
        for (double patience = Time.Real + loadingScreenWaitTime; !isServerResponded_;)
        {
            if (!isLoadingScreenLoaded_ && Time.Real >= patience)
            {
                isLoadingScreenLoaded_ = true;
                MetaManager.ShowPleaseWaitCanvas(WaitId);
            }
            yield return null;
        }
        FillRewards();
        anim.SetTrigger("ShowRewards");
    }

    IEnumerator ShowSwords(int playerKills, int enemyKills)
    {
        yield return Wait.Seconds(swordDelayTime);
        for (int i = 0; i < playerSwords.Count; i++)
        {
            Display(playerSwords[i], i < playerKills);
            Display(enemySwords[i], i < enemyKills);
            if (i < Math.Max(playerKills, enemyKills))
                AudioManagerMeta.Play("SFX/Battle/HitLight");
            yield return Wait.Seconds(swordGapTime);
        }

        static void Display(Animator sword, bool isEarned)
        {
            sword.SetBool("IsShowSword", isEarned);
            sword.SetTrigger("Display");
        }
    }

    void EndWait()
    {
        if (isLoadingScreenLoaded_)
            MetaManager.HidePleaseWaitCanvas(WaitId);
        isLoadingScreenLoaded_ = false;
    }
}
