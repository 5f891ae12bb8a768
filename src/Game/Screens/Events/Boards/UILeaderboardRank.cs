/*
 * Draws the head of a bracket with its rewards. Initialize picks one of two panels, a plain
 * heading above rows or a line that names the places, and lets RewardRow fill in the rewards.
 * RewardRow works on a pool that its caller keeps: Make creates it with cells that can pop in, and
 * Fill empties and refills it. Unload gives the cells back.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.UI.MetaUI;

/// <summary>Heads a bracket with what its places win. It names those places when no rows follow that would.</summary>
public sealed class UILeaderboardRank : UILoadable, IUnloadable
{
    public const float Height = Sizes.RowHeight;

    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Bracket");

    public GameObject rankPanel = null!, aboveRowsPanel = null!;
    public UITextInt topRankText = null!, botRankText = null!;
    public UIObjectPool rewardsPool = null!;

    public override void Load(Dictionary<string, object?>? args)
    {
        // Only an explicit false hides the places; a missing argument names them.
        if (args?.GetValueOrDefault("tier") is OrvLeaderboardRank tier)
            Initialize(tier, args.GetValueOrDefault("isDisplayRanks") is not false);
        else
            Log.Error("[UILeaderboardRank].Load(): Invalid arguments");
    }

    public void Initialize(OrvLeaderboardRank? tier, bool isDisplayRanks)
    {
        // null leaves panels and rewards as they were, so the caller has to hide the head.
        if (tier == null)
            return;
        rankPanel.SetActive(isDisplayRanks);
        aboveRowsPanel.SetActive(!isDisplayRanks);
        (topRankText.value, botRankText.value) = (tier.topRank, tier.botRank);
        // A bracket of one place, such as 1 to 1, shows just the first number; 4 to 10 shows both.
        botRankText.GameObject.SetActive(tier.botRank != tier.topRank);
        RewardRow.Fill(rewardsPool, tier.rewards);
    }

    public void Unload() => rewardsPool.ReleaseAll();

    [Template(UIMainPageLeaderboard.Bundle, "Bracket")]
    static GameObject Make(string name)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(Sizes.Column, Height);
        var head = root.GameObject.AddComponent<UILeaderboardRank>();
        head.aboveRowsPanel = Build.Header(root, "MainView/Leaderboard/Prizes", roomAtRight: 320).GameObject;
        var places = Build.Row(root, Tone.Dark);
        Build.Icon(places, Look.Thing("Trophy"), 96).FromLeft(88);
        var line = Build.Group(places, "Line").Fill(172, 0, 340, 0);
        line.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth) = (Sizes.DenseGap, ChildAlignment.MiddleLeft, true));
        Build.Title(line, "MainView/Leaderboard/Place", maxWidth: Sizes.Third);
        (head.topRankText, head.botRankText) = (Build.Number(line, 0, Letters.Heading), Build.Number(line, 0, Letters.Heading, "MainView/Leaderboard/PlaceTo"));
        head.rankPanel = places.GameObject;
        // The pool hangs on the root, not on a panel, so the rewards show with either one.
        head.rewardsPool = RewardRow.Make(root, 128, Sizes.Column - 2 * Sizes.Gap, ChildAlignment.MiddleRight);
        return root.GameObject;
    }
}

/// <summary>What a rank wins, side by side.</summary>
static class RewardRow
{
    /// <summary>
    /// The complement keeps each bit set but these two.
    /// </summary>
    const int WithoutPowerAndOwned = ~(int)(ItemDisplayElement.Power | ItemDisplayElement.OwnedCount);

    public static UIObjectPool Make(Component parent, float size, float width, ChildAlignment alignment = ChildAlignment.MiddleCenter)
    {
        var row = Build.Group(parent, "Rewards").SetSize(width, size).Abreast(size / 10, alignment);
        return Build.Pool(row, () => Build.LootCell(row, size).GameObject.AddComponent<PopMotion>(static motion => motion.From = 0.4f));
    }

    /// <param name="gapTime">With one, they arrive one after the other.</param>
    public static void Fill(UIObjectPool pool, IEnumerable<LootData.Chest>? rewards, float? gapTime = null)
    {
        // Emptying first also restarts inUseCount, which times the arrivals below.
        pool.ReleaseAll();
        foreach (var reward in LootData.Chest.Consolidate(rewards) ?? [])
        {
            var cell = pool.Get<UIChest>()!;
            // A cell from the pool may still have its old place among its siblings; moving it last
            // keeps the cells in the order of the rewards.
            cell.Transform.SetAsLastSibling();
            cell.Initialize(reward);
            cell.SetDisplayMode(WithoutPowerAndOwned);
            var motion = cell.GetComponent<PopMotion>()!;
            // Without gapTime the product is null and Arrive is not called. With 0.1, each cell
            // waits 0.1 longer than the one before.
            if ((motion.After = gapTime * pool.inUseCount) != null)
                motion.Arrive();
        }
    }
}
