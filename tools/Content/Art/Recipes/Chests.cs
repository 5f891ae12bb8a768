/*
 * Draws each look in Chest.Looks closed and open, and adds the lucky draw's gift box in the same
 * two states.
 */
namespace Orvane.Content.Art.Book;

/// <summary>Every chest, closed, and open with light inside.</summary>
static class Chests
{
    public static Recipe[] Recipes => [new("ui/chests/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        const int Side = (int)Chest.Height, Open = Side + 64;
        foreach (var look in Chest.Looks)
        {
            bundle.Picture($"Chest_{look.Name}", (int)look.Width, Side, c => Chest.Closed(c, look), pivot: new(.5f, .06f));
            bundle.Picture($"Chest_{look.Name}_Open", (int)look.Width, Open, c => Chest.Open(c, look), pivot: new(.5f, .05f));
        }
        bundle.Picture("Chest_LuckyDraw", Side, Side, c => GiftBox.Draw(c, false), pivot: new(.5f, .06f));
        // The open picture is 64 taller, so the box moves down by 64 and the added room lies above
        // it.
        bundle.Picture("Chest_LuckyDraw_Open", Side, Open, c => { c.Translate(0, 64); GiftBox.Draw(c, true); }, pivot: new(.5f, .05f));
    }
}
