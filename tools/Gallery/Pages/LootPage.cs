/*
 * Shows loot in its many forms under the live status bar: gains that fly to it, prices to pay,
 * cells of each kind and the four claim states. The sections draw on one list, Everything, and
 * pick from it by position. Gains and payments both go through SamplePlayer.Grant, so the player
 * must have joined before anything is pressed.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Gallery;

/// <summary>The status bar, and all that can be won and paid.</summary>
static class LootPage
{
    /// <summary>
    /// Builds a new array at each read and looks heroes up in the sample player, so read it after
    /// Join. Order matters: the first three serve as gains, 5 to 8 as claim states, and the list
    /// dialog splits after the second.
    /// </summary>
    static Item[] Everything =>
    [
        new(SpecType.GOLD, 1250), new(SpecType.GEMS, 40), new(SpecType.TEAM_XP, 15), new(SpecType.BATTLE_PASS_POINTS, 5), new(SpecType.QUEST_POINTS, 10),
        new(SpecType.ARENA_CHEST_GOLDEN, 1), new(SpecType.ARENA_CHEST_KING, 2),
            new(SpecType.INVENTORY_UNIT_SHARD, 12, SamplePlayer.Hero("Hero_Yutu").playerUnitId),
        new(SpecType.PLAYER_UNIT, 1, SamplePlayer.Hero("Hero_Pele").playerUnitId), new(SpecType.SKIN, 1, "VaellaSundayBest"),
        new(SpecType.UNIT_EPIC, 3), new(SpecType.CHEST_OPENER, 2), new(SpecType.SHIELD, 8), new(SpecType.PERK_NO_ADS, 30), new(SpecType.PERK_BANK, 12000),
    ];

    [Scene("gallery/loot"), Exhibit("Loot", "Win it, pay it, press it", "Gold", Tone.Green)]
    static void Show()
    {
        var canvas = Page.Quilt();
        SamplePlayer.Join();
        Scenes.Find<MetaManager>()!.playerStatusOverlay!.Display();
        var list = Build.Scroller(canvas, Sizes.StatusHeight);

        Build.Header(list, "Flights");
        var gains = Row(list, Sizes.Regular);
        Put(Build.Button(gains, Tone.Blue, "Back", Page.Leave, Sizes.Quarter), 0);
        Put(Build.Button(gains, Tone.Green, "Gold", () => SamplePlayer.Grant(null, new Item(SpecType.GOLD, 250)), Sizes.Quarter), 1);
        Put(Build.Button(gains, Tone.Green, "All three", () => SamplePlayer.Grant(null, Everything[..3]), Sizes.Quarter), 2);
        Put(Build.Button(gains, Tone.Blue, "A list", ShowList, Sizes.Quarter), 3);

        Build.Header(list, "Prices");
        var prices = Row(list, Sizes.HeaderHeight);
        // The same price is shown on the button, asked for in the popup and taken when accepted.
        // Two of them have a count of zero, which shows how a cost without an amount looks.
        foreach (var (i, price) in ((Item[])[new(SpecType.GEMS, 80), new(SpecType.GOLD, 25000), new(SpecType.GEMS, 0), new(SpecType.WATCH_AD, 0)]).Index())
            Put(Build.Cost(prices).SetResource(price), i).OnPress(() => PopupMessageManager.PopupMessage(title: "Open it now?",
                content: "The locksmith can be hurried.",
                acceptButtonText: "Open", isShowRejectButton: true, rejectButtonText: "Word/Cancel",
                acceptCostChest: price, acceptedCallback: () => Pay(price)));

        Build.Header(list, "Every kind");
        // Fifteen items make three rows of five; the spread of 5 below must match the chunk size.
        foreach (var five in Everything.Chunk(5))
        {
            var row = Row(list, 304);
            foreach (var (i, item) in five.Index())
                Build.LootCell(row, 232, isNamed: true).FromTop(116, Placing.Spread(i, 5, 288)).Arriving(i).Initialize(item);
        }

        Build.Header(list, "Ahead, locked, claimable, claimed");
        var states = Row(list, Sizes.ResultCell + Sizes.Gap);
        foreach (var (i, item) in Everything[5..9].Index())
        {
            var cell = Put(Build.LootCell(states, Sizes.ResultCell), i);
            cell.Initialize(item);
            // The index is cast to the claim state, so the four cells follow the order named in
            // the header.
            cell.GetComponent<RewardCell>()!.State = (Claim)i;
        }
    }

    /// <summary>
    /// Paying is a grant of the negative amount: a price of 80 gems grants -80.
    /// </summary>
    static void Pay(Item price) => SamplePlayer.Grant(null, new Item(price.specType, -price.dropCount));

    static void ShowList() =>
        Build.LootPanel(Page.OpenDialog("All this is yours", 1360).Room).SetLoots(Everything[2..], Everything[..2], 0.3f, Util.CommonUtil.IsSkipOnButtonDown);

    static RectTransform Row(Component list, float height) => Build.Group(list, "Row").SetSize(Sizes.Column, height);

    /// <summary>
    /// Spreads over four columns whatever the row holds, so indexes run from 0 to 3. Returning the
    /// piece's own type lets callers go on chaining.
    /// </summary>
    static T Put<T>(T piece, int index) where T : Component => piece.Place(Placing.Spread(index, 4, Sizes.Quarter + Sizes.Gap), 0);
}
