/*
 * Builds square pictures of element gems joined by arrows, each registered as a template under its
 * own name. MakeRing sets three elements in a circle; the other templates hand two elements to
 * Pair. Both draw their arrows through Arrow.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.UI.MetaUI;

/// <summary>What stands beside a tip about the elements: their signs, and arrows from the stronger to the weaker.</summary>
static class TipPictures
{
    const string Bundle = "ui/gametips/prefabs", Cycle = "Image_ElementCycle";
    const float Size = 280;

    [Template(Bundle, Cycle)]
    static GameObject MakeRing(string name)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(Size, Size);
        (TileElement Element, Vector2 At)[] ring = [(TileElement.Red, new(0, 88)), (TileElement.Green, new(96, -78)), (TileElement.Blue, new(-96, -78))];
        // Each gem points to the next, and the remainder leads the last back to the first. From
        // red at (0, 88) to green at (96, -78), the arrow stands at the midpoint (48, 5), turned
        // by about -60 degrees.
        foreach (var (index, (element, at)) in ring.Index())
        {
            var next = ring[(index + 1) % ring.Length].At;
            Build.Gem(root, element, 116).Place(at.X, at.Y);
            Arrow(root, (at + next) / 2, float.RadiansToDegrees(MathF.Atan2(next.Y - at.Y, next.X - at.X)));
        }
        return root.GameObject;
    }

    [Template(Bundle, Cycle + "_RvG")]
    static GameObject MakeRedOverGreen(string name) => Pair(name, TileElement.Red, TileElement.Green);

    [Template(Bundle, Cycle + "_GvB")]
    static GameObject MakeGreenOverBlue(string name) => Pair(name, TileElement.Green, TileElement.Blue);

    [Template(Bundle, Cycle + "_BvR")]
    static GameObject MakeBlueOverRed(string name) => Pair(name, TileElement.Blue, TileElement.Red);

    [Template(Bundle, Cycle + "_YvP")]
    static GameObject MakeYellowAndPurple(string name) => Pair(name, TileElement.Yellow, TileElement.Purple, isMutual: true);

    static GameObject Pair(string name, TileElement stronger, TileElement weaker, bool isMutual = false)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(Size, Size);
        Build.Gem(root, stronger, 140).Place(-76, 76);
        Build.Gem(root, weaker, 140).Place(76, -76);
        // A vector made from one number has it in both parts, so 24 means (24, 24). That shift is
        // square to the diagonal between the gems and leaves room for the opposite arrow at (-24,
        // -24).
        Arrow(root, new(isMutual ? 24 : 0), -45);
        if (isMutual)
            Arrow(root, new(-24), 135);
        return root.GameObject;
    }

    static void Arrow(Component parent, Vector2 at, float angle) => Build.Icon(parent, Look.Piece("Arrow_Right"), 64).Place(at.X, at.Y).Scaled(1, angle);
}
