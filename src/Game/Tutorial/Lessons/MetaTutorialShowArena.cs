/*
 * Takes the player from the lobby to the arena reward path and has them claim a reward there.
 * FindReward picks the step from the season's data, Travel scrolls the path to it, and Script
 * points at its claim button and then waits until the chain's state has left ArenaReward.
 * Lesson.Run gets no follow-up call, so only that change of state keeps the lesson from being
 * ready again.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Arena;
using static Orvane.Analytics.OrvAnalytics;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>Shows the road of rewards, from the next arena down to the step that the player has reached, and has them claim it.</summary>
public static class MetaTutorialShowArena
{
    const float HandDelay = 0.25f, TravelTime = 3;

    public static bool IsReady() => Progress.chainState == "ArenaReward";

    public static IEnumerator Execute() => Lesson.Run(nameof(MetaTutorialShowArena), Script());

    static IEnumerator Script()
    {
        ReportStep(AnalyticsEventTypes.T3_Arena_Start);
        yield return WaitForLobby();
        yield return Say("Tutorial/Arena/Start");
        ReportStep(AnalyticsEventTypes.T3_Arena_SpeechDone);
        yield return OpenPage(UIMainView.Page.Battle);
        yield return Press(static () => BattlePage?.arenaLevelButton.infoButton, HandDelay);
        yield return Until(static () => Front is UIArenaRewardPath path && path.IsLoaded());
        ReportStep(AnalyticsEventTypes.T3_Arena_Opened);

        var road = (UIArenaRewardPath)Front!;
        if (FindReward() is not var (tier, step))
        {
            yield return Lesson.GiveUp();
            // GiveUp never returns, so this is not reached; the compiler needs it because tier and
            // step have no value on this path.
            yield break;
        }
        yield return Travel(road, tier, step);
        yield return Press(() => (road.GetCell(tier, step) as UIArenaPathCellSubTierReward)?.claimButton, HandDelay);
        yield return Until(static () => Front is UIChestOpeningView || !IsReady());
        yield return WaitForReturnTo(road);
        // WaitForReturnTo has taken hold of the input again, but nothing is left to press, so it
        // is freed.
        HoldInput(false);
        yield return Until(static () => !IsReady());
        yield return Say("Tutorial/Arena/Claimed");
        ReportStep(AnalyticsEventTypes.T3_Arena_End);
    }

    static IEnumerator Travel(UIArenaRewardPath road, ArenaTier tier, ArenaTierSubNode step)
    {
        // The last arena has no next one, and the road then goes straight to the step.
        var next = CurrentPlayer.season?.GetArenaTier(tier.tier + 1);
        if (next != null)
        {
            road.ScrollTo(next, next.subNodes?.MaxBy(static node => node.subTier), scrollTime: 0);
            yield return Wait.Seconds(0.5);
        }
        bool isScrolled = false;
        road.ScrollTo(tier, step, 0.5f, 0.5f, Ease.InOutQuad, next != null ? TravelTime : -1, () => isScrolled = true);
        yield return Until(() => isScrolled, TravelTime + Lesson.Patience);
    }

    /// <summary>In the highest arena that has one, the first that can be claimed.</summary>
    static (ArenaTier, ArenaTierSubNode)? FindReward()
    {
        // If steps can be claimed in arenas 1 and 2, arena 2 is searched first and its earliest
        // claimable step is taken; without a season the result is null.
        foreach (var tier in Enumerable.Reverse(CurrentPlayer.season?.tiers ?? []))
            if (Array.Find(tier.subNodes ?? [], step => UIArenaPathCellSubTierReward.IsClaimable(tier.tier, step.subTier)) is { } reached)
                return (tier, reached);
        return null;
    }
}
