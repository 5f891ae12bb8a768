/*
 * Shows one collectable reward of the road and sends the claim for it. The list hands a pooled row
 * its arena and step through Initialize; from then on RefreshButtonState derives the look of
 * button, note, plate and chest from the player's progress. A press on chest or button goes to
 * ClaimSubTier, which locks the row, asks the server and, on the answer, refreshes itself and
 * calls onRewardClaimed, so that the list can refresh the other rows in sight.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A reward on the road. Rewards are collected in the road's order, from the lowest upwards, across the arenas.</summary>
public sealed class UIArenaPathCellSubTierReward : UIArenaPathCell
{
    public delegate void RewardClaimedDelegate();

    const float Height = 232;

    public UIButton claimButton = null!;
    public UIChest reward = null!;

    /// <summary>After every answer, also after a refusal.</summary>
    [NotCopied] public RewardClaimedDelegate? onRewardClaimed;

    UIChestInfoName rewardName = null!;
    Image plate = null!;
    LocalizedLabel note = null!;
    /// <summary>
    /// Worked out by RefreshButtonState and cleared by a press; ClaimSubTier goes by this and not
    /// by the look of the button.
    /// </summary>
    bool isClaimable;

    [field: NotCopied]
    public ArenaTier? arenaTier_ { get; private set; }

    [field: NotCopied]
    public ArenaTierSubNode? arenaSubTier_ { get; private set; }

    static ArenaProgress? Progress => CurrentPlayer.data?.arenaProgress;

    /// <summary>Reached, not collected yet, and the next in line.</summary>
    public static bool IsClaimable(int tier, int subTier) =>
        Progress is { } progress && progress.IsRewardsUnlocked(tier, subTier) && !progress.IsRewardsClaimed(tier, subTier)
        && (subTier > 1
            ? progress.IsRewardsClaimed(tier, subTier - 1)
            : CurrentPlayer.season?.tiers?.LastOrDefault(arena => arena.tier < tier && arena.subNodes is { Length: > 0 }) is not { } below
                || progress.IsRewardsClaimed(below.tier, below.subNodes![^1].subTier));

    public void Initialize(ArenaTier arenaTier, ArenaTierSubNode arenaSubTier)
    {
        (arenaTier_, arenaSubTier_) = (arenaTier, arenaSubTier);
        rewardName.SetChest(arenaSubTier.GetReward());
        ShowStop(arenaSubTier.trophies);
        RefreshButtonState();
    }

    public override int GetMmrAtDivide() => arenaSubTier_?.trophies ?? 0;

    /// <summary>
    /// The row keeps its arena and step and only judges them anew, since a claim elsewhere on the
    /// road can make this one the next in line.
    /// </summary>
    public override void RefreshCellView() => RefreshButtonState();

    public override void Unload() => reward.Unload();

    public void RefreshButtonState()
    {
        // A row that has not been given a reward yet is left as it was built.
        if (arenaTier_ is not { } arena || arenaSubTier_ is not { } step)
            return;
        bool isUnlocked = Progress?.IsRewardsUnlocked(arena.tier, step.subTier) == true;
        bool isClaimed = Progress?.IsRewardsClaimed(arena.tier, step.subTier) == true;
        // A first step looks past arenas without steps: step 1 of tier 4 waits for the last step
        // of tier 3, or of tier 2 if tier 3 has none, and for nothing if no lower arena has any.
        isClaimable = IsClaimable(arena.tier, step.subTier);
        claimButton.GameObject.SetActive(isClaimable);
        claimButton.buttonState = isClaimable ? ButtonState.Normal : ButtonState.Disabled;
        note.GameObject.SetActive(!isClaimable);
        // Claimed is asked first, because a claimed step counts as unlocked too. With a step at
        // 1,200 and a player at 1,150 who has not unlocked it, the note counts 50 to go.
        note.Term = isClaimed ? "Word/Claimed"
            : isUnlocked ? "Common/WonAndWaiting"
            : new StringParamLoc("MainView/ArenaPath/ToGo", [$"{step.trophies - CurrentPlayer.trophies:n0}"]);
        note.Color = isUnlocked && !isClaimed ? Look.Good : Look.Pale;
        plate.Color = Color.White.WithAlpha(isClaimed ? 0.5f : 1);
        rewardName.nameText!.Color = isClaimed ? Look.Pale : Color.White;
        // The order matters: unlocked but not claimable means that a lower reward has still to be
        // collected.
        reward.ShowReward(step.GetReward(), isClaimed ? Claim.Taken : isClaimable ? Claim.Ready : isUnlocked ? Claim.Waiting : Claim.Ahead);
    }

    public void ClaimSubTier()
    {
        // The chest stays pressable when the button is hidden, so the check has to be here. The
        // flag is cleared before the request goes out, so a second press does not send another.
        if (!isClaimable || Progress is not { } progress)
            return;
        (isClaimable, claimButton.buttonState) = (false, ButtonState.Disabled);
        // By the time of the answer the row may show another reward.
        var start = reward.GameObject.Rect.WorldRect.Center;
        var chestView = arenaSubTier_!.GetReward() is { } item ? LootGainManager.instance?.PredictChestOpening(item) : null;
        progress.RequestClaimRewards(arenaTier_!.tier, arenaSubTier_.subTier, (before, loot) =>
        {
            // Played before the check below, so the player sees the loot even if the row is gone
            // by then.
            LootGainManager.instance?.PlayLootGain(loot, chestView, start, originalPlayerData: before);
            if (this == null)
                return;
            // After a refusal this finds the step claimable again and brings the button back.
            RefreshButtonState();
            onRewardClaimed?.Invoke();
        });
    }

    internal static UIArenaPathCellSubTierReward Make()
    {
        var (cell, column) = Row<UIArenaPathCellSubTierReward>(Height + Sizes.Gap);
        // Half of the row's whole height, gap included; LayRail reads this height off the template
        // to place the stop on the rail.
        cell.AddStop(column, (Height + Sizes.Gap) / 2);
        var plate = cell.plate = Build.Row(column, Tone.Dark, Height, PlateWidth).Right(0);
        cell.reward = Build.LootCell(plate, 184).Left(28);
        cell.reward.Pressable().onClick.Add(cell.ClaimSubTier);
        cell.rewardName = plate.GameObject.AddComponent<UIChestInfoName>();
        cell.rewardName.nameText = Build.Title(plate, "", Letters.Heading, 490).Left(248);
        cell.claimButton = Build.Button(plate, Tone.Green, "Word/Claim", cell.ClaimSubTier, 420).Right(Sizes.RowPadding);
        cell.note = Build.Note(plate, "", Letters.Body, maxWidth: 410).Right(Sizes.Margin);
        return cell;
    }
}
