/*
 * Builds and fills a sign from an ArenaData and a trophy count that the caller passes in. Make
 * creates the widgets once and leaves their words empty; Show then fills them from the tier that
 * the trophies fall into and from the one above it. shownTier carries the last tier over from one
 * Show to the next.
 */
using Orvane.Engine;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Says which arena the player is in, and how far their trophies are from the next one.</summary>
public sealed class ArenaSign : Component
{
    GoodsLabel number = null!;
    LocalizedLabel title = null!, count = null!;
    UIFillBarMulti bar = null!;
    Image next = null!;
    int? shownTier;

    // Joins here: the way to the arena path, and the next reward in place of the next arena's picture.
    public void Show(ArenaData? season, int trophies)
    {
        // Without a season or a matching tier, the sign keeps what it showed before.
        if (season?.GetArenaTierByTrophy(trophies) is not { } arena)
            return;
        var above = season.GetArenaTier(arena.tier + 1);
        number.Show(new(null, season.GetArenaTierNumberName(arena.tier)));
        title.Term = arena.name;
        count.Text = above == null ? $"{trophies:n0}" : $"{trophies:n0}/{above.trophies:n0}";
        // With 450 trophies between thresholds of 400 and 600, this is 50 / 200 = 0.25. The cast
        // prevents whole-number division, and the top tier counts as full.
        float way = above == null ? 1 : (trophies - arena.trophies) / (float)(above.trophies - arena.trophies);
        // A new tier, the first one included, sets the bar at once, because its fill is then
        // measured between other thresholds.
        bar.Show(Math.Clamp(way, 0, 1), instant: shownTier != arena.tier);
        next.Show(ArenaGround.PlaceOf(above ?? arena) is { } place ? Look.Arena(place, "Preview") : null);
        shownTier = arena.tier;
    }

    public static ArenaSign Make(RectTransform place)
    {
        var sign = Build.Group(place, "ArenaSign").Fill().GameObject.AddComponent<ArenaSign>();
        var strip = Build.Panel(sign, Tone.Dark, 740, 220).Place(0, -40);
        sign.bar = Build.Bar(strip, "Gold", 480, 72).Place(-28, -34);
        sign.count = Build.Title(sign.bar, "", Letters.Label, 360).Place(0, 1);
        Build.Icon(strip, Look.Thing("Trophy"), 116).Place(-290, -30);
        var frame = Build.Row(strip, Tone.Purple, 112, 112).Place(284, -34);
        sign.next = Build.Picture(Build.Window(frame, 8), (OrvAssetSprite?)null, 176);
        sign.title = Build.Ribbon(sign, Tone.Purple, "", place.Size.X).Place(0, 40).GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        sign.number = Build.Tag(sign, Tone.Blue, "").Place(0, 134);
        return sign;
    }
}
