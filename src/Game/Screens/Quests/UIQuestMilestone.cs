using Orvane.Engine;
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
    int milestoneIndex_ = -1;
    bool isClaimable;

    /// <param name="milestonePoints">With those of all milestones before it.</param>
    public void Initialize(int milestoneIndex, QuestRewardSequenceMilestoneData milestone, short milestonePoints, short sequencePoints, bool isCanClaim)
    {
        bool isClaimed = QuestSubManager.instance?.GetQuestManager()?.IsMilestoneRewardClaimed(milestoneIndex) == true;
        (milestoneIndex_, isClaimable) = (milestoneIndex, isCanClaim && !isClaimed);
        stop.Pin(milestonePoints / Math.Max(1f, sequencePoints), 0.5f, 0, 0);
        rewardInfo?.ShowReward(milestone.reward, isClaimed ? Claim.Taken : isClaimable ? Claim.Ready : Claim.Ahead);
        caption?.Term = Caption(milestonePoints, isClaimable);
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

    internal static StringParamLoc Caption(int points, bool isClaimable) =>
        isClaimable ? "MainView/Quests/Take" : new StringParamLoc("MainView/Quests/At", [points]);

    internal static UIQuestMilestone Make(bool isSmall)
    {
        var made = GameObject.WithRect("Milestone").Rect.Fill().GameObject.AddComponent<UIQuestMilestone>();
        made.stop = Build.Group(made, "Stop");
        if (isSmall)
        {
            Build.Icon(made.stop, Look.Piece("Star"), 28).Place(0, -28);
            return made;
        }
        made.rewardInfo = Build.LootCell(made.stop, Sizes.TightCell);
        made.caption = Build.Note(made.stop, "", maxWidth: 280).Place(0, -152);
        (made.claimButton = made.rewardInfo.Pressable()).onClick.Add(made.OnClaimButtonClick);
        return made;
    }
}
