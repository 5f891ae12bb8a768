/*
 * Places one reward on the bar of quest points and passes a press on it to whoever filled it.
 * UIQuestSequence takes these from a pool, calls Initialize with the state it has worked out, then
 * sets onClaimRewardRequested. ShowStanding and MakeCaption also serve the sequence's final
 * reward, so that it reads like the others.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>A reward on the way along the bar of the quest points. On a small bar it is only a notch.</summary>
public sealed class UIQuestMilestone : Component, IUnloadable
{
    public delegate void ClaimRewardRequestedDelegate(int milestoneIndex);

    public RectTransform stop = null!;
    public UIChest? rewardInfo;
    public UIButton? claimButton;
    [NotCopied] public ClaimRewardRequestedDelegate? onClaimRewardRequested;

    LocalizedLabel? caption;
    /// <summary>
    /// Stays -1 while nothing is shown; a press then only logs an error.
    /// </summary>
    int milestoneIndex_ = -1;
    bool isClaimable;

    /// <param name="milestonePoints">With those of all milestones before it.</param>
    public void Initialize(int milestoneIndex, QuestRewardSequenceMilestoneData milestone, short milestonePoints, short sequencePoints, Claim state)
    {
        (milestoneIndex_, isClaimable) = (milestoneIndex, state == Claim.Ready);
        // The stop's place is its share of the bar's length: 30 points of 120 give 0.25. Max keeps
        // a total of 0 from dividing by zero, and its float keeps the result from being cut to a
        // whole number.
        stop.Pin(milestonePoints / Math.Max(1f, sequencePoints), 0.5f, 0, 0);
        rewardInfo?.ShowReward(milestone.reward, state);
        ShowStanding(caption, milestonePoints, state);
    }

    public void OnClaimButtonClick()
    {
        if (milestoneIndex_ < 0)
            Log.Error("[UIQuestMilestone].OnClaimButtonClick: Not initialized", this);
        else if (isClaimable)
            onClaimRewardRequested?.Invoke(milestoneIndex_);
    }

    public void Unload()
    {
        milestoneIndex_ = -1;
        rewardInfo?.Unload();
    }

    /// <summary>
    /// Waiting is a reward reached but not next in turn to be claimed. One already taken shows its
    /// points in the pale colour, just like one still ahead.
    /// </summary>
    internal static void ShowStanding(LocalizedLabel? caption, int points, Claim state)
    {
        caption?.Term = state switch
        {
            Claim.Ready => "MainView/Quests/Take",
            Claim.Waiting => "Common/WonAndWaiting",
            _ => new StringParamLoc("MainView/Quests/At", [points]),
        };
        caption?.Color = state is Claim.Ready or Claim.Waiting ? Look.Good : Look.Pale;
    }

    /// <summary>One line or two, from the same height down.</summary>
    internal static LocalizedLabel MakeCaption(Component parent, float width)
    {
        var caption = Build.Body(parent, "", width, Letters.Caption).Tinted(Look.Pale).Size(width, 96);
        (caption.Alignment, caption.MinFontSize) = (TextAlignment.UpperCenter, Letters.Caption * 0.8f);
        return caption;
    }

    internal static UIQuestMilestone Make(bool isSmall)
    {
        // Fills its parent, so that the stop's share counts along the whole bar.
        var made = GameObject.WithRect("Milestone").Rect.Fill().GameObject.AddComponent<UIQuestMilestone>();
        made.stop = Build.Group(made, "Stop");
        if (isSmall)
        {
            // The reward, caption and button stay null here, which is why Initialize and Unload
            // test for null.
            Build.Icon(made.stop, Look.Piece("Star"), 28).Place(0, -28);
            return made;
        }
        made.rewardInfo = Build.LootCell(made.stop, Sizes.TightCell);
        made.caption = MakeCaption(made.stop, 232).Place(0, -176);
        (made.claimButton = made.rewardInfo.Pressable()).onClick.Add(made.OnClaimButtonClick);
        return made;
    }
}
