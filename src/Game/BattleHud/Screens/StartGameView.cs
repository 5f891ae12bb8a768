/*
 * Fills the battle's opening screen with the arena, both players and both teams, and then plays it
 * as one coroutine. Initialize sets the texts and pictures and starts Show, which holds the
 * loading screen until the game state manager has stopped loading, triggers the animation, waits
 * and dismisses the view. The hold is remembered in a flag, so that Unload can release it when
 * Show has not come to its end.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>Opens a battle: two cloths take over from the loading screen, say who meets whom and where, and part in front of the board.</summary>
public sealed partial class StartGameView : BattleCeremony
{
    /// <summary>Seconds from "Start" to the end.</summary>
    public float duration;

    public Canvas canvas = null!;
    public LocalizedLabel arenaNameText = null!, arenaNumText = null!;
    public UIPvPPlayerInfo? enemyInfo, playerInfo;
    public GameObject playerMmrPanel = null!;
    public TeamPhoto enemyTeam = null!, playerTeam = null!;

    bool isKeepingLoadingScreen;

    public static OrvAssetPrefab Prefab => new(Bundle, nameof(StartGameView));

    public void Initialize(MatchCombatGameView gameView, MetaDungeonManager.OrvEventType eventType, ArenaTier? arenaTier,
        MetaDungeonManager.TargetPlayerInfo? enemyPlayerInfo, uint enemyMmr, Action? doneCallback)
    {
        canvas.WorldCamera = MetaUIManager.instance?.metaCamera;
        Borrow(gameView);
        // Without a tier the battle counts as arena number 1 and has an empty name.
        int tier = arenaTier?.tier ?? 1;
        arenaNameText.Term = arenaTier?.name ?? "";
        arenaNumText.Term = CurrentPlayer.season?.GetArenaTierNumberName(tier) ?? new StringParamLoc("Arena/ArenaNum", [tier]);
        playerInfo?.ShowLocalPlayer();
        playerMmrPanel.SetActive(eventType != MetaDungeonManager.OrvEventType.DRAFT);
        enemyInfo?.ShowOpponent(enemyPlayerInfo, (int)enemyMmr);
        playerTeam.Show(gameView.bottomTeamView, Color.White);
        enemyTeam.Show(gameView.topTeamView, Color.White);
        StartTask(Show(doneCallback));
    }

    public override void Unload()
    {
        base.Unload();
        // Show may have been cut off before its own release; after a normal end this does nothing.
        KeepLoadingScreen(false);
        enemyInfo?.Unload();
        playerInfo?.Unload();
    }

    IEnumerator Show(Action? doneCallback)
    {
        KeepLoadingScreen(true);
        // A missing manager counts as not loading, so the pattern fails and the animation starts
        // at once.
        while (GameStateManager.instance is { isLoading: true })
            yield return null;
        anim.SetTrigger("Start");
        yield return Wait.Seconds(duration);
        KeepLoadingScreen(false);
        Dismiss();
        doneCallback?.Invoke();
    }

    void KeepLoadingScreen(bool isKept)
    {
        // The flag is set inside the argument, which is not evaluated when there is no manager. It
        // therefore changes only along with a call, and repeated requests for the same value are
        // dropped.
        if (isKept != isKeepingLoadingScreen)
            LoadingScreenManager.instance?.SetKeepLoadingScreenForBattleStart(isKeepingLoadingScreen = isKept);
    }
}
