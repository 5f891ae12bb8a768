/*
 * Make builds the poster with empty texts, Show fills it and may be repeated for another arena,
 * and Unload takes away the picture while ribbon and texts stay.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>An arena's picture in a frame, with its number and its name on a ribbon: purple for arenas, red for leagues.</summary>
public sealed class ArenaPoster : Component, IUnloadable
{
    Image preview = null!, ribbon = null!;
    LocalizedLabel title = null!;
    GoodsLabel number = null!;

    public void Show(ArenaTier arena)
    {
        // An arena without a place clears the picture, so that none is left over from the arena
        // before.
        preview.Show(ArenaGround.PlaceOf(arena) is { } place ? Look.Arena(place, "Preview") : null);
        ribbon.Sprite = Look.Piece(arena.seasonId > 0 ? "Ribbon_Red" : "Ribbon_Purple");
        title.Term = arena.name;
        number.Show(new(null, CurrentPlayer.season?.GetArenaTierNumberName(arena.tier) ?? ""));
    }

    public void Unload() => preview.Show(null);

    internal static ArenaPoster Make(Component parent, float width, float height)
    {
        var plate = Build.Panel(parent, Tone.Dark, width, height);
        var poster = plate.GameObject.AddComponent<ArenaPoster>();
        var window = Build.Window(plate);
        // Sixteen to nine, hung from the top: a width of 960 gives a height of 540.
        poster.preview = Build.Picture(window, (OrvAssetSprite?)null, width, width * 9 / 16).At(0.5f, 1);
        // One colour from clear to full, laid over the picture after it, so that its lower part
        // fades out softly.
        Build.Fade(window, Color.Hex(0x322660, 0), Color.Hex(0x322660)).Wide(0, 220);
        poster.ribbon = Build.Ribbon(plate, Tone.Purple, "", width - 176).FromBottom(116);
        // Build.Ribbon returns the image, so the label is looked up inside it, even if it is
        // inactive.
        poster.title = poster.ribbon.GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        poster.number = Build.Tag(plate, Tone.Blue, "").FromBottom(210);
        return poster;
    }
}
