/*
 * Checks four ornaments by their state at chosen moments: a blinking picture, a flip book, a ride
 * along a curve and a text outline. The first three run for some frames and are then read; the
 * outline is called directly with a list of one vertex.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Ornaments;

public sealed class OrnamentTests : WidgetTest
{
    [Fact]
    public void A_blink_beats_with_the_latest_group_of_its_name_and_is_as_before_when_it_stops()
    {
        var older = Add<UIBlinkGroup>(group => group.id = "beat");
        Add<UIBlinkGroup>(group => group.id = "beat");
        // Destroying the older group must not take away the newer one that goes by the same name.
        older.DestroyNow();
        var image = Build.Picture(Root, null).Scaled(2).Tinted(Color.White.WithAlpha(0.8f));
        var blink = image.GameObject.AddComponent<UIBlink>(b =>
            (b.blinkGroupId, b.isBlinking, b.blinkType) = ("beat", true, UIBlink.BlinkType.ColorAlpha | UIBlink.BlinkType.Scale));
        FrameLoop.Run(0.52);
        Assert.Equal(0.6f, image.Color.a, 0.01f);
        blink.isBlinking = false;
        Frames();
        Assert.Equal((0.8f, 2), (image.Color.a, image.Transform.LocalScale.X));
    }

    [Fact]
    public void A_flip_book_that_does_not_loop_stays_on_its_last_page()
    {
        OrvAssetSprite[] pages = [.. Enumerable.Range(1, 3).Select(rank => new OrvAssetSprite(Look.Thing($"Medal_{rank}")))];
        var image = Build.Picture(Root, pages[1], 100);
        var book = Add<UISpriteSheetAnim>(b =>
            (b.fps, b.loop, b.randomStartFrame, b.render, b.sprites) = (10, false, false, image.GetComponent<OrvAssetSpriteRenderer>(), pages));
        // The picture was made with page 2, so page 1 here comes from the book itself.
        Assert.Equal("Medal_1", image.Sprite!.Name);
        Settle();
        Assert.Equal(("Medal_3", false), (image.Sprite.Name, book.isPlaying));
    }

    [Fact]
    public void A_ride_that_does_not_loop_ends_at_the_curves_end_facing_along_it()
    {
        var curve = Add<BezierCurve>(c => c.SetAnchors([new(Vector3.Zero), new(new Vector3(400, 0, 0))]));
        var rider = Add<BezierCurveFollow>(r => (r.curve, r.isLoop, r.isOrient, r.duration) = (curve, false, true, 0.3f));
        Settle();
        Assert.Equal(400, rider.Transform.Position.X, 0.5f);
        // The curve runs along +X, and -90 degrees turns the rider's up side to it.
        Assert.Equal(-90, rider.Transform.LocalAngle, 0.5f);
    }

    [Fact]
    public void An_outline_lays_its_rings_behind_what_it_surrounds()
    {
        var outline = Add<UICircleOutlineText>(o => (o.circleCount, o.effectDistance, o.effectOffset) = (1, new(2, 2), new(0, -1)));
        var own = new Vertex(Vector2.Zero, Color.White, default);
        List<Vertex> vertices = [own];
        outline.ModifyVertices(vertices);
        // One ring gives four copies, and the untouched vertex comes last so that it is drawn over
        // them.
        Assert.Equal((5, own), (vertices.Count, vertices[^1]));
        // The first copy sits at 45 degrees and radius 2, (1.414, 1.414), and the offset of -1
        // lowers it to (1.414, 0.414).
        Assert.True(Vector2.Distance(new(MathF.Sqrt(2), MathF.Sqrt(2) - 1), vertices[0].Position) < 0.001f);
    }
}
