/*
 * Checks how won items are shown: coins that fly to a counter, lists that reveal their lines,
 * cells and chests for each kind of item, and the price in a dialog. The player's total changes at
 * once, while the counter on screen follows only as the flight lands. Tests therefore run a set
 * stretch of time and read the text in the middle or at the end. Several of them interrupt a
 * flight or a reveal, to show that the display still ends on the true total and that callbacks are
 * still made.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Game.Tests.Screens;

public sealed class LootTests : SamplePlayerTest
{
    readonly UIResourceStatusPanel purse;

    public LootTests()
    {
        // The bar must be displayed and have had time to appear before its counter can receive
        // flights.
        Meta.playerStatusOverlay!.Display();
        FrameLoop.Run(1);
        purse = (UIResourceStatusPanel)Meta.uiPlayerStatus!.GetPlayerStatusElementBySpecType(SpecType.GOLD)!;
    }

    string Gold => Part<UITextInt>(purse).text.Text;

    static LootGainManager Manager => LootGainManager.instance!;

    [Fact]
    public void A_counter_keeps_its_number_until_the_first_coin_has_landed()
    {
        // The sample player starts with 1,845 gold. When the first coin lands the text is still
        // the old one, and the counting up to 2,095 begins only then. The ten pieces must all be
        // back in their pool at the end.
        int landed = 0;
        purse.lootGainListener!.onLootFlyByTick.Add(() => landed++);
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, 250));
        Finger.WaitUntil(() => landed > 0);
        Assert.Equal("1,845", Gold);
        FrameLoop.Run(2);
        Assert.Equal(("2,095", 10, 0), (Gold, landed, Manager.lootGainSender!.cardPool.inUseCount));
    }

    [Fact]
    public void A_counter_that_was_hidden_during_a_flight_goes_on_counting()
    {
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, 250));
        FrameLoop.Run(0.2);
        // Hiding the bar stops the flight's counter midway. The second grant then has to count on
        // to 1,845 + 250 - 95 = 2,000, without being held up by the first.
        Meta.playerStatusOverlay!.Hide();
        Meta.playerStatusOverlay.Display();
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, -95));
        FrameLoop.Run(2);
        Assert.Equal("2,000", Gold);
    }

    [Fact]
    public void A_counter_ends_right_when_the_new_total_is_the_number_that_its_count_is_passing()
    {
        var number = Part<UITextInt>(purse);
        // The count heads for 1,844 but still shows 1,845 when the total returns to 1,845. If the
        // counter skipped a total equal to the number on show, the running count would go on and
        // end at 1,844.
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, -1));
        FrameLoop.Run(0.05);
        Assert.Equal(1845, number.value);
        Player.AddOrRemoveResourceByCount(SpecType.GOLD, 1);
        purse.lootGainListener!.SetDirty();
        FrameLoop.Run(2);
        Assert.Equal("1,845", Gold);
    }

    [Fact]
    public void A_counter_does_not_wait_for_a_flight_that_was_cut_short()
    {
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, 250));
        FrameLoop.Run(0.2);
        // Switching the sender off ends the flight before its coins land. The counter must reach
        // the total all the same, and the pieces must not stay in use.
        Manager.lootGainSender!.GameObject.SetActive(false);
        Manager.lootGainSender.GameObject.SetActive(true);
        FrameLoop.Run(2);
        Assert.Equal(("2,095", 0), (Gold, Manager.lootGainSender.cardPool.inUseCount));
    }

    [Fact]
    public void The_highest_level_has_a_full_bar()
    {
        var level = (UIPlayerLevel)Meta.uiPlayerStatus!.GetPlayerStatusElementBySpecType(SpecType.TEAM_XP)!;
        // Far more than the levels need, so the player ends at the highest one, where no next
        // level is left to measure the bar against.
        SamplePlayer.Grant(Page, new Item(SpecType.TEAM_XP, 10_000_000));
        FrameLoop.Run(3);
        Assert.Equal(1, level.levelFillBar!.GetAdjustedFillValue(0));
    }

    [Fact]
    public void Gold_out_of_a_chest_reaches_the_counter_and_a_failing_listener_stops_nothing()
    {
        bool isDone = false;
        // The listener throws for each report, yet the playback, the callback and the count have
        // to go on.
        Manager.onLootReportRecieved += static _ => throw new InvalidOperationException("A service fails.");
        // 1,845 - 45 = 1,800, and the 300 added next make 2,100. The reports only play what the
        // player already has: 200 out of the chest and 100 given directly.
        SamplePlayer.Grant(Page, new Item(SpecType.GOLD, -45));
        Player.AddOrRemoveResourceByCount(SpecType.GOLD, 300);
        Manager.PlayLootGain([new LootReport { originalChest = new(SpecType.ARENA_CHEST_WOOD, 1), lootsGranted = [new(SpecType.GOLD, 200)] },
            new LootReport { originalChest = new(SpecType.GOLD, 100) }], doneCallback: () => isDone = true);
        UIChestOpeningView.instance!.Close();
        FrameLoop.Run(4);
        Assert.Equal((true, "2,100"), (isDone, Gold));
        // The exception must have been recorded and not swallowed; the list is then cleared
        // because this error was expected.
        Assert.NotEmpty(Errors);
        Errors.Clear();
    }

    [Fact]
    public void A_gain_that_is_older_than_the_last_one_is_never_shown()
    {
        var totals = new List<int>();
        Part<UITextInt>(purse).onValueChanged.Add((_, total) => totals.Add(total));
        // Brings the player to 1,845 + 155 = 2,000 without a flight, so the first gain below
        // reports the true total.
        Player.AddOrRemoveResourceByCount(SpecType.GOLD, 155);
        foreach (var (total, year) in ((int, int)[])[(2000, 2021), (1900, 2020)])
        {
            // The second gain carries an earlier year and a lower total. It arrives late and must
            // be dropped, since otherwise the counter would run back to 1,900.
            Manager.onLootGain!(new(SpecType.GOLD, 1, total, new(year, 1, 1, 0, 0, 0, default), false, null));
            FrameLoop.Run(1);
        }
        Assert.Equal([2000], totals);
    }

    /// <summary>
    /// Up to ten pieces fly. An amount of 7 makes seven pieces of one, while 25 is shared among
    /// ten, so the shares must be uneven and still sum to 25. With 0 nothing flies, but both
    /// callbacks are still made, in order.
    /// </summary>
    [Theory]
    [InlineData(7, 7, UILootGainSender.SpawnType.SingleChunk)]
    [InlineData(25, 10, UILootGainSender.SpawnType.SingleChunk)]
    [InlineData(25, 10, UILootGainSender.SpawnType.EvenSequence)]
    [InlineData(0, 0, UILootGainSender.SpawnType.SingleChunk)]
    public void The_pieces_of_a_flight_add_up_to_its_amount(int amount, int pieces, UILootGainSender.SpawnType order)
    {
        var (shares, calls) = (new List<int>(), "");
        var sender = Build.LootSender(Page);
        sender.spawnType = order;
        sender.onLootReceiveTick.Add(shares.Add);
        sender.Send(new(Look.Thing("Trophy")), amount, Vector2.Zero, static () => new(300, 900),
            firstReceiveCallback: () => calls += "first ", doneCallback: () => calls += "done");
        FrameLoop.Run(3);
        Assert.Equal((amount, pieces, "first done"), (shares.Sum(), shares.Count, calls));
    }

    [Fact]
    public void Reveals_of_the_same_cards_count_on_from_each_other()
    {
        var hero = SamplePlayer.Hero("Hero_Yutu");
        Item[] cards = [new(SpecType.INVENTORY_UNIT_SHARD, 3, hero.playerUnitId), new(SpecType.INVENTORY_UNIT_SHARD, 4, hero.playerUnitId)];
        SamplePlayer.SetCards(hero, 20);
        // The player already owns the 20 cards, so the 3 + 4 from the report are first taken off.
        // The reveals then start from 13 and, after the first three, from 16.
        var fromNow = new LootGainManager.LootInitCountHandler(null, Player);
        fromNow.ReduceLootFromReport(new() { lootsGranted = cards });
        Assert.Equal([13, 16], fromNow.GrantLootFromChests(cards));
        // With an empty set of counts the hero has no entry yet, which gives -1 for the first
        // reveal. The second gives 3, so the missing entry was counted as zero.
        Assert.Equal([-1, 3], new LootGainManager.LootInitCountHandler(new(), Player).GrantLootFromChests(cards));
    }

    [Fact]
    public void A_long_list_is_merged_just_enough_and_a_skip_shows_the_rest()
    {
        bool isSkipped = false, isDone = false;
        var panel = Build.LootPanel(Page);
        // Twenty items are more than the panel lists, so they are merged down to sixteen lines.
        List<Item> won = [.. Enumerable.Range(0, 20).Select(static _ => new Item(SpecType.GOLD, 10))];
        panel.SetLoots(won, isSkip: () => isSkipped, doneCallback: () => isDone = true);
        FrameLoop.Run(0.4);
        List<UILootGain> lines = [.. panel.lootRewardsPool.GetActiveObjects<UILootGain>().OfType<UILootGain>()];
        Assert.Equal(2, lines.Count(static line => line.lootPanel!.ActiveSelf));
        isSkipped = true;
        // One single frame after the skip must be enough to show all the lines and finish.
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(isDone && !panel.isPlaying && lines.TrueForAll(static line => line.lootPanel!.ActiveSelf));
        // Five items are joined into one line of 50 and fifteen stay as they are, so the sum is
        // still 200.
        Assert.Equal([50, .. Enumerable.Repeat(10, 15)], lines.Select(static line => Part<UIChestInfoCount>(line).countText!.value));
        // The merging must not write the sum into the caller's own items.
        Assert.Equal(10, won[0].dropCount);
    }

    [Fact]
    public void A_list_that_is_filled_anew_is_left_alone_by_the_reveal_before()
    {
        string ended = "";
        var panel = Build.LootPanel(Page);
        Item[] won = [.. Enumerable.Range(0, 6).Select(static _ => new Item(SpecType.GOLD, 10))];
        panel.SetLoots(won, doneCallback: () => ended += "first ");
        FrameLoop.Run(0.6);
        // The second filling takes over while the first reveal is still running. Its delay of 2
        // seconds means that after 1.5 none of the lines may be visible; any that is was shown by
        // the earlier reveal.
        panel.SetLoots(won, lootShowDelay: 2, doneCallback: () => ended += "second");
        FrameLoop.Run(1.5);
        Assert.Equal((0, true), (panel.lootRewardsPool.GetActiveObjects<UILootGain>().Count(static line => line!.lootPanel!.ActiveSelf), panel.isPlaying));
        FrameLoop.Run(3);
        // The replaced reveal still makes its callback, once and before the second one, so a
        // caller waiting for it is not left hanging.
        Assert.Equal(("first second", false), (ended, panel.isPlaying));
    }

    [Fact]
    public void A_cell_never_shows_the_item_before_in_place_of_one_that_it_does_not_know()
    {
        var cell = Build.LootCell(Page);
        cell.Initialize(new(SpecType.ARENA_CHEST_KING, 1));
        // The cell holds a known chest first. An unknown name must empty it, because keeping the
        // earlier chest would show the player a wrong item.
        cell.Initialize(new(SpecType.ARENA_CHEST_WOOD, 1, "Unknown"));
        Assert.Null(Part<UIZarkonaChest>(cell).Chest);
    }

    [Theory]
    [InlineData(SpecType.ARENA_CHEST_WOOD)]
    [InlineData(SpecType.ARENA_CHEST_GIANT)]
    public void A_chest_keeps_its_width_and_its_foot_when_it_opens_and_can_stand_on_its_anchor(SpecType kind)
    {
        var place = Build.Anchor(Page, UIObjectPoolManager.ObjectType.ZarkonaChest, 300, 300);
        var chest = place.AddOrGetChild<UIZarkonaChest>()!;
        chest.SetChest(new(kind, 1));
        Settle();
        var picture = Part<Image>(chest);
        var closed = picture.Rect.WorldRect;
        // The open picture has other proportions than the closed one. Its width and lower edge
        // must stay, so only the height may change, and the picture may not be stretched.
        Part<ChestLid>(chest).IsOpen = true;
        var open = picture.Rect.WorldRect;
        Assert.Equal((300, 300, closed.Y), (MathF.Round(closed.Size.X), MathF.Round(open.Size.X), open.Y));
        Assert.Equal(picture.Sprite!.Size.Y / picture.Sprite!.Size.X, open.Size.Y / open.Size.X, 0.001);

        chest.SetIsUsePivot(true);
        // With the pivot in use the picture reaches a little below the anchor's position, and
        // switching it off must bring the foot back to where it was.
        Assert.InRange(place.Transform.Position.Y - picture.Rect.WorldRect.Y, 1, 30);
        chest.SetIsUsePivot(false);
        Assert.Equal(closed.Y, picture.Rect.WorldRect.Y, 0.01);
    }

    [Fact]
    public void One_cell_shows_one_kind_after_another()
    {
        var cell = Build.LootCell(Page, isGain: true, isNamed: true);
        (Item Item, Type? Widget, string Name, string? Count)[] cases =
        [
            (new(SpecType.GOLD, 1250), typeof(UIResource), "Gold", "+1,250"),
            (new(SpecType.INVENTORY_UNIT_SHARD, 12, SamplePlayer.Hero("Hero_Yutu").playerUnitId), typeof(UIUnitShard), "Yutu", "×12"),
            (new(SpecType.ARENA_CHEST_GOLDEN, 1), typeof(UIZarkonaChest), "Golden chest", null),
            (new(SpecType.ARENA_CHEST_RARE, 1), typeof(UIZarkonaChest), "Rare chest", null),
            (new(SpecType.PERK_BANK, 12000), typeof(UIPerk), "Money box", null),
            (new(SpecType.LOOTBOX, 1), null, "", null),
        ];
        // One cell goes through all the cases, so each has to clear the widget, name and count of
        // the one before. A single chest hides its number, and the last kind has neither widget
        // nor name.
        foreach (var (item, widget, name, count) in cases)
        {
            cell.Initialize(item);
            FrameLoop.Run(FrameLoop.Step);
            var number = cell.GetChestInfoUI<UIChestInfoCount>()!.countText!;
            Assert.Equal((widget, name, count), (cell.GetChestInfoUI<UIChestInfoIcon>()!.anchorLoot!.GetChild<IChestHandler>()?.GetType(),
                cell.GetChestInfoUI<UIChestInfoName>()!.nameText!.Text, number.GameObject.ActiveSelf ? number.text.Text : null));
        }
    }

    [Fact]
    public void A_dialog_shows_its_price_and_whether_it_can_be_paid()
    {
        // The two amounts lie on either side of what the sample player can pay: 129 is one gem too
        // many and 128 just fits. Zero is written as a word in a colour of its own.
        foreach (var (gems, words, color) in ((int, string, Color)[])[(129, "129", Look.Short), (128, "128", Color.White), (0, "Free", Look.Free)])
        {
            PopupMessageManager.PopupMessage(title: "", content: "Word/Ok", acceptButtonText: "Word/Ok", acceptCostChest: new(SpecType.GEMS, gems));
            Settle();
            var dialog = (UIDialogGeneric)Overlays.GetFrontOverlay()!;
            var price = Part<UITextInt>(dialog.uiCost!);
            Assert.Equal((true, words, color), (price.IsActiveAndEnabled, price.text.Text, price.color));
            dialog.Close();
            Settle();
            // The price is hidden on closing, so that a dialog opened later without a cost does
            // not show the old one.
            Assert.False(dialog.uiCost!.GameObject.ActiveSelf);
        }
    }
}
