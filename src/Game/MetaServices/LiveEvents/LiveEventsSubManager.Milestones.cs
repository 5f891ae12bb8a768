using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Quest;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>The rewards on the way through an event, which are claimed one after the other on the screen of the quests.</summary>
public sealed partial class LiveEventsSubManager
{
    /// <summary>Towards the milestone at <see cref="questIndex"/>; what is over goes to the next.</summary>
    public int questPts;
    public int questIndex;

    readonly LastSeen lastSeen = new("LiveEventsSubManagerMilestoneHash", "LiveEventsSubManagerLastSeenServerTime");

    QuestRewardSequenceMilestoneData?[] Milestones => liveEventSeasonsDataClient?.milestones ?? [];

    public QuestRewardSequenceMilestoneData? GetCurrentChallengeMilestone() => (uint)questIndex < Milestones.Length ? Milestones[questIndex] : null;

    public int GetCurrentMilestonePointsCumulative() => PointsOfFirst(questIndex + 1);

    public int GetCurrentQuestPointsCumulative() => liveEventSeasonsDataClient?.milestones == null ? 0 : PointsOfFirst(questIndex) + questPts;

    public bool IsCanClaimChallengeMilestone() =>
        QuestSubManager.instance?.IsShowChallengeQuest() != false && questPts >= GetCurrentChallengeMilestone()?.points;

    public void UpdateLiveEventQuestMilestone(int questPts, int questIndex) =>
        (this.questPts, this.questIndex, isFireOnInitialized) = (questPts, questIndex, true);

    public int GetMilestoneObjectiveHash()
    {
        int hash = (liveEventSeasonsDataClient?.GetSeasonId() ?? 0) + 77;
        foreach (var milestone in Milestones)
            if (milestone != null)
                hash = unchecked(17 * hash + (milestone.points & 0xFFFF) * 65537);
        return hash;
    }

    /// <summary>Whether the milestones are others than the player has seen, or that was long ago.</summary>
    public bool IsHaveNewMilestone() => GetCurrentChallengeMilestone() != null && lastSeen.IsNews(GetMilestoneObjectiveHash());

    public void OnOverlayOpenOrClose(UIOverlay overlay)
    {
        if (overlay is UIQuestView && liveEventSeasonsDataClient != null)
            lastSeen.Note(GetMilestoneObjectiveHash());
    }

    int PointsOfFirst(int count) => Milestones.Take(count).Sum(static milestone => milestone?.points ?? 0);

    void ListenToScreens()
    {
        StopListeningToScreens();
        UIOverlayController.instance?.onOpen.Add(OnOverlayOpenOrClose);
        UIOverlayController.instance?.onClose.Add(OnOverlayOpenOrClose);
    }

    void StopListeningToScreens()
    {
        UIOverlayController.instance?.onOpen.Remove(OnOverlayOpenOrClose);
        UIOverlayController.instance?.onClose.Remove(OnOverlayOpenOrClose);
    }
}
