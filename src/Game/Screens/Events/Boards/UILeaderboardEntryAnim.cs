using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.UI.MetaUI;

/// <summary>A row that the player's passes. Its cell is in its new place from the start; what it shows slides there from the old one.</summary>
public sealed class UILeaderboardEntryAnim : ScrollerCellView
{
    public CanvasGroup canvasGroup = null!;
    public UIAnchor anchorEntry = null!;

    int endRank_;

    /// <summary>How far it is above its place.</summary>
    public float Offset { get; private set; }

    /// <summary>Without an entry it only keeps the place free.</summary>
    public void InitializeEntry(RecyclingScroller scroller, LeaderboardEntry? entry, int startRank, int endRank, OrvAssetSprite? pointSprite)
    {
        Begin(scroller, startRank, endRank, isShown: entry != null);
        anchorEntry.AddOrGetChild<UILeaderboardEntry>()?.Initialize(entry, startRank, pointSprite);
    }

    public void InitializeRank(RecyclingScroller scroller, OrvLeaderboardRank? bracket, bool isDisplayRank, int startRank, int endRank)
    {
        Begin(scroller, startRank, endRank, isShown: bracket != null);
        anchorEntry.AddOrGetChild<UILeaderboardRank>()?.Initialize(bracket, isDisplayRank);
    }

    /// <summary>Answers how far it did move.</summary>
    public float MoveToTargetPosition(float distance)
    {
        float step = Math.Clamp(distance, 0, Math.Abs(Offset));
        if (step == 0)
            return 0;
        anchorEntry.Place(0, Offset -= Math.Sign(Offset) * step);
        anchorEntry.GetChild<UILeaderboardEntry>()?.SetRank(endRank_);
        return step;
    }

    public override void Unload() => anchorEntry.RemoveChild();

    internal static UILeaderboardEntryAnim Template(OrvAssetPrefab content) => Templates.Build(() =>
    {
        var root = GameObject.WithRect("Cell").Rect.SetSize(Sizes.Column, Sizes.RowHeight).GameObject;
        var anchor = Build.Anchor(root.Rect);
        anchor.prefab = content;
        var group = root.AddComponent<CanvasGroup>();
        root.AddComponent<UILeaderboardEntryAnim>(cell => (cell.canvasGroup, cell.anchorEntry) = (group, anchor));
        return root;
    }).GetComponent<UILeaderboardEntryAnim>()!;

    // Whatever a row's own height, it makes room for one of a player.
    void Begin(RecyclingScroller scroller, int startRank, int endRank, bool isShown)
    {
        (endRank_, canvasGroup.Alpha) = (endRank, isShown ? 1 : 0);
        anchorEntry.Place(0, Offset = (endRank - startRank) * (Sizes.RowHeight + scroller.spacing));
    }
}
