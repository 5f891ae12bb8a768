/*
 * Show notes the ground's present colours and those of the arena, and OnUpdate blends from the
 * first to the second until the seconds are used up.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Dyes a ground in the colours of an arena, gradually if asked to.</summary>
public sealed class ArenaCloth : Component
{
    Quilting from, to;
    float length, left;

    Shade Ground => field ??= GetComponent<Shade>()!;

    /// <summary>
    /// Starts from what the ground shows now, so a call in the middle of a change goes on without a
    /// jump.
    /// </summary>
    public void Show(ArenaTier? arena, float seconds)
    {
        (from, to, length, left) = (new(Ground.Top, Ground.Bottom), ColorsOf(arena), seconds, seconds);
        if (seconds <= 0)
            (Ground.Top, Ground.Bottom) = to;
    }

    protected override void OnUpdate()
    {
        // Also keeps the division below from a length of 0, as Show has then set the colours
        // itself.
        if (left <= 0)
            return;
        // Blends back from the goal: with 0.5 of 2 seconds left, a quarter of the old colour
        // remains.
        left = Math.Max(0, left - Time.Delta);
        (Ground.Top, Ground.Bottom) = (Color.Lerp(to.Top, from.Top, left / length), Color.Lerp(to.Bottom, from.Bottom, left / length));
    }

    static Quilting ColorsOf(ArenaTier? arena) => ArenaGround.PlaceOf(arena) switch
    {
        "field" or "glasshouse" => Quilting.Of(0x174E5E, 0x2F9470),
        "steps" or "kitchens" => Quilting.Of(0x54245E, 0xB85E44),
        "hats" or "laundry" or "fair" => Quilting.Of(0x1C3478, 0x2C86C0),
        "library" or "station" => Quilting.Of(0x2E2260, 0x84508C),
        "roofs" or "hill" => Quilting.Of(0x1C1A5E, 0x4C58C0),
        _ => Quilting.Of(0x3C1656, 0xA43460),
    };
}
