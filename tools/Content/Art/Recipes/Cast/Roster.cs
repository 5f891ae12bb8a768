/*
 * Holds the heroes as shared Hero records, grouped by element. An entry's touches work on one
 * stage of 256 and run when its picture is first needed; the record then keeps that picture for
 * the plinth, the figure, the card and the icon. Heroes.Recipes walks the array and builds one
 * bundle for each entry, with the id in its path and picture names, so renaming an id renames the
 * output. The element gives the colour of the bust's outline, of the plinth and of the card's
 * ground, while the look alone decides the clothes.
 */
using static Orvane.Content.Art.Clay;
using static Orvane.Content.Art.Element;
using static Orvane.Content.Art.Wardrobe;

namespace Orvane.Content.Art;

/// <summary>The cast. Everybody is a bust: rendered as one, or a head that has been given shoulders and clothes.</summary>
sealed partial record Hero
{
    /// <summary>
    /// Endings for the code of a figure, to be added after a skin tone if there is one. They bring
    /// their own hyphen: "1f9d4-1f3fe" + Man becomes "1f9d4-1f3fe-200d-2642-fe0f". As constants
    /// they are ready for Costumes too, whichever static array is initialised first.
    /// </summary>
    const string Woman = "-200d-2640-fe0f", Man = "-200d-2642-fe0f";

    /// <summary>The skin of the rendered heads, for necks and bare shoulders.</summary>
    const uint Peach = 0xE9B596, Tan = 0xB98868, Brown = 0x8A5C48, Deep = 0x4E3430;

    /// <summary>
    /// Order matters twice: later touches cover earlier ones, and Shading darkens only what is
    /// already there, so a head has to follow the shoulders it shades, while wings, a shell or a
    /// trident come first. Each look has to cover some of the stage at y 226, or Hero.Stance
    /// throws. Head sets the figure's lowest point at the chin, so .58f, 154 means 58 percent of
    /// the size, ending at y 154. In MiloAndOliver, the foot point (128, 240) of each animal moves
    /// to (154, 228) and (94, 250), and the second stands in front. Without a Prop, none is drawn.
    /// </summary>
    public static readonly Hero[] All =
    [
        new("Pele", Ember, Shoulders(0xF0452F, Flowers(0xFFE9C4)), Neck(Brown), Head("1f469-1f3fe-200d-1f9b0"), Thing("1f33a", 166, 48, 40)) { Prop = "1f30b" },
        new("DragonTrainer", Ember, BroadShoulders(0x3D3566, Stroke(Both("M96 134Q50 150 52 256"), White, 6), Stroke("M128 150V256", Gold, 3)), Cowl(Gold),
            Faces.Dragon) { Prop = "23f1-fe0f" },
        new("Catalina", Ember, Shoulders(Tan), Bodice(Red), Moved(Ruff(0xFF5468), 128, 158, 128, 194, 1.42f), Neck(Tan), Head("1f469-1f3fc"),
            Thing("1f3f5-fe0f", 90, 48, 40, hue: -35))
            { Prop = "1faad" },
        new("EarthShaker", Ember, Lump(Box(18, 136, 220, 9, 4), Steel), Lump(Both(Box(22, 104, 22, 72, 8)), Black), BroadShoulders(Deep), Singlet(0xF2542D),
            Head("1f469-1f3ff"),
            Headband(Gold)),
        new("BrotherStein", Ember, BroadShoulders(0x9A5636, Crease("M128 180V256")), Cowl(0xB4693F), Head("1f474-1f3fd")) { Prop = "1f37a" },
        new("Fang", Ember, BroadShoulders(Black), Lapels(0xC92F3C, White), Head("1f42f", .58f, 154), Lump("M135 141l11 -3l-2 19q-3 3 -5 0Z", 0xFFFDF2)),
        new("Scorch", Ember, Bust("1f469-1f3fc-200d-1f692")),
        new("Waruk", Ember, BroadShoulders(0xD92F45), Lapels(Gold, 0x8E5A48), Faces.Boar) { Prop = "1f94a" },
        new("Bleeder", Ember, Faces.Wings, Shoulders(0xA3204A), Ruff(White), Beads(Gold, 4), Faces.Mosquito) { Prop = "1f377" },
        new("Maximus", Ember, BroadShoulders(0xD9303F), Sash(Leather), Pauldrons(Gold), Head("1f981", .62f, 162)),
        new("Goemon", Ember, Shoulders(0x2F3F7C, Dots(0x8FA8E8)), Lapels(Gold, Black), Head("1f47a", .52f, 150)) { Prop = "1f45b" },

        new("Vaella", Leaf, Bust("1f9dd-1f3fe")) { Prop = "1f9f9" },
        new("Medusa", Leaf, Shoulders(0x5A9A9C), Bodice(White), Sash(White), Lump(Ball(88, 153, 8), Gold),
            Shading(Moved(Cut("M0 0H256V150L196 160Q170 176 150 168Q128 186 106 168Q80 176 56 160L0 150Z", Bust("1f9df" + Woman)), 128, 170, 128, 156, .9f)))
            { Prop = "1f40d" },
        new("Grekka", Leaf, Bust("1f9cc")),
        new("Josie", Leaf, Shoulders(0x3DB35A), Buttons(White), Sash(Leather), Collar(Gold), Faces.Kangaroo) { Prop = "2709-fe0f" },
        new("Birch", Leaf, BroadShoulders(0x4DB85A, Checks(0x2B8548)), Bib(0x3E6FC0), Faces.Beaver) { Prop = "1fab5" },
        new("LadyKnight", Leaf, Shoulders(Steel), Singlet(0x35A853), Pauldrons(Steel), Cowl(0x959DB8), Head("1f469-1f3fc"),
            Lump(Oval(146, 22, 26, 10, -12), 0x4FD06A),
            Lump("M72 96C58 0 198 0 184 96L170 98L166 68H90L86 98Z", Steel), Lump("M76 62Q128 30 180 62L176 72Q128 60 80 72Z", Gold)) { Prop = "1f6e1-fe0f" },
        new("LeeJun", Leaf, TakenIn(Bust("1f472-1f3fb"))) { Prop = "1f375" },
        new("Omomo", Leaf, BroadShoulders(0x57C06A, Stripes(0xD5F5CF)), Buttons(White), Collar(White), Head("1f43c", .6f, 152)) { Prop = "1f4a4" },
        new("Smaranda", Leaf, Shoulders(0x2FA377), Lapels(0xF3E4C4, 0x9ADBB4), Neck(Tan), Beads(White), Head("1f475-1f3fc", .59f))
            { Prop = "1f48e", PropHue = -70 },
        new("Adwaita", Leaf, Faces.Shell, Shoulders(0x9CCB4A), Lump(Box(80, 150, 96, 120, 36), 0xF2D98A, Crease("M128 150V256M80 190H176M80 218H176", 2)),
            Faces.Tortoise) { Prop = "231b" },
        new("Kong", Leaf, BroadShoulders(0x575064), Bib(0x36AA58), Faces.Gorilla) { Prop = "1f3b9" },

        new("Antonio", Tide, Moved(Clay.All(Lump(Box(46, 80, 9, 150, 4), 0xD9904F), Lump(Box(36, 24, 29, 76, 13), 0xE8A560)), 50, 200, 66, 200, 1, -8),
            Shoulders(White, Hoops(0x2C6FD6)), Kerchief(Red), Head("1f468-1f3fc"), Boater(Straw, Red)),
        new("JackFrost", Tide, Moved(Bust("26c4"), 128, 16, 128, 12, 1.12f)) { Prop = "2744-fe0f" },
        new("FrostGuard", Tide, BroadShoulders(0x2F7FE0), Buttons(Gold), Epaulettes(), Cowl(0xA6DDFA), Head("1f43b-200d-2744-fe0f", .59f, 152))
            { Prop = "1f9ca" },
        new("Coral", Tide, Shoulders(Deep), Singlet(0x1FC4B4), Neck(Deep), Beads(White, 4), Head("1f469-1f3ff-200d-1f9b1"), Thing("2b50", 164, 48, 34, 15, -35))
            { Prop = "1f6df" },
        new("Ilyana", Tide, Shoulders(White), Bodice(0x62B4F5), Moved(Ruff(0xBFE4FF), 128, 158, 128, 196, 1.42f),
            Faces.Swan, Thing("1f451", 128, 28, 38)) { Prop = "1fa70" },
        new("CaptainRazor", Tide, Bust("1f468-1f3fd-200d-2708-fe0f")) { Prop = "1fa92" },
        new("DoctorBella", Tide, Bust("1f469-1f3ff-200d-2695-fe0f")),
        new("Selina", Tide, Shoulders(0x2C97F6, Dots(Gold)), Ruff(0xFF7FA8),
            Shading(Moved(Cut(Box(14, 60, 112, 104, 48), Bust("1f9ad")), 69, 164, 128, 150, 1.2f))) { Prop = "1f3d0" },
        new("Askari", Tide, BroadShoulders(0x2A6FD0), Sash(Red), Pauldrons(Gold), Faces.Elephant),
        new("Triton", Tide, Lump(Box(41, 90, 8, 150, 4), Gold), Thing("1f531", 45, 74, 54), BroadShoulders(Brown), Sash(0x20BFA8), Pauldrons(0x20BFA8),
            Head("1f9d4-1f3fe" + Man, .52f, 154), Thing("1f451", 128, 37, 66)) { Prop = "1f41a" },
        new("Tara", Tide, Shoulders(0x58C4EE), Sash(White), Neck(Brown), Beads(0xF09A3C, 4.5f), Head("1f469-1f3fe"), Lump(Oval(128, 72, 3, 4), 0x58C4EE))
            { Prop = "1fab7" },

        new("Aleksandra", Spark, Bust("1f469-1f3fd-200d-1f680")),
        new("Excalibur", Spark, Shoulders(White), Sash(Gold), Faces.FencingMask, Lump("M192 30l9 14V180H183V44Z", 0xD5E2F5, Crease("M192 46V180", 1.5f)),
            Lump(Box(187, 180, 10, 44, 4), Leather), Lump(Box(168, 174, 48, 11, 5), Gold), Lump(Box(177, 191, 30, 27, 11), White)),
        new("Paladin", Spark, Bust("1f482-1f3fd")) { Prop = "2602-fe0f" },
        new("OneEyeClint", Spark, Shoulders(0xD9952E, Hoops(0x9A4E2C, 5)), Kerchief(Red), Head("1f414", .62f, 156)) { Prop = "1f335" },
        new("Erika", Spark, Bust("1f469-1f3fd-200d-1f527")) { Prop = "1f986" },
        new("MissSparks", Spark, Moved(Cut("M46 256C40 200 42 170 44 150V0H256V256Z", Bust("1f469-1f3fb-200d-1f3a4")), 128, 230, 122, 242)),
        new("Esperanza", Spark, Bust("1f469-1f3fc-200d-1f33e")) { Prop = "1f33b" },
        new("Osmia", Spark, Faces.Wings, Shoulders(0xFFC53A, Hoops(Black, 10)), Cowl(0xFFF0C2), Faces.Bee) { Prop = "1f36f" },
        new("MiloAndOliver", Spark, Moved(Clay.All(Shoulders(0x3E8BE0), Kerchief(Red), Head("1f436", .66f, 160)), 128, 240, 154, 228, .84f),
            Shading(Moved(Clay.All(Shoulders(White, Hoops(Gold)), BowTie(Black), Head("1f431", .68f, 152)), 128, 240, 94, 250, .72f))),
        new("KingBarros", Spark, Bust("1f934-1f3ff")),
        new("Zoirot", Spark, Bust("1f575-1f3fb" + Man)),
        new("Nikola", Spark, Bust("1f468-1f3fb-200d-1f3ed")),

        new("VanHelsing", Moon, Bust("1f468-1f3fb-200d-1f373")) { Prop = "1f9c4" },
        new("Succubus", Moon, TakenIn(Bust("1f9b9-1f3fb" + Woman))),
        new("Lilith", Moon, Bust("1f9db-1f3ff" + Woman)),
        new("Assassin", Moon, Bust("1f977-1f3fc")),
        new("Zion", Moon, Bust("1f468-1f3ff-200d-1f393")),
        new("Violet", Moon, Bust("1f9d5-1f3fc")) { Prop = "1f9f5" },
        new("Fenria", Moon, Shoulders(0x5B3FA6), Buttons(Steel), Scarf(0xD86BD8), Head("1f43a", .6f, 156)),
        new("Rue", Moon, Shoulders(Black), Lapels(0x8B55D6, White), Faces.Crow) { Prop = "1f4dc" },
        new("Yutu", Moon, Shoulders(0x9B5BE0), Bib(White), Kerchief(0xFFD66B), Head("1f430", .65f, 158)) { Prop = "1f96e" },
        new("Nether", Moon, Shoulders(0xE6DAF2, Crease("M108 190V256M148 190V256")),
            Moved(Cut(Box(48, 0, 160, 186, 44), Bust("1f47b")), 128, 16, 128, 24, .76f),
            Cowl(0x8B55D6)) { Prop = "1f56f-fe0f" },
        new("Pandora", Moon, Shoulders(0x8E52DC), Buttons(Gold), Neck(Brown), Collar(Gold), Head("1f469-1f3fe"), Cap(0x8E52DC, 0x5B3FA6)) { Prop = "1f4e6" },
        new("Regina", Moon, Bust("1f478-1f3fe")),
    ];
}
