/*
 * Draws the bar of quest points with a widget for each milestone but the last, which gets a chest
 * of its own, and claims their rewards. Initialize forces a redraw from the quest manager's
 * points, while flying loot reaches RefreshData through SetDisplayValue with the value to show.
 * RefreshData works out each reward's state from the points it is given, so a reward can open as
 * the points land. Claims from the widgets and the chest end in OnMilestoneClaimRewardRequested.
 * Make and MakeSmall build the two versions on top of Around.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>The bar of the quest points with its rewards, the largest at its end. It moves on when flying points land.</summary>
public sealed class UIQuestSequence : UILootGainEventListener, IUnloadable
{
    internal const float PlateHeight = 552;

    /// <summary>
    /// When false, OnLootGained drops the event and the bar takes no flying points, as on the small
    /// bar.
    /// </summary>
    public bool isListenToLootGain = true;
    public CanvasGroup mainCanvasGroup = null!;
    public UIFillBarMulti questProgressBar = null!;
    public UIObjectPool milestonePool = null!;
    public UIChest finalChestInfo = null!;
    public UIButton finalClaimButton = null!;
    public GameObject? emptyMilestoneTitleText;

    LocalizedLabel? pointsText, finalText;
    /// <summary>
    /// Stays -1 while nothing is shown, which makes the next RefreshData set the bar at once
    /// without easing.
    /// </summary>
    int questPoints_ = -1;
    bool isFinalClaimable;

    static QuestManager? Quests => QuestSubManager.instance?.GetQuestManager();
    static bool IsReady => QuestSubManager.instance?.IsInit() == true;

    public void Initialize()
    {
        if (IsReady)
            RefreshData(Quests?.questPts ?? 0, force: true);
    }

    public void RefreshData(int questPoints, bool force)
    {
        if (!force && questPoints == questPoints_)
            return;
        bool isFirst = questPoints_ < 0;
        questPoints_ = questPoints;
        // Needs at least one milestone. The last is split off for the chest at the end, and the
        // others get widgets from the pool.
        if (Quests?.GetRewardSequence() is not { milestones: [.. var steps, var last] } sequence)
        {
            Log.Error("[UIQuestPanel].OnQuestSubManagerInitialized: No quest sequence found", this);
            return;
        }
        short total = sequence.GetTotalPoints(), reached = 0;
        questProgressBar.Show(questPoints, total, instant: isFirst);
        pointsText?.Term = new("MainView/Quests/Points", [questPoints]);
        milestonePool.ReleaseAll();
        foreach (var (i, step) in steps.Index())
        {
            // A milestone's points count from the one before: steps of 20 and 30 stand at 20 and
            // 50.
            reached += step.points;
            var widget = milestonePool.Get<UIQuestMilestone>()!;
            widget.Initialize(i, step, reached, total, StateOf(i, reached));
            widget.onClaimRewardRequested = OnMilestoneClaimRewardRequested;
        }
        // As the last milestone was split off, steps.Length is its index in the whole sequence.
        var final = StateOf(steps.Length, total);
        isFinalClaimable = final == Claim.Ready;
        finalChestInfo.ShowReward(last.reward, final);
        UIQuestMilestone.ShowStanding(finalText, total, final);
        emptyMilestoneTitleText?.SetActive(steps.Length == 0);

        // Rewards are claimed in turn. With steps at 20 and 50, 55 points and claimIndex 0, the
        // first is Ready and the second Waiting; once the first is claimed and claimIndex is 1,
        // the second is Ready. Taken is tested first, whatever the points.
        Claim StateOf(int index, int points) => Quests!.IsMilestoneRewardClaimed(index) ? Claim.Taken
            : questPoints < points ? Claim.Ahead
            : index == Quests.claimIndex ? Claim.Ready : Claim.Waiting;
    }

    public void OnFinalClaimButtonClick()
    {
        if (isFinalClaimable && Quests?.GetRewardSequence() is { } sequence)
            OnMilestoneClaimRewardRequested(sequence.milestones.Length - 1);
    }

    public void OnMilestoneClaimRewardRequested(int milestoneIndex)
    {
        if (!IsReady || Quests?.GetRewardSequence()?.milestones.ElementAtOrDefault(milestoneIndex)?.reward is not { } reward)
            return;
        // Stops further presses on the bar until the answer comes, whether it brings loot or an
        // error.
        mainCanvasGroup.BlocksRaycasts = false;
        var chestView = LootGainManager.instance?.PredictChestOpening(reward);
        QuestSubManager.instance!.ServerClaimMilestoneReward(milestoneIndex, (_, loot) =>
        {
            if (this != null)
                mainCanvasGroup.BlocksRaycasts = true;
            LootGainManager.instance?.PlayLootGain(loot, chestView);
        });
    }

    public override SpecType GetLootType() => SpecType.QUEST_POINTS;

    public override int GetValueFromPlayerData(PlayerData playerData) => playerData.quest?.questPts ?? 0;

    public override void SetDisplayValue(int value)
    {
        if (IsReady)
            RefreshData(value, force: false);
    }

    /// <summary>
    /// Passes the bar's own easing time, so that the hold and the bar's movement have the same
    /// length.
    /// </summary>
    public override IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback) =>
        ShowAndHold(viewEvent, questProgressBar.easeTime, doneCallback);

    public override void OnLootGained(LootGainEvent gain)
    {
        if (isListenToLootGain)
            base.OnLootGained(gain);
    }

    public void Unload()
    {
        questPoints_ = -1;
        milestonePool.ReleaseAll();
        finalChestInfo.Unload();
    }

    /// <summary>The plate at the head of the quests.</summary>
    internal static UIQuestSequence Make(Component list)
    {
        const float length = 1204, height = -8;
        var plate = Build.Patch(list, Tone.Dark, Sizes.Column, PlateHeight);
        var scroll = Build.Icon(plate, Look.Thing("QuestPoints"), 96).FromLeft(104, 170);
        // The bar starts at 60 and is 1204 long, so the chest's middle lies on its end at 1264.
        var made = Around(Build.Bar(plate, "Gold", length).Left(60, height), plate, Build.LootCell(plate, 232).FromLeft(60 + length, height), false);
        made.pointsText = Build.Title(plate, "", Letters.Heading, Sizes.Half).Left(164, 170);
        made.finalText = UIQuestMilestone.MakeCaption(plate, 232).FromLeft(60 + length, height - 176);
        made.emptyMilestoneTitleText = Build.Note(plate, "MainView/Quests/OneReward", Letters.Body, maxWidth: length - 160).Left(60, -140).GameObject;
        made.emptyMilestoneTitleText.SetActive(false);
        return made.Catching(scroll, SFX.LootCollect);
    }

    /// <summary>For the button on the Battle page, which takes all presses itself.</summary>
    internal static UIQuestSequence MakeSmall(Component room)
    {
        // No points text, final caption or empty note is made here, so RefreshData has to test
        // these for null.
        var made = Around(Build.Meter(room, "Gold", 0, 1, 368).Left(180, -34), room, Build.LootCell(room, 116).FromRight(88), true);
        (made.isListenToLootGain, made.priority, made.mainCanvasGroup.BlocksRaycasts) = (false, 1, false);
        return made;
    }

    static UIQuestSequence Around(UIFillBarMulti bar, Component holder, UIChest final, bool isSmall)
    {
        // Sits on the holder, so that switching off its raycasts covers the milestones and the
        // final chest together.
        var group = holder.GameObject.AddComponent<CanvasGroup>();
        var steps = Build.Group(bar, "Milestones").Fill();
        var made = holder.GameObject.AddComponent<UIQuestSequence>(sequence =>
            (sequence.mainCanvasGroup, sequence.questProgressBar, sequence.finalChestInfo) = (group, bar, final));
        made.milestonePool = Build.Pool(steps, () => UIQuestMilestone.Make(isSmall));
        (made.finalClaimButton = final.Pressable()).onClick.Add(made.OnFinalClaimButtonClick);
        // Last among its siblings, so that it is drawn over the bar and its milestones.
        final.Transform.SetAsLastSibling();
        return made;
    }
}
