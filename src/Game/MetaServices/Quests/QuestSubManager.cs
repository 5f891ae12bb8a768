/*
 * Keeps the player's quests in step with the server and turns changes in them into events and
 * lobby popups. OnInit fetches the list, and every request goes through Call, which updates the
 * player's data before it tells listeners. Changes only raise a flag; the four-times-a-second
 * update then compares progress with the last known values, once the lobby is showing. A finished
 * day or a return to the app makes the list be fetched again, with listPause spacing out attempts
 * that failed or came too early.
 */
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.Quest;

/// <summary>Lists the daily quests, sends what the player does with them, and tells in the lobby which of them have moved on.</summary>
public sealed class QuestSubManager : MetaSubManager
{
    public delegate void ObjectiveUpdatedDelegate(int objectiveIndex);
    public delegate void MilestoneUpdatedDelegate(int milestoneIndex);
    public delegate void ObjectiveProgressChangedDelegate(int objectiveIndex, int oldProgress, int newProgress);

    /// <summary>One was claimed or replaced.</summary>
    public ObjectiveUpdatedDelegate? onObjectiveUpdated;
    public MilestoneUpdatedDelegate? onMilestoneUpdated;
    public ObjectiveProgressChangedDelegate? onObjectiveProgressChanged;

    /// <summary>
    /// Last known progress by place, the baseline for UpdateQuestProgress. Entries are overwritten
    /// but not removed, until another player's data comes in.
    /// </summary>
    readonly List<int> questProgress = [];
    readonly LastSeen lastSeen = new("QuestSubManagerObjectiveHash", "QuestSubManagerLastSeenServerTime");
    readonly GrowingPause listPause = new(1, 600);
    /// <summary>
    /// Several changes before the next check melt into one: progress that goes from 2 to 3 to 5 is
    /// told as 2 to 5.
    /// </summary>
    bool isCheckForQuestUpdates;

    public static QuestSubManager? instance => MetaManager.instance?.GetSubManager<QuestSubManager>();

    /// <summary>
    /// False without quest data, since null is not equal to zero.
    /// </summary>
    bool IsDayOver => GetQuestManager()?.GetTimeTillNewQuestPoints() == TimeSpan.Zero;

    public QuestManager? GetQuestManager() => CurrentPlayer.data?.quest;

    /// <summary>Whether the quests are others than the player has seen, or that was long ago.</summary>
    public bool IsHaveNewQuests() => GetQuestManager()?.IsHaveObjective() == true && lastSeen.IsNews(GetQuestObjectiveHash());

    /// <summary>
    /// Built from uid and goal but not progress, so moving a quest on does not make it news. The
    /// letters are summed by hand because the result is kept on the device, and .NET's own string
    /// hashes differ from run to run. No quests give 7; one with uid "a" (97) and goal 3 gives (7 *
    /// 11 + 97) * 17 + 3 * 65537 = 199569.
    /// </summary>
    public int GetQuestObjectiveHash()
    {
        int hash = 7;
        foreach (var quest in GetQuestManager()?.objectives ?? [])
            if (quest != null)
                hash = unchecked((hash * 11 + quest.uid.Aggregate(0, static (sum, letter) => sum * 31 + letter)) * 17 + (ushort)quest.maxProgress * 65537);
        return hash;
    }

    /// <summary>Whether the running event's milestones stand beside the quests.</summary>
    public bool IsShowChallengeQuest() => CurrentPlayer.data != null
        && (LiveEventsSubManager.instance is not { } events || events.IsLiveEventsUnlocked() && events.IsEventActive())
        && QuestData.GetData() is { } data && CurrentPlayer.PickAbove(data.challengeQuestsMode, data.minUidChallengeQuestMode);

    public void ServerClaimQuestObjective(int objectiveIndex, Action<string?, LootReport[]?>? doneCallback) =>
        Call("ClaimObjective", new() { ["objectiveIndex"] = objectiveIndex }, () => onObjectiveUpdated?.Invoke(objectiveIndex), doneCallback);

    public void ServerClaimMilestoneReward(int milestoneIndex, Action<string?, LootReport[]?>? doneCallback) =>
        Call("ClaimMilestone", new() { ["milestoneIndex"] = milestoneIndex }, () => onMilestoneUpdated?.Invoke(milestoneIndex), doneCallback);

    public void ServerReloadQuestObjective(int objectiveIndex, Action<string?>? doneCallback) => Call("ObjectiveReload",
        new() { ["objectiveIndex"] = objectiveIndex }, () => onObjectiveUpdated?.Invoke(objectiveIndex), (error, _) => doneCallback?.Invoke(error));

    /// <summary>The server fills the first empty place, whichever is named.</summary>
    public void ServerForceNewObjective(int objectiveIndex, Action<string?>? doneCallback) =>
        Call("ObjectiveForceNew", [], () => onInitialized?.Invoke(), (error, _) => doneCallback?.Invoke(error));

    public void OnOverlayOpenOrClose(UIOverlay overlay)
    {
        // Noted at closing too, so quests that were claimed or replaced while the view was open
        // count as seen.
        if (overlay is UIQuestView)
            lastSeen.Note(GetQuestObjectiveHash());
    }

    public void OnGameStateChanged(GameState from, GameState to) => isCheckForQuestUpdates = true;

    public void UpdateQuestProgress()
    {
        // Returning before the flag is cleared keeps the check pending until the lobby has loaded.
        if (!IsInit() || GameStateManager.instance is not { isLoading: false } states || states.GetGameState() != GameState.Main)
            return;
        isCheckForQuestUpdates = false;
        foreach (var (place, quest) in (GetQuestManager()?.objectives ?? []).Index())
        {
            // An empty place counts as 0, so a quest that later fills it is measured from there.
            int now = quest?.progress ?? 0;
            // A place met for the first time gets its present progress as baseline and so
            // announces nothing. Places come in order, so the list grows by one at a time.
            if (place == questProgress.Count)
                questProgress.Add(now);
            (int before, questProgress[place]) = (questProgress[place], now);
            // A fall is stored silently: after 5, a new quest at 0 tells nothing, and its step to
            // 2 is told as 0 to 2.
            if (now <= before)
                continue;
            onObjectiveProgressChanged?.Invoke(place, before, now);
            UIQuestProgressAutoPopup.Announce(place, before, now);
        }
    }

    public override void OnApplicationResume() => SetDirty();

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (!IsInit())
            return;
        // IsReadyToInit waits for the same pause, so both places must agree on when the list may
        // be asked for again.
        if (IsDayOver && listPause.IsOver)
            SetDirty();
        else if (isCheckForQuestUpdates)
            UpdateQuestProgress();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        StopListening();
    }

    /// <summary>Not during a battle, which needs no server and must not be stopped by a line that is down.</summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.tutorialState?.IsBasicTutorialDone() != false && listPause.IsOver
        && GameStateManager.instance?.GetGameState() != GameState.Battle;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        // OnInit can run again for the same manager; without this the handlers would be added
        // twice.
        StopListening();
        UIOverlayController.instance?.onOpen.Add(OnOverlayOpenOrClose);
        UIOverlayController.instance?.onClose.Add(OnOverlayOpenOrClose);
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
        // Another player's progress must not be compared with this one's, or the difference would
        // be announced as a gain.
        if (playerData.uid != m_initPlayerDataUID)
            questProgress.Clear();
        // Call has already put the new quests into the player's data here, so IsDayOver judges the
        // fresh list.
        Call("List", [], null, (error, _) =>
        {
            // The game's clock may be ahead of the server's, for which the day has not turned then.
            if (error == null && !IsDayOver)
                listPause.Reset();
            else
                listPause.Begin();
            isCheckForQuestUpdates = true;
            // Left out after an error; the next attempt then has to wait for listPause.
            if (error == null)
                base.OnInit(metaManager, playerData);
        });
    }

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        isCheckForQuestUpdates = true;
    }

    void StopListening()
    {
        UIOverlayController.instance?.onOpen.Remove(OnOverlayOpenOrClose);
        UIOverlayController.instance?.onClose.Remove(OnOverlayOpenOrClose);
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
    }

    /// <summary>
    /// The order matters: on success the player's data is updated first, so that listeners of tell
    /// read the new state, and done comes last. After an error the data stays as it was and tell is
    /// skipped, but done still runs with the error.
    /// </summary>
    void Call(string action, Dictionary<string, object?> keys, Action? tell, Action<string?, LootReport[]?>? done)
    {
        NumApiCallsInc(action);
        ServerAction.Send("Quest", action, keys, (error, reply) =>
        {
            NumApiCallsDec(action, 1);
            if (error == null)
            {
                Reply.UpdatePlayer(reply);
                tell?.Invoke();
            }
            done?.Invoke(error, Reply.Loot(reply));
        });
    }
}
