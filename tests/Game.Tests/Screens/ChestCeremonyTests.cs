/*
 * Tests the chest ceremony from the loot report to the last page. A chest can be predicted, which
 * opens the view before the server has answered; PlayLootGain then hands over the reports, and
 * presses on the screen lead from page to page. Tests that need no report open the view through
 * the overlay manager with items and their starting counts. PressThrough plays a ceremony to its
 * end and tells what was shown, so most tests compare its list. The view and the managers are
 * single shared instances, so a ceremony has to be finished before the next one is measured.
 */
using Orvane.Engine;
using Orvane.Loot;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Loot;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Game.Tests.Screens;

public sealed class ChestCeremonyTests : SamplePlayerTest
{
    static readonly Item wood = new(SpecType.ARENA_CHEST_WOOD, 1);

    static LootGainManager Manager => LootGainManager.instance!;
    static UIChestOpeningView View => UIChestOpeningView.instance!;
    /// <summary>
    /// Null as long as no item page is up, which the tests use to wait for the first one.
    /// </summary>
    static UIChestOpeningItemPage? Shown => View.itemsContainer.GameObject.GetComponentInChildren<UIChestOpeningItemPage>();

    static LootReport Chest(SpecType kind, params Item[] loot) => new() { originalChest = new(kind, 1), lootsGranted = loot };

    /// <summary>
    /// Takes the first hero with that many stars, so equal calls give the same hero.
    /// </summary>
    static Item Cards(int stars, int count) => Item.ChestUnitShard(StarUnitData.GetAllStarUnitData()!.First(hero => hero.GetStarLevel() == stars), count);

    static void Press() => Finger.Tap(Stage.ScreenSize / 2);

    /// <summary>Tells the items in the order of their pages, each with the count that it began from.</summary>
    static List<(Item Item, int Before)> PressThrough()
    {
        // A page stays up for several presses, so an item is noted only once for each pair of item
        // and starting count. Two equal items with equal counts would therefore appear as one.
        var seen = new List<(Item, int)>();
        for (int presses = 0; View.IsShowing; presses++)
        {
            Assert.True(presses < 400, "The ceremony hangs.");
            if (Shown is { } page && !seen.Contains((page.chest, page.lootStartCount)))
                seen.Add((page.chest, page.lootStartCount));
            Press();
        }
        Settle();
        return seen;
    }

    [Fact]
    public void Chests_follow_each_other_in_one_view_and_what_flies_waits_for_its_end()
    {
        int flights = 0, closings = 0, done = 0, gold = Player.GetResourceCount(SpecType.GOLD);
        // A gain told while the view is still showing adds 100 instead of 1, so a total of 1
        // proves both the number and the moment.
        Manager.onLootGain += _ => flights += View.openState == UIOverlay.OpenState.Closed ? 1 : 100;
        var view = Manager.PredictChestOpening([Item.ChestGems(1), wood])!;
        view.onClose.Add(_ => closings++);
        // The report on the gems has no loot to open, so it is what flies at the end. The golden
        // chest stands before the wooden one here, yet the wooden one was predicted and opens
        // first.
        Manager.PlayLootGain([new() { originalChest = Item.ChestGems(5) }, Chest(SpecType.ARENA_CHEST_GOLDEN, Item.ChestGold(70)),
            Chest(SpecType.ARENA_CHEST_WOOD, Item.ChestGold(10))], view, doneCallback: () => done++);
        // The player's gold already contains both gains. The 10 therefore count up from gold - 80
        // and the 70 that follow from gold - 70.
        Assert.Equal([(Item.ChestGold(10), gold - 80), (Item.ChestGold(70), gold - 70)], PressThrough());
        Assert.Equal((1, 1, 1), (flights, closings, done));
    }

    [Fact]
    public void The_purse_of_a_chest_that_was_paid_for_ends_at_what_is_left()
    {
        // The old data holds 100,000 gems, far from the present count. The page must reckon back
        // from what the player has now, or the price of the chest would seem to be still in the
        // purse.
        var (gems, before) = (Item.ChestGems(3), new PlayerData { resources = { [SpecType.GEMS] = new() { count = 100_000 } } });
        Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_MAGICAL, gems)], originalPlayerData: before);
        Assert.Equal([(gems, Player.GetResourceCount(SpecType.GEMS) - 3)], PressThrough());
    }

    [Fact]
    public void Nothing_turns_upside_down_while_the_chest_bursts_open()
    {
        Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_WOOD, Item.ChestGold(10))]);
        Settle();
        Press();
        Finger.WaitUntil(() =>
        {
            // The condition doubles as the check and is repeated at each look until the item page
            // appears. The small margin lets a scale pass through zero without failing.
            Assert.DoesNotContain(View.chestPage.Transform.Children, static part => part.LocalScale.Y < -0.01f);
            return Shown != null;
        });
    }

    [Fact]
    public void The_wait_screen_comes_only_for_a_slow_answer_and_goes_with_it()
    {
        var view = Manager.PredictChestOpening(wood);
        FrameLoop.Run(3.0);
        // The wait screen is timed from this press: one second later it must still be away, after
        // two it must be there.
        Press();
        FrameLoop.Run(1.0);
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
        FrameLoop.Run(1.0);
        Assert.True(MetaManager.isShowPleaseWaitCanvas);
        Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_WOOD, Item.ChestGold(10))], view);
        // No frame has run since the answer, so the wait screen has to go within that call.
        Assert.False(MetaManager.isShowPleaseWaitCanvas);
        Assert.Single(PressThrough());
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void A_chest_that_gets_no_loot_goes_away(int answer)
    {
        bool isDone = false;
        var view = Manager.PredictChestOpening(wood)!;
        Settle();
        Press();
        FrameLoop.Run(2.0);
        // The three answers are nothing at all, a report on something else, and the right chest
        // with an empty list.
        LootReport[]?[] answers = [null, [new() { originalChest = Item.ChestGems(5) }], [Chest(SpecType.ARENA_CHEST_WOOD)]];
        Manager.PlayLootGain(answers[answer], view, doneCallback: () => isDone = true);
        Settle();
        // Even without loot the callback must run, or whoever waits for the ceremony would wait
        // on.
        Assert.Equal((true, false, false), (isDone, view.isOpen, MetaManager.isShowPleaseWaitCanvas));
        // Only the expected message is removed, so any other error stays in the list.
        Errors.RemoveAll(static error => error.Contains("Empty player data or chests"));
    }

    [Fact]
    public void Items_that_cannot_be_shown_neither_hang_nor_shift_the_others()
    {
        Item skin = new(SpecType.SKIN, 1, "NoSuchSkin"), gems = Item.ChestGems(3);
        // Three items meet two starting counts. The advert takes the 7 and gets no page, the skin
        // must still get its own 8, and the gems, which have no count, start from the player's
        // total less 3.
        UIOverlayManager.instance!.OpenLootGainView([Item.ChestWatchAd(), skin, gems], [7, 8]);
        Assert.Equal([(skin, 8), (gems, Player.GetResourceCount(SpecType.GEMS) - 3)], PressThrough());
        // Two errors are expected, no more; they are cleared because the test has accounted for
        // them.
        Assert.Equal(2, Errors.Count);
        Errors.Clear();
    }

    [Fact]
    public void Rarer_heroes_take_longer_and_the_rarest_keep_their_moment_however_one_presses()
    {
        double[] calm = [.. Enumerable.Range(1, 4).Select(stars => Reveal(stars, isPressed: false))];
        // Sorting and removing repeats leaves the list unchanged only if each level takes strictly
        // longer than the one before.
        Assert.Equal(calm.Order().Distinct(), calm);
        Assert.True(Reveal(3, isPressed: true) < calm[2] / 2);
        // Pressing cuts the reveal of three stars to less than half, but four stars must last as
        // long as without a press, within 0.05 seconds.
        Assert.Equal(calm[3], Reveal(4, isPressed: true), 0.05);

        static double Reveal(int stars, bool isPressed)
        {
            UIOverlayManager.instance!.OpenLootGainView([Cards(stars, 1)], [0]);
            Finger.WaitUntil(() => Shown != null);
            // The clock starts when the page is up, so the opening of the view is not measured.
            double start = Time.Now;
            if (isPressed)
                Press();
            Finger.WaitUntil(Shown!.IsCanGoToNextAnimation);
            double seconds = Time.Now - start;
            // The ceremony is played out so that the next measurement does not find this page
            // still showing.
            PressThrough();
            return seconds;
        }
    }

    /// <summary>
    /// A start of 3 with 25 more ends at 28. A start of -1 marks a hero not owned before; it counts
    /// as nothing, so 4 cards end at 4 and not at 3, and the page for a first find is displayed.
    /// </summary>
    [Theory, InlineData(3, 25, 28), InlineData(-1, 4, 4)]
    public void The_flying_cards_add_up_to_the_gain(int before, int gain, int after)
    {
        UIOverlayManager.instance!.OpenLootGainView([Cards(1, gain)], [before]);
        FrameLoop.Run(5.0);
        Assert.Equal(after, Part<UIUnitInfoShardProgress>(Shown!).ShardCount);
        Assert.Equal(before < 0, Part<UIChestOpeningItemPageFirstUnit>(Shown!) is { IsDisplayed: true });
    }

    [Fact]
    public void Cards_show_the_hero_without_the_costume_that_the_players_own_wears()
    {
        var vaella = SamplePlayer.Hero("Hero_Vaella");
        // The player's own hero wears a costume, while the card for the template must keep the
        // plain picture.
        vaella.skinId = "VaellaSundayBest";
        UIOverlayManager.instance!.OpenLootGainView([Item.ChestUnitShard(vaella.GetTemplateId(), 1)], [3]);
        FrameLoop.Run(5.0);
        Assert.Equal("Hero_Vaella_Card", Part<UIUnitImage>(Part<UIUnit>(Shown!)).GetRendererSprite()!.Name);
    }

    [Fact]
    public void A_hero_who_was_just_found_is_new_once_without_the_player_data_from_before()
    {
        var cards = Cards(1, 1);
        // The drop is made as large as all the cards the player owns, so reckoning back gives a
        // start of 0, which alone cannot tell a new hero from a known one.
        cards.dropCount = cards.GetPlayerOwnCount();
        var (id, hero) = Player.playerUnits!.First(owned => owned.Value.playerUnitId == cards.dropType);
        Player.playerUnits!.Remove(id);
        // Time passes while the hero is missing, so that his return can be noticed as a find.
        Settle();
        Player.playerUnits[id] = hero;
        // The same chest is played twice. The first time the hero is new; the second time he is
        // known and the count starts from 0.
        foreach (int before in (int[])[LootGainManager.LootInitCountHandler.NewHero, 0])
        {
            Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_WOOD, cards)]);
            Assert.Equal([(cards, before)], PressThrough());
        }
    }

    [Fact]
    public void A_ceremony_goes_on_after_another_screen_has_covered_it()
    {
        Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_WOOD, Cards(2, 3), Item.ChestGold(5))]);
        Settle();
        Press();
        // The cover has to come while an item page is up, in the middle of the ceremony.
        Finger.WaitUntil(() => Shown != null);
        var cover = Create(static () => Zarkona.Kit.Build.Page<UIOverlay>("Cover", "Word/Ok").Screen);
        cover.Open();
        FrameLoop.Run(2.0);
        cover.Close();
        FrameLoop.Run(2.0);
        // Both the page that was covered and the one still to come must be told.
        Assert.Equal(2, PressThrough().Count);
    }

    [Theory, InlineData(1, 1, SpecType.UNIT_COMMON, 5), InlineData(3, 2, SpecType.UNIT_EPIC, 6)]
    public void The_wheel_stops_on_what_was_drawn_and_holds_no_cards_that_nobody_can_use(int stars, int arena, SpecType expected, int spokes)
    {
        // The highest arena reached decides which kinds of card can be on the wheel: five spokes
        // for the first arena and six for the second.
        Player.arenaProgress = new() { lifetimeTopTier = arena };
        UIOverlayManager.instance!.OpenLootGainView([Cards(stars, 1)], [0], ZarkonaChestClient.GetById(nameof(ChestTypes.LuckyDraw)));
        FrameLoop.Run(5.0);
        List<UIChest?> wheel = [.. View.anchorLuckyDrawPage.GetChild<UIChestOpeningPageLuckyDraw>()!.itemPool.GetActiveObjects<UIChest>()];
        // The wheel stops with the prize at the top, so the spoke with the greatest height is the
        // one drawn.
        var onTop = wheel.MaxBy(static spoke => Part<UIResource>(spoke!).Transform.Position.Y);
        Assert.Equal((expected, spokes), (Part<UIResource>(onTop!).resourceType, wheel.Count));
        Assert.Single(PressThrough());
    }

    [Fact]
    public void Who_has_nobody_left_to_grow_gets_a_full_wheel_with_each_prize_equally_often()
    {
        foreach (var hero in StarUnitData.GetAllStarUnitData()!)
        {
            var grown = Player.playerUnits![hero.unitID] = new() { id = hero.unitID, playerUnitId = hero.unitID };
            // At the highest level a hero has no more use for cards, and once this holds for each
            // hero, cards drop out as prizes.
            grown.lvl = grown.GetMaxLevel();
        }
        UIOverlayManager.instance!.OpenLootGainView([Item.ChestGems(5)], [0], ZarkonaChestClient.GetById(nameof(ChestTypes.LuckyDraw)));
        FrameLoop.Run(5.0);
        List<UIChest?> wheel = [.. View.anchorLuckyDrawPage.GetChild<UIChestOpeningPageLuckyDraw>()!.itemPool.GetActiveObjects<UIChest>()];
        // Three kinds of prize are left, and each fills two spokes, which makes six.
        Assert.Equal([2, 2, 2], wheel.CountBy(static spoke => Part<UIResource>(spoke!).resourceType).Select(static prize => prize.Value));
        Assert.Equal(SpecType.GEMS, Part<UIResource>(wheel.MaxBy(static spoke => Part<UIResource>(spoke!).Transform.Position.Y)!).resourceType);
        PressThrough();
    }

    [Fact]
    public void Escape_says_no_to_the_lucky_draw()
    {
        // The prediction is an argument, so the view opens before the report is handed to it.
        Manager.PlayLootGain([Chest(SpecType.ARENA_CHEST_WOOD, Item.ChestGold(10))], Manager.PredictChestOpening(wood), isHaveLuckyDraw: true);
        Finger.WaitUntil(() =>
        {
            // Pressing stops as soon as the offer is up, so that no tap answers it before the key
            // does.
            if (!View.declineButton!.IsDisplayed())
                Press();
            return View.declineButton.IsDisplayed();
        });
        Finger.Type(Key.Escape);
        Settle();
        Assert.False(View.isOpen);
    }
}
