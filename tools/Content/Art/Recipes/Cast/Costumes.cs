/*
 * Lists the costumes as Hero records, each with an id, an element, the touches of its look and a
 * prop. The touches are closures, so building the array renders no figure; that happens when a
 * look is first drawn, and the record then keeps the picture. Heroes.Recipes makes one bundle
 * under skins/ from each entry and puts the id in lower case into its path, so ids have to differ
 * by more than their case.
 */
using static Orvane.Content.Art.Clay;
using static Orvane.Content.Art.Element;
using static Orvane.Content.Art.Wardrobe;

namespace Orvane.Content.Art;

/// <summary>Heroes in other clothes, by the ids of the table of skins. The face stays; outline, colour and prop all change.</summary>
sealed partial record Hero
{
    /// <summary>
    /// Touches are painted in order, so what lies in front comes later. VaellaSundayBest shows why
    /// one figure may appear twice: the first cut keeps the bust from y 44 to 152, the clothes and
    /// the ruff cover its lower part, and the second cut, x 94 to 162 and y 60 to 132, brings the
    /// face back on top. Moved fits clothes to a larger or tilted head: the boater's point (128,
    /// 54) lands on (132, 48), at .8 of its size and turned by 8 degrees.
    /// </summary>
    public static readonly Hero[] Costumes =
    [
        new("VaellaSundayBest", Leaf, Cut(Box(0, 44, 256, 108), Bust("1f9dd-1f3fe")), Shoulders(0xFFD04A, Dots(White)),
            Lump(Box(78, 112, 100, 44, 20), White), Ruff(White), Shading(Cut(Box(94, 60, 68, 72, 31), Bust("1f9dd-1f3fe"))),
            Lump(Oval(128, 54, 82, 14), Straw), Lump("M88 56C84 2 172 2 168 56Q128 62 88 56Z", Straw, Flat(Box(80, 41, 96, 13), 0xF2609A)),
            Thing("1f33c", 160, 42, 30)) { Prop = "1f490" },
        new("PaladinDayOff", Spark, Shoulders(0x1FB9C9, Flowers(White)), Neck(Peach), Collar(0x5ADAE2), Head("1f468-1f3fd"), Thing("1f576-fe0f", 128, 89, 82))
            { Prop = "26f1-fe0f" },
        new("ZionAllNighter", Moon, Shoulders(0x74B6F7, Stripes(White)), Buttons(Gold), Neck(Deep), Collar(White), Head("1f468-1f3ff"), Nightcap(0x4C8FE8))
            { Prop = "2615" },
        new("FrostGuardTwoScoops", Tide, BroadShoulders(White, Stripes(0xFF7FA8)), Bib(0x7FE0C4), Head("1f43b-200d-2744-fe0f", .59f, 152), BowTie(Red),
            Moved(Boater(Straw, 0xFF7FA8), 128, 54, 132, 48, .8f, 8)) { Prop = "1f366" },
        new("AntonioOpeningNight", Tide, Shoulders(Black), Lapels(0x5E5278, White), Head("1f468-1f3fc"), BowTie(White), TopHat(Black, 0x2C97F6))
            { Prop = "1f339" },
        new("PeleBackAtWork", Ember, Shoulders(0x3D4A78), Lapels(0x56669E, White), Neck(Brown), Head("1f469-1f3fe-200d-1f9b0"), Cap(Gold, 0xF2A91E))
            { Prop = "1f4cb" },
        new("MaximusNewManagement", Ember, BroadShoulders(Red), Lapels(Black, White), Epaulettes(), Head("1f981", .6f, 164),
            Moved(TopHat(Black, Gold), 128, 56, 132, 50, .82f, 7))
            { Prop = "1f3aa" },
        new("KongRightFloor", Leaf, BroadShoulders(White), Lapels(Black, 0xFFE9B8), Faces.Gorilla, Moved(BowTie(Red), 0, 0, 0, 8),
            Thing("1f576-fe0f", 128, 85, 80)) { Prop = "1f3b7" },
        new("TritonLowSeason", Tide, BroadShoulders(0xFFCB2E), Buttons(Black), Cowl(0xFFD95A), Head("1f9d4-1f3fe" + Man, .52f, 154),
            Lump("M86 50C86 6 170 6 170 50L196 80Q194 90 180 82Q128 56 76 82Q62 90 60 80Z", 0xFFCB2E, Crease("M86 52Q128 40 170 52", 2))) { Prop = "1f41f" },
        new("VanHelsingHouseCall", Moon, Shoulders(Leather), Lapels(0xB5774F, Black), Scarf(Red), Head("1f468-1f3fb"), Lump(Oval(128, 56, 84, 12), Black),
            TopHat(Black, Steel))
            { Prop = "1f3ee" },
    ];
}
