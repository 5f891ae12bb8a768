/*
 * Draws the lobby's trophy road for the current arena. UpdateWidgets reads its data from
 * CurrentPlayer, scales both bars with one local function, and fills the reward cell from an
 * unclaimed reward or, failing that, from the next step. CountUnclaimedRewards is static and needs
 * no panel. Make builds the widgets but fills in no data, so a call of UpdateWidgets has to
 * follow.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// How far the player's trophies, and the season's best, have come towards the next arena. Beside the bar lies the reward
/// that waits on the road, or else the next one to reach.
/// </summary>
public sealed class UIMainViewProgressPanel : Component
{
    public UIFillBarMulti currMmrBar = null!, maxMmrBar = null!;

    /// <summary>A notch in the bar, where the next reward lies.</summary>
    public Image nextRewardSlider = null!;
    public UIChest rewardInfo = null!;
    public UIButton claimRewardButton = null!;
    public UIAnchor unclaimedRewardPanel = null!;

    /// <summary>
    /// The tier the bars were last drawn for. It is null before the first update, so the first
    /// draw, like a change of tier, sets the bars at once and does not run them from one arena's
    /// scale to another's.
    /// </summary>
    int? shownTier;

    public void UpdateWidgets()
    {
        if (CurrentPlayer.season is not { } season || CurrentPlayer.arenaTier is not { } arena || CurrentPlayer.data?.arenaProgress is not { } progress)
            return;
        // Null when the season has no tier after this one. An arena at 1000 with the next at 1400
        // gives 400.
        int? span = season.GetArenaTier(arena.tier + 1)?.trophies - arena.trophies;
        currMmrBar.Show(WayTo(CurrentPlayer.trophies), instant: shownTier != arena.tier);
        maxMmrBar.Show(WayTo(progress.seasonTopMmr), instant: shownTier != arena.tier);
        shownTier = arena.tier;

        int waiting = CountUnclaimedRewards(season, arena.tier, out var reward);
        // This takes the first match in list order, so subNodes must rise in trophies for it to be
        // the nearest.
        var next = waiting > 0 ? null : arena.subNodes?.FirstOrDefault(step => step.trophies > progress.seasonTopMmr);
        nextRewardSlider.Enabled = next != null && WayTo(next.trophies) < 1;
        nextRewardSlider.Pin(WayTo(next?.trophies ?? 0), 0, 0, 4);
        reward ??= next?.GetReward();
        rewardInfo.GameObject.SetActive(reward != null);
        rewardInfo.Initialize(reward);
        rewardInfo.SetDisplayMode(~(int)ItemDisplayElement.Tooltip);
        rewardInfo.GetComponent<RewardCell>()!.State = waiting > 0 ? Claim.Ready : Claim.Ahead;
        UIAttention.ShowOn(unclaimedRewardPanel, waiting);
        unclaimedRewardPanel.GetChild<UIAttention>()?.SetTone(Tone.Green);

        // With the arena at 1000 and a span of 400, 1100 trophies give 0.25, 900 give 0 and 1500
        // give 1. The case for zero or less also keeps the division from a zero span.
        float WayTo(int trophies) => span switch { null => 1, <= 0 => 0, _ => Math.Clamp((trophies - arena.trophies) / (float)span, 0, 1) };
    }

    /// <param name="lastReward">The highest of them.</param>
    public static int CountUnclaimedRewards(ArenaData arenaData, int maxTier, out LootData.Chest? lastReward)
    {
        // Without progress no step passes the test, so the count is 0 and lastReward is null.
        var progress = CurrentPlayer.data?.arenaProgress;
        var waiting = (arenaData.tiers ?? []).Where(arena => arena.tier <= maxTier).SelectMany(arena => (arena.subNodes ?? []).Where(step =>
            progress != null && progress.IsRewardsUnlocked(arena.tier, step.subTier) && !progress.IsRewardsClaimed(arena.tier, step.subTier))).ToList();
        lastReward = waiting.LastOrDefault()?.GetReward();
        return waiting.Count;
    }

    public void OnClaimRewardClicked() => UIOverlayManager.instance?.OpenArenaPath();

    internal static UIMainViewProgressPanel Make(RectTransform place)
    {
        var panel = place.GameObject.AddComponent<UIMainViewProgressPanel>();
        panel.maxMmrBar = Build.Bar(place, "Blue", 480, 72).Place(-36, 0);
        panel.currMmrBar = Build.Bar(place, "Gold", 480, 72).Place(-36, 0);
        panel.currMmrBar.GetComponent<Image>()!.Enabled = false;
        panel.nextRewardSlider = Build.Icon(panel.currMmrBar, Look.Piece("Star"), 32);
        Build.Icon(place, Look.Thing("Trophy"), 116).Place(-296, 4);
        panel.rewardInfo = Build.LootCell(place, 128).Place(288, 4);
        panel.claimRewardButton = panel.rewardInfo.Pressable();
        panel.claimRewardButton.onClick.Add(panel.OnClaimRewardClicked);
        panel.unclaimedRewardPanel = Build.AttentionAnchor(panel.rewardInfo).Place(56, 28);
        return panel;
    }
}
