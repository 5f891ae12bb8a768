/*
 * Checks hero cards and their parts: portrait, name, level, card bar, tooltip, skill text and
 * stars. Cards come from pools through an anchor, so much of the work here is to show that reuse,
 * hiding and showing leave no trace of an earlier hero. Portraits arrive over several frames,
 * which is why tests call Settle before reading them and skip it where the waiting itself is under
 * test. The shared helpers make a card for a hero and read the name of the portrait that can be
 * seen.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Screens;

public sealed class HeroCardTests : SamplePlayerTest
{
    readonly PlayerUnitData vaella, pele;

    public HeroCardTests() => (vaella, pele) = (SamplePlayer.Hero("Hero_Vaella"), SamplePlayer.Hero("Hero_Pele"));

    /// <summary>
    /// A portrait counts only while its canvas group has some opacity, so one that is loaded but
    /// hidden or not yet due reads as null.
    /// </summary>
    static string? Portrait(Component card) =>
        Part<UIUnitImage>(card) is var image && image.GetComponent<CanvasGroup>()!.Alpha > 0 ? image.GetRendererSprite()?.Name : null;

    UIUnit Card(PlayerUnitData hero, bool hasBar = false) => Build.CardAnchor(Page, hasBar: hasBar).AddOrGetChild<UIUnit>()!.SetPlayerUnit(hero);

    [Fact]
    public void A_card_that_comes_back_from_its_pool_has_nothing_of_its_last_use()
    {
        // The card is spoiled in three ways before it goes back: grey, with a hidden portrait and
        // in a mode that shows only the icon.
        var card = Card(pele);
        card.grayscale!.active = true;
        Part<UIUnitImage>(card).Hide();
        card.SetDisplayMode(UICollectible.DisplayMode_BorderlessIconOnly);
        card.GetComponent<UIAnchorChild>()!.Unparent();

        // Being the same instance proves that the checks below look at a reused card and not at a
        // new one.
        Assert.Same(card, Card(vaella));
        Settle();
        Assert.Equal(("Hero_Vaella_Card", "Vaella", 1), (Portrait(card), Part<UIUnitInfoName>(card).nameText!.Text, Part<UIStars>(card).anchorPool.inUseCount));
        Assert.False(card.grayscale.active);
        Assert.True(Part<UIUnitInfoLevel>(card).IsActiveAndEnabled);

        // The second return brings the same hero again. A card that skipped its work because the
        // hero had not changed would come back without its portrait.
        card.GetComponent<UIAnchorChild>()!.Unparent();
        Card(vaella);
        Settle();
        Assert.Equal("Hero_Vaella_Card", Portrait(card));
    }

    [Fact]
    public void A_costume_that_comes_back_from_its_pool_has_all_its_parts()
    {
        var place = Build.Anchor(Page, UIObjectPoolManager.ObjectType.UnitSkin);
        // Mode 0 switches all the optional parts off, so the rarity part can be active afterwards
        // only if the return through the pool resets the mode.
        place.AddOrGetChild<UIUnitSkin>()!.SetDisplayMode(0);
        place.RemoveChild();
        Assert.True(Part<UIUnitInfoRarity>(place.AddOrGetChild<UIUnitSkin>()!).IsActiveAndEnabled);
    }

    [Fact]
    public void A_figure_comes_from_the_default_template_and_stays_hidden_when_told_so()
    {
        var place = Build.Anchor(Page);
        var info = place.GameObject.AddComponent<UIUnitInfoImage>(image => image.anchorUnitImage = place);
        info.SetUnit(pele);
        Assert.Equal("Hero_Pele_1", Portrait(place));
        info.GetUnitImage()!.Hide();
        // Switching the page off and on runs the enable path again, which must not undo an
        // explicit Hide. Only the call to Show brings the figure back.
        Page.GameObject.SetActive(false);
        Page.GameObject.SetActive(true);
        Assert.Null(Portrait(place));
        info.GetUnitImage()!.Show();
        Assert.Equal("Hero_Pele_1", Portrait(place));
    }

    [Fact]
    public void Many_cards_get_their_portraits_in_turns_also_after_their_page_was_away()
    {
        var cards = Player.GetPlayerUnits().ConvertAll(hero => Card(hero));
        for (int visit = 0; visit < 2; visit++)
        {
            // Read before any frame has run, so at most eight portraits may be ready at this
            // point. The rest have to follow during Settle, on the first visit and again after the
            // page was switched off and on.
            Assert.InRange(cards.Count(card => Portrait(card) != null), 0, 8);
            Settle();
            Assert.All(cards, card => Assert.Equal(card.unitData!.assetName + "_Card", Portrait(card)));
            Page.GameObject.SetActive(false);
            Page.GameObject.SetActive(true);
        }
    }

    [Fact]
    public void A_delayed_portrait_still_comes_when_the_card_was_hidden_meanwhile()
    {
        var card = Card(pele);
        // At 0.2 of the 0.4 seconds nothing may be visible yet, not even the earlier hero. Hiding
        // the card at that moment interrupts the wait, and showing it must start the portrait
        // again, with the costume chosen.
        Part<UIUnitImage>(card).displayDelay = 0.4f;
        vaella.skinId = "VaellaSundayBest";
        card.SetPlayerUnit(vaella);
        FrameLoop.Run(0.2);
        Assert.Null(Portrait(card));
        card.GameObject.SetActive(false);
        card.GameObject.SetActive(true);
        Settle();
        Assert.Equal("Skin_VaellaSundayBest_Card", Portrait(card));
    }

    [Theory]
    [InlineData(-1, UICollectible.DisplayMode_All, "Bar_Blue", false)]
    [InlineData(0, UICollectible.DisplayMode_All, "Bar_Green", true)]
    [InlineData(0, UICollectible.DisplayMode_NoVFX, "Bar_Green", false)]
    public void The_bar_says_whether_the_cards_are_enough(int beyondNeed, int mask, string fill, bool hasBadge)
    {
        // The need is read from the hero, so the cases hold at whatever level the sample has: -1
        // is one card short and 0 is exactly enough. The badge also depends on the mask, the
        // colour of the bar does not.
        int count = vaella.GetShardsNeededToLevelUp() + beyondNeed;
        SamplePlayer.SetCards(vaella, count);
        var card = Card(vaella, hasBar: true);
        card.SetDisplayMode(mask);
        var bar = Part<UIUnitInfoShardProgress>(card);
        Assert.Equal((count, fill, hasBadge), (bar.ShardCount, bar.fillImage!.GetRendererSprite()!.Name, bar.anchorIsFull!.hasChild));

        // At the highest level there is nothing left to collect for, so the text for the maximum
        // replaces the count and the badge goes away.
        vaella.lvl = vaella.GetMaxLevel();
        card.SetPlayerUnit(vaella);
        Assert.Equal((true, false, false), (bar.maxText!.ActiveSelf, bar.shardCountText!.ActiveSelf, bar.anchorIsFull.hasChild));
    }

    [Fact]
    public void A_press_opens_the_tooltip_or_goes_to_what_holds_the_card()
    {
        int presses = 0;
        var card = Card(pele);
        card.Transform.Parent!.OnPress(() => presses++);
        // With the tooltip bit taken out of the mask the card does not use the press itself, and
        // it reaches the handler on the parent.
        card.SetDisplayMode(~(int)ItemDisplayElement.Tooltip);
        Settle();
        Finger.Tap(card);
        Assert.Equal((1, 0), (presses, Overlays.overlayCount));

        card.SetDisplayMode(UICollectible.DisplayMode_All);
        // Presses stays at 1, which shows that a card with a tooltip keeps the press from its
        // parent. The second round opens the tooltip again, and the pool must still have made just
        // one.
        for (int i = 0; i < 2; i++)
        {
            Finger.Tap(card);
            Settle();
            Assert.Equal((1, "Pele"), (presses, Part<UIUnitInfoName>(Overlays.GetFrontOverlay()!).nameText!.Text));
            Finger.Tap(new System.Numerics.Vector2(600, -1200));
            Settle();
            Assert.Equal(0, Overlays.overlayCount);
        }
        Assert.Equal(1, UIObjectPoolManager.instance.GetPool(UIObjectPoolManager.ObjectType.UnitTooltip)!.poolCount);
    }

    [Fact]
    public void The_next_level_of_an_owned_hero_shows_what_its_skill_gains()
    {
        var hero = vaella.GetStarUnitData()!;
        // Finds a level whose next level raises the first ability. At any other level the gain
        // would be nil and the comparison below could not tell the two texts apart.
        vaella.lvl = Enumerable.Range(1, 18).First(level => hero.GetAbilityLevel(level + 1, 0) > hero.GetAbilityLevel(level, 0));
        var skill = Page.GameObject.AddComponent<UIUnitInfoSkills>(info => info.descripText = Build.Body(Page, "", 800));
        skill.SetUnit(vaella);
        var tooltip = vaella.GetAbility()!.CreateDynamicTooltip();
        int now = vaella.GetAbilityLevel(0);
        // Passing the present level twice gives the text without a gain, so the text on show must
        // differ from it.
        Assert.NotEqual(tooltip.ToDynamicString(new(vaella, now, now)), skill.descripText!.Text);
    }

    [Theory]
    [InlineData(3, 5, true, false, "***..")]
    [InlineData(3, 5, true, true, "..***")]
    [InlineData(7, 5, true, false, "*****")]
    [InlineData(7, 5, false, false, "*******")]
    public void A_row_of_stars_is_filled_from_either_end(int stars, int most, bool isClamped, bool isReversed, string row)
    {
        var line = Build.StarRow<UIStarsSingleTier>(Page, 48);
        (line.reverse, line.showEmptyImage) = (isReversed, true);
        // Leaves a row of six from an earlier use, which the next call has to shorten or lengthen.
        // Seven of five is cut to five when clamped and otherwise makes a row of seven.
        line.SetStarLevel(1, 6, true);
        line.SetStarLevel(stars, most, isClamped);
        var shown = new List<Image>();
        line.GameObject.GetComponentsInChildren(shown);
        Assert.Equal(row, string.Concat(shown.Select(star => star.Sprite!.Name == "Star" ? '*' : '.')));
    }
}
