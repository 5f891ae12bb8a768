/*
 * Builds heads, and the wings and the shell that go behind a body, as touches for the looks in
 * Hero.All and Hero.Costumes. Each is a stack of lumps painted from back to front in the stage's
 * coordinates, so the order of the arguments decides what covers what. Paired parts are written
 * for the left side and mirrored by Both around x 128. What is passed to a Lump after its colour
 * is clipped to that lump, so such prints may be drawn larger than it. Reading a property only
 * composes the touch; the drawing happens when a hero's picture is rendered.
 */
using static Orvane.Content.Art.Clay;
using static Orvane.Content.Art.Wardrobe;

namespace Orvane.Content.Art;

/// <summary>Heads for those whom the rendered figures show only small and from the side, modelled after the rendered tiger, bear and wolf.</summary>
static class Faces
{
    /// <summary>
    /// Colours are 0xRRGGBB. Dark is shared by eyes, mouths, nostrils and brows, so a change shows
    /// on nearly all the faces here; Pink fills the ears of the kangaroo and the boar.
    /// </summary>
    const uint Dark = 0x35263F, Pink = 0xF7A3B8;

    /// <summary>
    /// The tusks come before the head, whose outline covers their roots. The trunk belongs to that
    /// same outline and hangs down to y 196, over the clothes, so the head has to be listed after
    /// them in a look.
    /// </summary>
    public static Touch Elephant => All(
        Lump(Both("M100 52C70 14 24 34 30 82C34 124 70 146 98 112Z"), 0xA9A3BC, Flat(Both(Oval(68, 80, 24, 34, -10)), 0xE7B4CB)),
        Lump(Both("M102 122Q88 146 96 164Q110 152 116 130Z"), 0xFFF8E6),
        Lump("M128 30C190 30 190 112 148 132C144 160 144 176 158 176C170 178 168 196 152 196C112 196 110 160 108 132C66 112 66 30 128 30Z", 0xB7B2C8,
            Crease("M117 122q11 5 22 0M118 136q10 5 20 0M120 150q9 4 17 0", 1.8f)),
        Eyes(23, 88));

    /// <summary>
    /// Worn by Kong and by the costume KongRightFloor, which sets glasses at y 85 over these eyes
    /// at 84; if the eyes move, the glasses have to follow.
    /// </summary>
    public static Touch Gorilla => All(
        Lump(Both(Ball(72, 90, 12)), 0x7B7488),
        Lump("M128 18C166 18 184 62 184 104C184 140 160 156 128 156C96 156 72 140 72 104C72 62 90 18 128 18Z", 0x575064),
        Lump("M128 66C150 48 176 64 166 98Q128 130 90 98C80 64 106 48 128 66Z", 0xA59CB2),
        Lump(Oval(128, 122, 40, 28), 0xB4AABF), Eyes(19, 84), Lump("M90 72Q108 58 128 68Q148 58 166 72Q148 70 128 77Q108 70 90 72Z", 0x575064),
        Lump(Both(Oval(120, 106, 5.5f, 4, 25)), Dark), Smile(128, 20));

    /// <summary>
    /// The glasses are fitted to the eyes: Eyes(22, 88) puts these at x 106 and 150, the rims have
    /// a radius of 16 around the same points, and the bridge spans the gap from 106 + 16 = 122 to
    /// 150 - 16 = 134.
    /// </summary>
    public static Touch Tortoise => All(
        Lump(Box(106, 110, 44, 52, 18), 0x9CCB4A, Crease("M108 148q20 9 40 0", 2)),
        Lump("M128 36C170 36 184 76 182 102C180 132 152 140 128 140C104 140 76 132 74 102C72 76 86 36 128 36Z", 0xAEDB54,
            Flat(Oval(128, 48, 10, 6) + Both(Oval(106, 55, 6, 4, -30)), 0x86B83E)),
        Eyes(22, 88), Stroke(Both(Ball(106, 88, 16)) + "M122 86q6 -5 12 0", 0x8A5A2B, 3), Lump(Both(Oval(103, 66, 14, 4.5f, -12)), White),
        Flat(Both(Ball(123, 106, 1.8f)), Dark), Smile(117, 20));

    /// <summary>
    /// The teeth start at y 118 and the cheeks reach down to 128, so the cheeks, drawn later, hide
    /// the upper end of the teeth. The cheeks are two lumps and not one mirrored shape: they
    /// overlap from x 123 to 133, where the right one lies on the left and shades it.
    /// </summary>
    public static Touch Beaver => All(
        Lump(Both(Ball(84, 48, 14)), 0x8F5841, Flat(Both(Ball(85, 50, 7)), 0x5D3833)),
        Lump("M128 34C172 34 180 72 188 104C194 140 156 150 128 150C100 150 62 140 68 104C76 72 84 34 128 34Z", 0xA2654A),
        Lump(Box(116, 118, 24, 27, 5), 0xFFFBF0, Crease("M128 120v26", 1.2f)),
        Lump(Oval(113, 113, 20, 15), 0xF2BC82), Lump(Oval(143, 113, 20, 15), 0xF2BC82), Lump(Oval(128, 100, 13, 9), Dark), Eyes(25, 82));

    /// <summary>
    /// Ovals turn around their own centre; -28 leans the top of the left ear outwards, and the
    /// mirror image does the same on the right. The head comes after the ears and covers their
    /// roots.
    /// </summary>
    public static Touch Kangaroo => All(
        Lump(Both(Oval(88, 44, 15, 36, -28)), 0xEE9F55, Flat(Both(Oval(89, 47, 7, 24, -28)), Pink)),
        Lump("M128 46C168 46 180 78 172 104C164 132 150 152 128 152C106 152 92 132 84 104C76 78 88 46 128 46Z", 0xF4AB5E),
        Lump(Oval(128, 127, 24, 23), 0xFFDDB0), Lump(Oval(128, 116, 11, 8), Dark), Smile(133, 11), Eyes(22, 90));

    /// <summary>
    /// The black cap is drawn from x 60 to 196, wider than the head, which spans 72 to 184; the
    /// clip of the lump gives it the head's outline.
    /// </summary>
    public static Touch Bee => All(
        Feelers(), Lump(Oval(128, 98, 56, 51), 0xFFC53A, Flat("M60 30H196V76Q150 56 128 74Q106 56 60 76Z", Black), Flat(Both(Oval(92, 114, 9, 6)), 0xFF9A62)),
        Eyes(22, 97), Stroke(Both("M97 79l16 5"), Dark, 3.5f), Smile(121, 11));

    /// <summary>
    /// The lids follow the eyes and close the upper part of the whites, down to about y 85. The
    /// proboscis comes last and is not mirrored, as it points to the lower left across the face.
    /// </summary>
    public static Touch Mosquito => All(
        Feelers(), Lump(Oval(128, 98, 47, 50), 0xA96A52), Lump(Both(Oval(103, 88, 21, 24)), White), Eyes(21, 93),
        Lump(Both("M81 86C82 56 124 56 125 84Z"), 0xB569C9), Smile(127, 15), Lump("M120 110Q126 100 136 106L72 166Q68 166 68 162Z", 0x6C4038));

    /// <summary>
    /// The teeth start at y 130 and the snout ends at 135, so the snout has to come after them to
    /// hide their flat upper edges. The brows, turned by 16 degrees, slope down towards the middle.
    /// </summary>
    public static Touch Dragon => All(
        Lump(Both("M92 60Q72 40 78 14Q86 10 90 20Q96 36 114 42Z"), 0xFFE7B0), Lump(Both("M86 70L52 62L64 84L50 98L68 104L62 122L90 116Z"), 0xFFA72B),
        Lump("M114 44Q120 22 128 18Q136 22 142 44Z", 0xFFA72B), Lump(Box(78, 36, 100, 104, 42), 0xF0432F), Lump(Oval(128, 136, 36, 18), 0xFFD08A),
        Lump(Both("M100 130h14l-6 17Z"), 0xFFFFFF), Lump(Box(84, 97, 88, 38, 19), 0xFF6A45), Lump(Both(Oval(112, 111, 4, 6, -20)), Dark),
        Lump(Both(Oval(106, 79, 12, 12)), 0xFFE36B), Eyes(21, 80), Lump(Both(Oval(105, 65, 17, 5.5f, 16)), 0xB92A30));

    /// <summary>
    /// The snout is drawn after the tusks and overlaps their inner ends, so that they seem to grow
    /// from behind it.
    /// </summary>
    public static Touch Boar => All(
        Lump(Both("M80 76Q56 52 66 28Q96 28 110 48Z"), 0x8E5A48, Flat(Both("M82 62Q70 50 73 37Q90 38 98 48Z"), Pink)),
        Lump("M128 38C168 38 184 76 188 108C190 142 156 154 128 154C100 154 66 142 68 108C72 76 88 38 128 38Z", 0x9A6450),
        Lump("M112 46L112 26L122 32L129 16L136 32L146 26L144 46Q128 70 112 46Z", 0x553640), Lump(Both("M108 142Q80 140 82 104Q92 122 110 126Z"), 0xFFF8E6),
        Lump(Oval(128, 120, 28, 21), 0xFA9BAA), Lump(Both(Oval(118, 120, 4, 8)), 0x6B2F45), Eyes(25, 86), Stroke(Both("M93 68l19 7"), Dark, 4.5f));

    /// <summary>
    /// The beak lies on the black mask and leaves only its sides and upper point in sight. Two
    /// ovals joined as text form one path, so one Both mirrors both feathers.
    /// </summary>
    public static Touch Swan => All(
        Lump(Box(112, 100, 32, 64, 14), White), Lump(Both(Oval(86, 62, 10, 26, -32) + Oval(80, 80, 8, 20, -62)), 0xBFE4FF), Lump(Oval(128, 80, 45, 46), White),
        Lump("M128 76Q140 88 156 86Q150 102 140 108H116Q106 102 100 86Q116 88 128 76Z", Black),
        Lump("M128 92Q146 92 146 106Q140 134 128 136Q116 134 110 106Q110 92 128 92Z", 0xFF9433, Flat(Both(Oval(122, 106, 1.6f, 3.5f)), Dark)),
        Eyes(22, 78), Stroke(Both("M102 73l-8 -4M101 78l-8 0"), Dark, 2));

    /// <summary>
    /// The lids end at y 82 while the pupils start at 86 - 9 = 77, so drawing the lids after the
    /// eyes cuts off the top 5 units and gives a sleepy look.
    /// </summary>
    public static Touch Crow => All(
        Lump("M110 46Q100 26 106 20Q118 24 124 32Q124 14 134 12Q140 22 138 34Q148 24 156 28Q154 40 146 48Z", 0x4A3F80),
        Lump("M128 34C166 34 180 66 180 98L188 122L174 120L176 140Q128 162 80 140L82 120L68 122L76 98C76 66 90 34 128 34Z", 0x52478C),
        Lump(Both(Ball(105, 84, 14)), White), Eyes(22, 86), Lump(Both("M88 82Q90 64 108 67Q120 70 121 82Z"), 0x372E66),
        Lump("M128 88Q150 94 148 108Q140 132 128 146Q116 132 108 108Q106 94 128 88Z", 0xC9C2DC, Crease("M128 96V140", 1.5f)));

    /// <summary>
    /// The mesh and the two glowing eyes are prints on the dark plate, in that order, so the eyes
    /// lie over the wires and both stop at the plate's edge.
    /// </summary>
    public static Touch FencingMask => All(
        Lump("M92 120H164L160 158Q128 182 96 158Z", White), Lump(Box(80, 22, 96, 124, 46), White),
        Lump(Box(89, 33, 78, 104, 38), 0x4C4666, Stroke(Mesh(), 0x77739A, 1.2f), Flat(Both(Oval(111, 86, 5, 8)), 0xFFE9A0)),
        Lump(Box(123, 19, 10, 30, 5), Gold));

    /// <summary>
    /// Has to be the first touch of a look, since the shoulders and the head are to cover the inner
    /// ends.
    /// </summary>
    public static Touch Wings => Lump(Both(Oval(56, 130, 20, 44, -38)), 0xC4E6FF, Crease(Both("M84 166L40 110"), 1.5f));

    /// <summary>
    /// Goes before the shoulders, which hide its middle. It runs to y 256, below the picture's end
    /// at 240, so its lower edge is cut straight. Hero.Stance measures it too, which makes the bust
    /// smaller on the plinth.
    /// </summary>
    public static Touch Shell =>
        Lump("M40 256C14 170 44 98 128 98C212 98 242 170 216 256Z", 0x2F9C7E, Stroke(Both("M30 180L62 168L70 128L56 110M70 128L110 116"), 0x8FDC62, 4));

    /// <summary>
    /// The pupils are mirrored but the glints are not: both sit 2 to the right of their pupil, as
    /// one light from the right would put them. Eyes(23, 88) gives pupils at x 105 and 151 and
    /// glints at 107 and 153, y 84.
    /// </summary>
    static Touch Eyes(float apart, float y) =>
        All(Lump(Both(Oval(Middle - apart, y, 5.5f, 9)), Dark), Flat(Ball(130 - apart, y - 4, 1.9f) + Ball(130 + apart, y - 4, 1.9f), 0xFFFFFF));

    /// <summary>
    /// Whole numbers keep the path free of decimal separators, which plain interpolation would
    /// write by the current culture; fractions would need Invariant, as in Clay.Box. Smile(128, 20)
    /// runs from x 108 to 148 and sags by 5.5, half the height of its control point.
    /// </summary>
    static Touch Smile(int y, int half) => Stroke($"M{128 - half} {y}q{half} 11 {half * 2} 0", Dark, 3.2f);

    /// <summary>
    /// Both users draw this before the head, because the stalks start at y 56, inside the head's
    /// oval.
    /// </summary>
    static Touch Feelers() => All(Stroke(Both("M112 56Q110 30 94 25"), Black, 4.5f), Lump(Both(Ball(92, 25, 7)), Black));

    /// <summary>
    /// Sixteen lines each way, 7 apart, made for the plate from x 89 to 167. The uprights run on to
    /// x 191, and the plate's clip drops those beyond its edge.
    /// </summary>
    static string Mesh() => string.Concat(Enumerable.Range(0, 16).Select(i => $"M{86 + i * 7} 30V140M86 {30 + i * 7}H170"));
}
