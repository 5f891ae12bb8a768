/*
 * Paints the store's pictures, all on canvases of one size. Gems and Gold choose a container by
 * rank: a loose heap, then a basket or a purse, then a chest filled by Brimful. Heap, Held,
 * Brimful and Shields place their figures through Piece, which handles the turn and the outline.
 * Deal and Pass instead build a plate in a tone and set one figure on it. Things are painted from
 * back to front, so the order of the calls decides what hides what.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>What lies on the store's shelves: heaps that grow with the price, shields by the day, deals and passes.</summary>
static class Shop
{
    /// <summary>
    /// The painters below write the middle of this width as a plain 160, so a new Width means
    /// moving their coordinates as well.
    /// </summary>
    const int Width = 320, Height = 288;

    public static Recipe[] Recipes => [new("ui/store/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        for (int amount = 1; amount <= 6; amount++)
        {
            // The loop variable of a for is shared by the lambdas that capture it, so each one
            // gets its own copy. The foreach over days needs none, as its variable is new in each
            // round.
            int rank = amount;
            bundle.Sprite($"Gems_{rank}", Width, Height, c => Gems(c, rank));
            if (rank <= 3)
                bundle.Sprite($"Gold_{rank}", Width, Height, c => Gold(c, rank));
        }
        foreach (int days in (int[])[1, 2, 7])
            bundle.Sprite($"Shield_{days}", Width, Height, c => Shields(c, days));
        bundle.Sprite("Deal_Daily", Width, Height, c => Deal(c, Tone.Green, "1f31e"));
        bundle.Sprite("Deal_Weekly", Width, Height, c => Deal(c, Tone.Blue, "1f4c5"));
        bundle.Sprite("Deal_Monthly", Width, Height, c => Deal(c, Tone.Purple, "1f319"));
        bundle.Sprite("Deal_Offer", Width, Height, c => Deal(c, Tone.Red, "1f381"));
        bundle.Sprite("Pass_Treasury", Width, Height, c => Pass(c, Tone.Blue, "1f48e"));
        bundle.Sprite("Pass_Battle", Width, Height, c => Pass(c, Tone.Red, "2694-fe0f"));
        bundle.Sprite("Pass_Royal", Width, Height, c => Pass(c, Tone.Purple, "1f451"));
    }

    static void Gems(SKCanvas canvas, int rank)
    {
        const string Gem = "1f48e";
        // Ranks 1 to 3 are heaps of 1, 3 and 6 gems, rank 4 is a basket, and ranks 5 and 6 are
        // chests.
        if (rank <= 3)
            Heap(canvas, Gem, rank, 236);
        else if (rank == 4)
            Held(canvas, Gem, () => Figure.Of("1f9fa").DrawOutlined(canvas, SKRect.Create(62, 108, 196, 156), Paint.Ink, 3), 118, 3);
        else
            Chest.Fit(canvas, rank == 5 ? "Magical" : "King", SKRect.Create(10, 4, 300, 276), () => Brimful(canvas, Gem));
    }

    static void Gold(SKCanvas canvas, int rank)
    {
        const string Coin = "1fa99";
        if (rank == 1)
            Heap(canvas, Coin, 2, 236);
        else if (rank == 2)
            Held(canvas, Coin, () => Purse(canvas, SKRect.Create(74, 62, 172, 198)), 0, 0);
        else
            Chest.Fit(canvas, "Golden", SKRect.Create(10, 4, 300, 276), () => Brimful(canvas, Coin));
        // Loose coins are drawn last so that they lie in front of the purse or chest. The heap of
        // rank 1 goes without them.
        if (rank > 1)
            foreach (var (x, y, turn) in ((float, float, float)[])[(74, 266, -14), (250, 268, 12), (212, 276, -6)])
                Piece(canvas, Coin, x, y, 62, turn);
    }

    /// <summary>What fills an open chest, in the chest's own measures.</summary>
    static void Brimful(SKCanvas canvas, string piece)
    {
        // The three pieces at the back come first, then the four with lower feet, which overlap
        // them.
        foreach (var (x, foot, turn) in ((float, float, float)[])[(132, 176, -16), (252, 176, 14), (192, 160, 4),
            (88, 222, -10), (296, 222, 12), (160, 226, 8), (228, 226, -8)])
            Piece(canvas, piece, x, foot, 104, turn);
    }

    /// <summary>A money bag that shows the coin of this country.</summary>
    internal static void Purse(SKCanvas canvas, SKRect box)
    {
        // The coin is measured from the place that the bag really takes up, as returned here, and
        // not from the box. A bag 172 wide and 198 high gets a coin of 86, with its foot about 24
        // above the bag's.
        var place = Figure.Of("1f4b0").DrawOutlined(canvas, box, Paint.Ink, 3);
        float side = place.Width * .5f;
        Figure.Of("1fa99")
            .DrawOutlined(canvas, SKRect.Create(place.MidX - side / 2, place.Bottom - place.Height * .12f - side, side, side), Paint.Rgb(0x8A4A0E), 2);
    }

    /// <summary>Pieces that look out above whatever holds them.</summary>
    static void Held(SKCanvas canvas, string piece, Action holder, float brim, int count)
    {
        using (var ground = Shapes.Oval(160, 264, 118, 14))
            canvas.Soft(ground, Paint.Ink.Fade(.6f), 8);
        // Pieces fan out from the middle, the outer ones lower and turned outwards. With a count
        // of 3 and a brim of 118 they stand at x 110, 160 and 210, with feet at 168, 158 and 168.
        // A count of 0 skips the loop and leaves the holder on its shadow.
        for (int i = 0; i < count; i++)
        {
            float spread = i - (count - 1) / 2f;
            Piece(canvas, piece, 160 + spread * 150 / count, brim + 40 + MathF.Abs(spread) * 10, 92, spread * 16);
        }
        // The holder comes after the pieces, so that it hides their lower parts.
        holder();
    }

    /// <summary>Rows that lie on the gaps of the row below.</summary>
    static void Heap(SKCanvas canvas, string piece, int rows, float foot)
    {
        // Pieces shrink as rows are added: 132, 118 and 104 for one, two and three rows.
        float side = 146 - rows * 14;
        using (var ground = Shapes.Oval(160, foot + 6, 50 + rows * 24, 15))
            canvas.Soft(ground, Paint.Ink.Fade(.6f), 8);
        // Row 1 is the bottom one and is drawn last, in front of those above. A heap of three rows
        // holds 1, 2 and 3 pieces from the top down. The turn is worked out from row and index and
        // stays within -13 to 12 degrees, so the heap looks uneven but comes out the same on each
        // run.
        for (int row = rows; row >= 1; row--)
            for (int i = 0; i <= rows - row; i++)
                Piece(canvas, piece, 160 + (i - (rows - row) / 2f) * side * .76f, foot + 12 - (row - 1) * side * .56f, side, (i * 37 + row * 23) % 26 - 13);
    }

    static void Piece(SKCanvas canvas, string figure, float x, float foot, float side, float turn)
    {
        canvas.Save();
        canvas.RotateDegrees(turn, x, foot - side / 2);
        Figure.Of(figure).DrawOutlined(canvas, SKRect.Create(x - side / 2, foot - side, side, side), Paint.Ink, 2.5f);
        canvas.Restore();
    }

    static void Shields(SKCanvas canvas, int days)
    {
        // Seven days are shown as three shields; one and two days show their own number.
        int count = days == 7 ? 3 : days;
        using (var ground = Shapes.Oval(160, 260, 90, 14))
            canvas.Soft(ground, Paint.Ink.Fade(.6f), 8);
        // Counting down puts i = 0 in front, farthest right and lowest. With three shields, each
        // is 170 large, at x 234, 160 and 86, with feet at 262, 250 and 238.
        for (int i = count - 1; i >= 0; i--)
            Piece(canvas, "1f6e1-fe0f", 160 + (i - (count - 1) / 2f) * -74, 262 - i * 12, 206 - count * 12, 0);
        if (days == 7)
            Gem.Sparkle(canvas, 248, 62, 30);
    }

    static void Deal(SKCanvas canvas, Tone tone, string figure)
    {
        using var burst = Shapes.Star(160, 144, 140, 116, 14, 0, 10);
        canvas.Soft(burst, Paint.Ink.Fade(.5f), 6, 0, 6);
        canvas.Fill(burst, tone.Edge);
        using var face = burst.Grown(-8);
        Plate.Face(canvas, face, tone);
        Figure.Of(figure).DrawOutlined(canvas, SKRect.Create(84, 62, 152, 152), SKColors.White, 5);
    }

    /// <summary>A ticket with notched ends and a stitched border.</summary>
    static void Pass(SKCanvas canvas, Tone tone, string figure)
    {
        // The turn comes first so that the whole ticket tilts, shadow and figure included. It is
        // still in force on return, so anything drawn afterwards on the same canvas would tilt
        // too.
        canvas.RotateDegrees(-8, 160, 144);
        using var card = Shapes.Box(18, 52, 284, 184, 26);
        // The circles are centred on the card's short edges, at x 18 and 302, so half of each
        // bites 22 deep into the card.
        using var notches = Shapes.Together(Shapes.Circle(18, 144, 22), Shapes.Circle(302, 144, 22));
        using var ticket = card.Op(notches, SKPathOp.Difference);
        canvas.Soft(ticket, Paint.Ink.Fade(.55f), 6, 0, 7);
        canvas.Fill(ticket, Tone.Gold.Edge);
        using var gold = ticket.Grown(-4);
        canvas.Fill(gold, Paint.Stops(new(18, 52), new(302, 236), (0, Paint.Rgb(0xFFF0A8)), (.4f, Paint.Rgb(0xF0A41C)),
            (.6f, Paint.Rgb(0xFFE88A)), (1, Paint.Rgb(0xD9860E))));
        // Each inner outline is taken from the notched ticket, not from the card, so rim, face and
        // stitching all follow the notches. Between -4 and -16 a gold band of 12 stays visible.
        using var face = ticket.Grown(-16);
        Plate.Face(canvas, face, tone);
        using var border = ticket.Grown(-26);
        canvas.Stitch(border, SKColors.White.Fade(.6f), 3);
        Figure.Of(figure).DrawOutlined(canvas, SKRect.Create(92, 80, 136, 128), SKColors.White, 4);
    }
}
