/*
 * Shows on a bar how many shards of the hero the player owns against what its next level needs,
 * and swaps sprites and an anchored effect once they suffice. A new unit goes through GetCardCount
 * into OverrideProgress, which sets the bar first and then the look; a change of display elements
 * redoes the look alone. Callers that animate a count set the unit first and then call
 * OverrideProgress with their own numbers.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;

namespace Orvane.UI.MetaUI;

/// <summary>The player's cards of a hero against what its next level needs, with another look when they are enough.</summary>
public sealed class UIUnitInfoShardProgress : UIUnitInfo
{
    public UIFillBarMulti? progressBar;
    public GameObject? shardCountText, maxText;
    public UIAnchor? anchorIsFull;
    public OrvAssetSpriteRenderer? fillImage, bgImage;
    public OrvAssetSprite? isFullFillSprite, notFullFillSprite, isFullBgSprite, notFullBgSprite;

    public int ShardCount => (int)(progressBar?.GetValue(0) ?? 0);

    public (bool IsMaxed, int Owned, int Needed) GetCardCount()
    {
        if (Hero is not { } hero)
            return default;
        var owned = OwnedHero;
        if (owned?.IsMaxLevel() == true)
            return (true, 0, 0);
        // Without an owned hero the need comes from the hero itself, at a level capped at its
        // maximum.
        return (false, CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, hero.unitID) ?? 0,
            owned?.GetShardsNeededToLevelUp() ?? hero.GetShardsNeededToLevelUp(Math.Min(m_unitData!.GetLevel() + 1, hero.GetMaxLevel())));
    }

    /// <summary>For those who count the cards up or down themselves.</summary>
    public void OverrideProgress(int ownedCount, bool instant)
    {
        var (isMaxed, _, needed) = GetCardCount();
        shardCountText?.SetActive(!isMaxed);
        maxText?.SetActive(isMaxed);
        // A maxed hero is shown as 1 of 1, a full bar, because GetCardCount reports 0 and 0 for
        // it.
        progressBar?.UpdateMaxValue(0, isMaxed ? 1 : Math.Max(0, needed), true);
        progressBar?.UpdateValue(0, isMaxed ? 1 : ownedCount, instant);
        UpdateIsFullDisplay(ownedCount, needed);
    }

    public override void Unload()
    {
        base.Unload();
        anchorIsFull?.RemoveChild();
        fillImage?.Unload();
        bgImage?.Unload();
    }

    protected override void OnUnitChanged() => OverrideProgress(GetCardCount().Owned, instant: true);

    protected override void OnDisplayElementsChanged(int displayElements)
    {
        base.OnDisplayElementsChanged(displayElements);
        var (_, owned, needed) = GetCardCount();
        UpdateIsFullDisplay(owned, needed);
    }

    void UpdateIsFullDisplay(int owned, int needed)
    {
        // The first test keeps 0 of 0, from a maxed or missing hero, from counting as full. With
        // 10 needed, 10 owned is full and 9 is not.
        bool isFull = needed > 0 && owned >= needed;
        anchorIsFull?.AddOrRemoveChild(isFull && ItemDisplayElement.VFX.IsIn(m_displayElements));
        fillImage?.SetAndUpdateSprite(isFull ? isFullFillSprite : notFullFillSprite);
        bgImage?.SetAndUpdateSprite(isFull ? isFullBgSprite : notFullBgSprite);
    }
}
