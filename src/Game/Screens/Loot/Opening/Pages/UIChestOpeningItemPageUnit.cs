/*
 * Shows the cards won of one hero and, for a hero new to the player, hands the stage to a nested
 * first-time page. OnInitialize fills the parts and creates that page; the animator, told the star
 * level and whether the page exists, later calls RevealFirstTimeUnit and ShowShardGain. Once the
 * nested page is displayed, it decides when the view may go on.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A hero's cards. The rarer the hero, the longer the card keeps its secret; one who is new comes in person.</summary>
public sealed class UIChestOpeningItemPageUnit : UIChestOpeningItemPage
{
    const int MostStarsHurried = 3;
    const ItemDisplayElement Shown = ItemDisplayElement.Border | ItemDisplayElement.Stars | ItemDisplayElement.OwnedCount | ItemDisplayElement.VFX;

    public UIUnitInfo unitInfo = null!;
    public UIUnitShardGain unitShardGain = null!;
    public UIAnchor anchorFirstUnitReveal = null!;
    public UITextInt gainText = null!;

    [NotCopied] UIChestOpeningItemPageFirstUnit? firstUnitRevealPage_;
    int unitStarLevel_;

    public void RevealFirstTimeUnit() => firstUnitRevealPage_?.Display();

    public void ShowShardGain() => unitShardGain.Play();

    public override bool IsCanGoToNextAnimation() =>
        firstUnitRevealPage_ is { IsDisplayed: true } first ? first.IsCanGoToNextAnimation() : base.IsCanGoToNextAnimation();

    /// <summary>
    /// Up to three stars the press hurries the card; above that it is ignored until the first-time
    /// page is displayed, and then both animators speed up.
    /// </summary>
    public override void SpeedUpAnimation(float pressedAnimSpeed)
    {
        if (firstUnitRevealPage_ is { IsDisplayed: true } first)
            first.SpeedUpAnimation(pressedAnimSpeed);
        else if (unitStarLevel_ > MostStarsHurried)
            return;
        base.SpeedUpAnimation(pressedAnimSpeed);
    }

    protected override void OnInitialize()
    {
        if (chest.GetLootTemplate() is not { } template)
            return;
        bool isWhole = chest.specType == SpecType.PLAYER_UNIT;
        unitStarLevel_ = template.GetStarLevel();
        // Cards are of the hero, whatever the player's own wears.
        unitInfo.SetUnit(template, unitStarLevel_);
        unitInfo.SetDisplayElements((int)Shown);
        // A whole hero brings no cards, so the bar gets 0 for both gain and start.
        unitShardGain.Initialize(template.unitID, isWhole ? 0 : chest.dropCount, isWhole ? 0 : lootStartCount);
        gainText.value = chest.dropCount;
        // The burst grows with the stars, from 1.1 for one to 2.3 for four.
        burst?.Transform.LocalScale = new(0.7f + 0.4f * unitStarLevel_);
        if (lootStartCount < 0 || isWhole)
        {
            firstUnitRevealPage_ = anchorFirstUnitReveal.AddOrGetChild<UIChestOpeningItemPageFirstUnit>();
            firstUnitRevealPage_?.Initialize(chest, lootStartCount);
        }
        // Has to follow the block above, as IsFirstUnit is read from the page made there.
        TellAnimator();
    }

    protected override void OnEnabled() => TellAnimator();

    protected override void OnUnload()
    {
        base.OnUnload();
        unitInfo.Unload();
        unitShardGain.Unload();
        anchorFirstUnitReveal.RemoveChild();
        firstUnitRevealPage_ = null;
    }

    void TellAnimator()
    {
        anim?.SetFloat("StarLevel", unitStarLevel_);
        anim?.SetBool("IsFirstUnit", firstUnitRevealPage_ != null);
    }
}
