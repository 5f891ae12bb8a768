/*
 * Lines up reward cells, price buttons, hero cards and empty states in their various conditions,
 * so that they can be compared. Show adds one shelf after another to a list; Shelf makes a headed
 * row, and Put sets a piece into one of its four slots with a caption. The hero cards take their
 * data from SamplePlayer, which is joined before they are built.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Every state side by side, to compare a screen with.</summary>
static class StatesPage
{
    [Scene("gallery/states"), Exhibit("States", "Ahead, locked, claimable, too dear, empty", "Gems", Tone.Green)]
    static void Show()
    {
        var list = Page.Sewn("States", Quilting.Heroes, Sizes.DenseGap);
        SamplePlayer.Join();

        var rewards = Shelf(list, "Rewards", 300);
        foreach (var (i, name) in ((string[])["Ahead", "Locked", "Claimable", "Claimed"]).Index())
        {
            // The index is cast straight to Claim, so the four names must stay in the order of
            // that enum's values 0 to 3.
            var cell = Build.RewardCell(rewards, Goods.Thing("Gems", 40), (Claim)i);
            // A press moves the cell on to the next state, and 3 wraps round to 0.
            Put(cell.OnPress(() => cell.State = (Claim)((int)(cell.State + 1) % 4)), i, name);
        }

        var prices = Shelf(list, "Prices", 200);
        Put(Build.PriceButton(prices, Goods.Thing("Gems", 80), null, 320), 0, "Affordable");
        Put(Build.PriceButton(prices, Goods.Thing("Gems", 600), () => UIUtil.AddFloatingText("This way to the gems"), 320, isTooDear: true), 1, "Too dear");
        Put(Build.IconButton(prices, Tone.Green, Goods.Money("Word/Free"), null, 320, Sizes.Small, Look.Free), 2, "Word/Free");
        // This state keeps the button open to presses although it is disabled, and disabledText
        // holds the reason to give.
        var locked = Build.IconButton(prices, Tone.Grey, new(Look.Piece("Lock"), "Level 8"), null, 320, Sizes.Small);
        (locked.buttonState, locked.disabledText) = (ButtonState.DisabledAndInteractable, "Opens at team level 8");
        Put(locked, 3, "Not yet");

        var heroes = Shelf(list, "Heroes", 560);
        Card(heroes, "Hero_JackFrost", 0, "Gathering", 0.35f);
        Card(heroes, "Hero_Fang", 1, "Can level up", 1.1f);
        CardsPage.Missing(Put(Build.CardAnchor(heroes, CardTemplates.Width), 2, "Not found"), SamplePlayer.Hero("Hero_Yutu"));
        Build.SignButton(Put(Build.Hollow(heroes, CardTemplates.Width, CardTemplates.Height).Sewn(Tone.Dark), 3, "Empty place"), Tone.Blue, "Plus");

        Build.Header(list, "Nothing there");
        Build.EmptyState(list, Look.Thing("Mail"), "No letters", "The postman has gone for soup.", 440);
        Build.EmptyState(list, Look.Piece("Lock"), "Opens at team level 8", "Level up heroes to get there.", 440);
    }

    /// <summary>
    /// Adds the heading and the room below it to the list as two entries, and returns the room for
    /// pieces to be put into.
    /// </summary>
    static RectTransform Shelf(Component list, string heading, float height)
    {
        Build.Header(list, heading);
        return Build.Group(list, heading).SetSize(Sizes.Column, height);
    }

    static void Card(Component shelf, string art, int index, string name, float shareOfCards)
    {
        var hero = SamplePlayer.Hero(art);
        // The share is cut to whole cards: if 50 are needed, 0.35 gives 17 and 1.1 gives 55, more
        // than enough. The count is set before the card receives the hero, so that the card shows
        // it.
        SamplePlayer.SetCards(hero, (int)(hero.GetShardsNeededToLevelUp() * shareOfCards));
        Put(Build.CardAnchor(shelf, CardTemplates.Width, hasBar: true), index, name).AddOrGetChild<UIUnit>()!.SetPlayerUnit(hero);
    }

    static T Put<T>(T piece, int index, string name) where T : Component
    {
        float x = Placing.Spread(index, 4, Sizes.Quarter + Sizes.Gap);
        // The caption goes to the piece's parent, so a piece must already have one when it comes
        // to Put.
        Build.Note(piece.Transform.Parent!, name, Letters.Body, Color.White, Sizes.Quarter).FromBottom(32, x);
        // Half the piece's height plus 8 leaves the same gap above pieces of any height; one 300
        // high gets 158. The size must therefore be final by now.
        return piece.FromTop(piece.GameObject.Rect.Size.Y / 2 + 8, x).Arriving(index);
    }
}
