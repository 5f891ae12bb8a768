/*
 * Builds clothes and hats as Touch values from vector path text, laid out around a centre line at
 * x 128, with the shoulders ending at y 256. Shoulders and BroadShoulders make the base garment
 * and take prints such as Hoops, Dots or Checks; collars, fronts and hats are separate pieces to
 * put on after it. Within a piece the parts are listed from back to front. Shapes handed to Both
 * describe the half left of x 128.
 */
using static Orvane.Content.Art.Clay;

namespace Orvane.Content.Art;

/// <summary>
/// Shoulders, collars and hats, cut to the size of the rendered busts. They are put on in the order of dressing; the head comes before the hat.
/// </summary>
static class Wardrobe
{
    /// <summary>
    /// Gold also colours flower centres, bib buttons and the cap's badge, and White the nightcap's
    /// trim, so a change here reaches those pieces whatever colour the caller passes.
    /// </summary>
    public const uint White = 0xF4F0FA, Black = 0x40364F, Gold = 0xFFC23D, Red = 0xEE3350, Steel = 0xB9C0D4, Leather = 0x8A5240, Straw = 0xF6CB7C;

    const string Slim = "M44 256C40 190 54 150 102 141H154C202 150 216 190 212 256Z";
    const string Wide = "M40 256C30 176 44 138 98 132H158C212 138 226 176 216 256Z";

    /// <summary>Shoulders and arms, in cloth or bare.</summary>
    public static Touch Shoulders(uint color, params Touch[] print) => Lump(Slim, color, [.. print, Crease(Both("M78 192Q73 216 74 250"))]);

    /// <summary>
    /// The arm creases come after the caller's print, so that they lie on top of it.
    /// </summary>
    public static Touch BroadShoulders(uint color, params Touch[] print) => Lump(Wide, color, [.. print, Crease(Both("M74 184Q68 214 72 250"))]);

    /// <summary>For a rendered bust that is wider than a plinth, and would have to shrink to stand in one.</summary>
    public static Touch TakenIn(Touch bust) => Cut("M38 256C34 200 38 170 44 150V0H212V150C218 170 222 200 218 256Z", bust);

    /// <summary>
    /// Six lines from y 152 to 252, each sagging by 8 in the middle. They run from x 20 to 236,
    /// wider than the shoulders, so they belong in the print of a Lump.
    /// </summary>
    public static Touch Hoops(uint color, float width = 9) => Stroke(Repeat(6, i => $"M20 {152 + i * 20}q108 16 216 0"), color, width);

    /// <summary>
    /// Lines stand 16 apart down to y 130 and then fan out to 24 apart at the hem. The middle one,
    /// i = 4, stays upright at x 128.
    /// </summary>
    public static Touch Stripes(uint color) => Stroke(Repeat(9, i => $"M{64 + i * 16} 0V130L{32 + i * 24} 256"), color, 8);

    public static Touch Dots(uint color) => Flat(Scattered((x, y) => Ball(x, y, 5)), color);

    /// <summary>
    /// 1.257 radians is a fifth of a turn. Adding x to the angle turns the flowers of neighbouring
    /// columns differently, and the gold centres come second to cover the inner petals.
    /// </summary>
    public static Touch Flowers(uint color) => All(
        Flat(Scattered((x, y) => Repeat(5, i => Ball(x + 5.5f * MathF.Sin(i * 1.257f + x), y + 5.5f * MathF.Cos(i * 1.257f + x), 3.8f))), color),
        Flat(Scattered((x, y) => Ball(x, y, 2.6f)), Gold));

    public static Touch Checks(uint color) => Stroke(Repeat(8, i => $"M{44 + i * 24} 120V256M20 {130 + i * 24}H236"), color, 7);

    /// <summary>What an open collar shows: skin, fur or a shirt.</summary>
    public static Touch Neck(uint color) => Lump("M108 130H148L152 143Q146 172 128 172Q110 172 104 143Z", color);

    public static Touch Lapels(uint color, uint shirt) =>
        All(Lump("M102 140H154L128 226Z", shirt), Lump(Both("M104 138L84 150L90 172L98 174L96 184L127 232Q116 180 104 138Z"), color));

    public static Touch Collar(uint color) => Lump(Both("M102 136Q90 146 96 166Q100 174 108 170L127 154Z"), color);

    public static Touch Cowl(uint color) =>
        Lump("M92 126Q128 146 164 126C192 134 190 160 164 172Q128 190 92 172C66 160 64 134 92 126Z", color, Crease("M88 152Q128 178 168 152"));

    public static Touch Scarf(uint color) =>
        All(Lump(Box(140, 156, 26, 62, 7), color), Lump("M88 132Q128 146 168 132Q182 146 170 162Q128 180 86 162Q74 146 88 132Z", color));

    public static Touch Kerchief(uint color) =>
        Lump("M90 136H166Q174 146 166 158L134 196Q128 202 122 196L90 158Q82 146 90 136Z", color, Crease("M100 160Q128 178 156 160", 2));

    public static Touch BowTie(uint color) => All(Lump(Both("M127 160L108 149Q102 160 108 173Z"), color), Lump(Ball(128, 161, 5.5f), color));

    /// <summary>
    /// The folds go from the outer pairs to the middle, so that the centre one overlaps its
    /// neighbours. At i = 3 a fold sits 45 to the side and about 15 higher.
    /// </summary>
    public static Touch Ruff(uint color) =>
        All([.. ((int[])[-3, 3, -2, 2, -1, 1, 0]).Select(i => Lump(Oval(128 + i * 15, 158 - i * i * 1.7f, 11, 17, i * -19), color))]);

    /// <summary>
    /// The string hangs as a parabola: the middle bead is at y 180, the end ones, i = -4 and 4, at
    /// y 148.
    /// </summary>
    public static Touch Beads(uint color, float size = 5) =>
        All([.. Enumerable.Range(-4, 9).Select(i => Lump(Ball(128 + i * 8.4f, 180 - i * i * 2, size), color))]);

    public static Touch Buttons(uint color, float x = 128) => All([.. Enumerable.Range(0, 3).Select(i => Lump(Ball(x, 184 + i * 19, 4.5f), color))]);

    public static Touch Singlet(uint color) => Lump("M88 143L102 138Q106 180 128 180Q150 180 154 138L168 143Q168 184 182 200V256H74V200Q88 184 88 143Z", color);

    public static Touch Bodice(uint color) => Lump("M76 256V200Q92 174 128 194Q164 174 180 200V256Z", color);

    public static Touch Bib(uint color) =>
        All(Lump(Both("M86 143L100 140L104 196H90Z"), color), Lump(Box(84, 186, 88, 80, 9), color), Lump(Both(Ball(97, 197, 4.5f)), Gold));

    public static Touch Sash(uint color) => Lump("M74 150L96 141L196 256H162Z", color);

    public static Touch Pauldrons(uint color) =>
        All(Lump(Both("M34 202Q28 170 56 160L82 184Q62 204 34 202Z"), color), Lump(Both("M33 180Q32 136 90 132Q104 156 86 174Q60 186 33 180Z"), color));

    public static Touch Epaulettes() => All(Stroke(Both("M56 166v16M64 162v17M72 159v17M80 156v17"), 0xE89B24, 5), Lump(Both(Oval(74, 156, 25, 8, -20)), Gold));

    public static Touch Boater(uint color, uint band) =>
        All(Lump(Oval(128, 54, 68, 12), color), Lump(Box(88, 18, 80, 38, 10), color, Flat(Box(80, 39, 96, 13), band)));

    public static Touch TopHat(uint color, uint band) =>
        All(Lump(Oval(128, 56, 60, 10), color), Lump(Box(92, 11, 72, 47, 8), color, Flat(Box(80, 42, 96, 11), band)));

    public static Touch Cap(uint color, uint peak) =>
        All(Lump("M80 60C76 8 180 8 176 60Z", color), Lump("M76 58Q128 42 180 58Q186 68 174 69Q128 60 82 69Q70 68 76 58Z", peak), Lump(Ball(128, 39, 7), Gold));

    public static Touch Nightcap(uint color) => All(
        Lump("M82 56C80 6 160 0 190 36Q202 54 200 78L176 56Z", color), Lump("M78 50Q128 36 178 50Q184 60 178 68Q128 54 78 68Q72 60 78 50Z", White),
        Lump(Ball(199, 82, 10), White));

    public static Touch Headband(uint color) => Lump("M84 56Q128 44 172 56V68Q128 56 84 68Z", color);

    static string Repeat(int count, Func<int, string> shape) => string.Concat(Enumerable.Range(0, count).Select(shape));

    /// <summary>
    /// Six columns by four rows. The divisions must stay in whole numbers: i / 6 is the row, and
    /// odd rows shift by 16, half a column. So i = 7 is column 1 of row 1, at x 94, y 181.
    /// </summary>
    static string Scattered(Func<float, float, string> shape) => Repeat(24, i => shape(46 + i % 6 * 32 + i / 6 % 2 * 16, 156 + i / 6 * 25));
}
