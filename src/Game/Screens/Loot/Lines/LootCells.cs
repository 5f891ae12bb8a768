using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>For the cells of <see cref="Build.LootCell"/> that stand on a track of rewards.</summary>
static class LootCells
{
    /// <summary>A press on a reward that can be had takes it, and does not explain it.</summary>
    public static void ShowReward(this UIChest cell, LootData.Chest? item, Claim state)
    {
        cell.Initialize(item);
        cell.SetDisplayMode(state == Claim.Ready ? ~(int)ItemDisplayElement.Tooltip : UICollectible.DisplayMode_All);
        // A mask without the tooltip switches the cell's button off, which is the one that claims too.
        cell.Pressable().AnswerUnder(UICollectible.DisplayMode_All);
        cell.GetComponent<RewardCell>()!.State = state;
    }
}
