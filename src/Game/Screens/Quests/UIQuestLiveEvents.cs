/*
 * Shows the live event's next milestone, the player's leaderboard rank with its prizes, and the
 * event's rules. Make builds the tree and leaves it inactive; Load fills it from
 * LiveEventsSubManager, and Unload empties it for another round. ShowMilestone draws the milestone
 * part alone, so that the answer to a claim can redraw it without a whole Load.
 * isFirstTimeInitialize_ links these: Load clears it, Unload sets it, and OnFocus and the rules'
 * display go by it.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>The running event below the quests: the way to its next reward, the player's rank and what that would bring, and its rules.</summary>
public sealed class UIQuestLiveEvents : QuestPanel
{
    public UILiveEventInfo liveEventInfo = null!;
    public UILiveEventInfoRules uiRules = null!;
    public GameObject rankedPanel = null!, unrankedPanel = null!, finalClaimPanel = null!;
    public UITextInt currentRankText = null!;
    public UIObjectPool leaderboardRewardsPool = null!;
    public UIFillBarMulti progressBar = null!;
    public UIChest uiReward = null!;
    public UIButton finalClaimButton = null!;
    public GameObject[] inProgressPanels = [], completedPanels = [];

    /// <summary>
    /// True until a Load has got past the rules' display, and again after Unload. While it is true
    /// the rules are not shown instantly, and OnFocus does not reload them.
    /// </summary>
    bool isFirstTimeInitialize_ = true;

    protected override MetaSubManager? Service => LiveEventsSubManager.instance;

    public void OnLiveEventsManagerInitialized() => OnServiceInitialized();

    /// <summary>
    /// The claim button and a press on the reward both come here, so the button's state is checked
    /// too: pressing the reward must not send a second claim while one is under way.
    /// </summary>
    public void OnFinalClaimButtonClick()
    {
        if (LiveEventsSubManager.instance is not { } events || !events.IsInit() || !events.IsCanClaimChallengeMilestone()
            || finalClaimButton.buttonState == ButtonState.Disabled)
            return;
        finalClaimButton.buttonState = ButtonState.Disabled;
        // Predicted before the claim is sent, and handed to the loot's playback with the answer. A
        // milestone without a reward gives null.
        var chestView = events.GetCurrentChallengeMilestone()!.reward is { } reward ? LootGainManager.instance?.PredictChestOpening(reward) : null;
        events.ServerClaimChallengeMilestone((_, loot) =>
        {
            // The panel may be destroyed before the answer comes; then only the loot is played.
            // Otherwise ShowMilestone sets the button from the present state, so after a failed
            // claim it can be pressed again if the points still suffice.
            if (this != null)
                ShowMilestone(events);
            LootGainManager.instance?.PlayLootGain(loot, chestView);
        });
    }

    public override void OnFocus()
    {
        if (!isDirty_ && !isFirstTimeInitialize_ && !IsLoading())
            uiRules.Reload();
        base.OnFocus();
    }

    public override void Unload()
    {
        base.Unload();
        isFirstTimeInitialize_ = true;
        liveEventInfo.Unload();
        uiRules.Unload();
        leaderboardRewardsPool.ReleaseAll();
        uiReward.Unload();
    }

    internal static UIQuestLiveEvents Make(Component list)
    {
        var root = Build.Group(list, "Event").SetSize(Sizes.Column, 100).Stacked(Sizes.Gap, ChildAlignment.UpperCenter);
        root.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        var made = root.GameObject.AddComponent<UIQuestLiveEvents>();
        made.liveEventInfo = UILiveEventInfoName.On(Build.Header(root, "MainView/Quests/Event").GameObject.GetComponentInChildren<LocalizedLabel>(true)!);

        var way = Build.Row(root, Tone.Dark, Sizes.TallRow);
        made.uiReward = Build.LootCell(way).Left(Sizes.Gap);
        made.uiReward.Pressable().onClick.Add(made.OnFinalClaimButtonClick);
        Build.Title(way, "MainView/Quests/EventReward", Letters.Heading, 700).Left(280, 52);
        made.progressBar = Build.Meter(way, "Gold", 0, 1, 680, Sizes.TallBar).Left(276, -48);
        root.GameObject.AddComponent<UIEventPointsLootGainListener>().Catching(made.uiReward, Audio.Zarkona.SFX.LootCollect);
        made.finalClaimButton = Build.Button(way, Tone.Green, "Word/Claim", made.OnFinalClaimButtonClick, 400).FromRight(Sizes.RowPadding + 200);
        var done = Build.Hollow(root, Sizes.Column, Sizes.RowHeight);
        Build.Note(done, "MainView/Quests/EventDone", Letters.Body, maxWidth: Sizes.DialogWidth);
        (made.finalClaimPanel, made.inProgressPanels, made.completedPanels) = (made.finalClaimButton.GameObject, [way.GameObject], [done.GameObject]);
        // The reward row and this note stand in for each other: ShowMilestone turns one off as it
        // turns the other on.
        done.GameObject.SetActive(false);

        var rank = Build.Row(root, Tone.Dark, Sizes.Cell);
        made.currentRankText = Build.Number(rank, 0, Letters.Label, "MainView/Quests/EventRank").Left(Sizes.Margin);
        made.rankedPanel = made.currentRankText.GameObject;
        made.unrankedPanel = Build.Title(rank, "MainView/Quests/EventUnranked", Letters.Label, 880).Left(Sizes.Margin).GameObject;
        var prizes = Build.Group(rank, "Prizes").Fill(Sizes.Half, 0, Sizes.Gap, 0).Abreast(Sizes.Gap, ChildAlignment.MiddleRight);
        made.leaderboardRewardsPool = Build.Pool(prizes, () => Build.LootCell(prizes, Sizes.TightCell));
        made.uiRules = UILiveEventInfoRules.Make(Build.Patch(root, Tone.Light, Sizes.Column, 520), Sizes.Column - 2 * Sizes.PlatePadding);
        root.GameObject.SetActive(false);
        return made;
    }

    protected override IEnumerator Load()
    {
        var events = LiveEventsSubManager.instance!;
        ShowMilestone(events);
        // Rank 0 means unranked, and then the prizes are those of the tier's top rank; at rank 12
        // they are those of rank 12. Where Consolidate gives null, the row of prizes stays empty.
        uint rank = events.GetLeaderboardRank();
        rankedPanel.SetActive(rank > 0);
        unrankedPanel.SetActive(rank == 0);
        currentRankText.value = (int)rank;
        leaderboardRewardsPool.ReleaseAll();
        foreach (var prize in LootData.Chest.Consolidate(rank > 0 ? events.GetRewardsByRank(rank) : events.GetTierData()?.GetTopRankData()?.rewards) ?? [])
            leaderboardRewardsPool.Get<UIChest>()!.Initialize(prize);
        yield return uiRules.Display(isInstant: !isFirstTimeInitialize_);
        isFirstTimeInitialize_ = false;
    }

    void ShowMilestone(LiveEventsSubManager events)
    {
        var milestone = events.GetCurrentChallengeMilestone();
        Array.ForEach(inProgressPanels, panel => panel.SetActive(milestone != null));
        Array.ForEach(completedPanels, panel => panel.SetActive(milestone == null));
        // With no milestone left the reward row is hidden, so its contents may stay as they were.
        if (milestone == null)
            return;
        // Goes by the points of this milestone alone, whichever way the bar counts. With 30 of 50
        // points the reward is Ahead and the button hidden; at 50 it is Ready and can be pressed.
        bool isReached = events.questPts >= milestone.points;
        if (ABTestManager.Current.isLiveEventQuestProgressCumulative)
            progressBar.Show(events.GetCurrentQuestPointsCumulative(), events.GetCurrentMilestonePointsCumulative());
        else
            progressBar.Show(events.questPts, milestone.points);
        uiReward.ShowReward(milestone.reward, isReached ? Claim.Ready : Claim.Ahead);
        finalClaimPanel.SetActive(isReached);
        finalClaimButton.buttonState = isReached ? ButtonState.Normal : ButtonState.Disabled;
    }
}
