/*
 * Tests visual components on the canvas from OnCanvas: driven attributes, dotted lines and curves,
 * flying loot, trails, the tutorial hand and the frames of ascension. Most tests set a component
 * up, let FrameLoop run for a stretch of game time and then read positions, pools or values. The
 * times matter, since the checks fall before, during or after an animation.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.Constants;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Attr = Orvane.SetDrivenKey.DrivenAttr;

namespace Orvane.Game.Tests.Ui;

[Collection(SharedState.Name)]
public class VisualsTests : OnCanvas
{
    /// <summary>
    /// Records the rounded middle of each dot on its way into the mesh. A dot takes six vertices,
    /// and the first and third are opposite corners, so half their sum is the centre.
    /// </summary>
    sealed class Centres : Component, IMeshModifier
    {
        public readonly List<float> xs = [];

        public void ModifyMesh(Mesh mesh)
        {
            xs.Clear();
            for (int i = 0; i < mesh.Count; i += 6)
                xs.Add(MathF.Round((mesh.Vertices[i].Position.X + mesh.Vertices[i + 2].Position.X) / 2));
        }
    }

    /// <summary>
    /// Color is left out because the test compares a single float.
    /// </summary>
    public static TheoryData<Attr> Numbers => [.. Enum.GetValues<Attr>().Where(attr => attr != Attr.Color)];

    [Theory, MemberData(nameof(Numbers))]
    public void What_is_driven_reads_back(Attr attr)
    {
        var driver = Add<SetDrivenKeyCustomAttr>(d => d.driver = 0.5f);
        var driven = Add<SetDrivenKey>(d => d.dataList = [new(driver.GameObject, Attr.Custom, attr, Curve.Linear(0, 1.5f))]).GameObject;
        // The canvas group and the custom attribute give the attributes that live on them
        // something to act on.
        driven.AddComponent<CanvasGroup>();
        var custom = driven.AddComponent<SetDrivenKeyCustomAttr>();
        // Hands a driven value back as the component's own driver value, which lets Custom be read
        // like the rest. A driver of 0.5 on a line from 0 to 1.5 gives the expected 0.75.
        custom.onDrivenChanged.Add(custom.SetDriverValue);
        FrameLoop.Run(0.05);
        Assert.Equal(0.75f, SetDrivenKey.GetAttrValue(driven, attr), 0.01f);
    }

    [Theory]
    [InlineData(0, -1, new float[] { 0, 18, 36, 54, 72, 90, 110, 130 })]
    [InlineData(0, 2, new float[] { 0, 18, 36, 54, 72, 90 })]
    [InlineData(1, 3, new float[] { 90, 110, 130 })]
    [InlineData(0, 1, new float[0])]
    public void Dots_lie_evenly_between_the_keys_that_are_shown(int start, int end, float[] expected)
    {
        var line = Add<UIDottedLineRenderer>().Size(0, 0);
        var dots = line.GameObject.AddComponent<Centres>();
        // The keys lie at 0, 90 and 130. Between the first two, five gaps of 18 fit evenly, and
        // between the others two of 20; the doubled point at 90 adds no dot. The test's end is
        // handed over as a count of keys: -1 shows all, 1 leaves nothing to connect, and 3 from
        // the second key stops at the last one.
        line.Points = [new(0, 0), new(25, 0), new(90, 0), new(90, 0), new(130, 0)];
        (line.LineThickness, line.keyIndices, line.startKeyIndex, line.displayKeyCount) = (10, [0, 2, 4], start, end);
        FrameLoop.Run(0.05);
        // The stage has to be drawn for the mesh to pass through Centres; the picture itself is
        // not needed.
        Stage.Snapshot(90, 160).Dispose();
        Assert.Equal(expected, dots.xs);
    }

    [Fact]
    public void A_curve_gives_its_anchors_as_keys()
    {
        var (line, curve) = (Add<UIDottedLineRenderer>(), Add<BezierCurve>());
        // Starting at anchor 1 leaves three anchors and two pieces of ten points, hence the keys
        // 0, 10 and 20. Points are fractions of the 100 by 100 box around its middle: (0, 50)
        // becomes (0.5, 1), and the x of 500 is clamped to 1.
        curve.SetAnchors([new(new(-50, 0, 0)), new(new(0, 50, 0)), new(new(25, 0, 0)), new(new(500, 0, 0))]);
        Add<UIBezierCurveRenderer>(r => (r.curve, r.lineRenderer, r.startPointIndex) = (curve, line, 1)).Size(100, 100);
        FrameLoop.Run(0.05);
        Assert.Equal([0, 10, 20], line.keyIndices!);
        Assert.Equal((new Vector2(0.5f, 1), new Vector2(1, 0.5f)), (line.Points[0], line.Points[20]));
    }

    [Fact]
    public void Loot_follows_its_counter_and_all_comes_back_also_when_cut_short()
    {
        var (loot, counter) = (Build.LootGain(Root), Build.Group(Root));
        (loot.durationMinMax, loot.maxSpawnDelay, loot.posEase) = (new(1), 0, Curve.Steps(0, 0, 0.5f, 1));
        int done = 0;
        loot.PlayWithEndPos(Vector3.Zero, counter, 3, () => done++);
        // The counter moves after the start, so the icons must look up its position as they fly.
        // At 0.8 the stepped ease has already put them at their goal, but they have not yet gone
        // back to the pool. Ten are expected, so the 3 is not their number.
        counter.Place(300, 900);
        FrameLoop.Run(0.8);
        Assert.Equal(Enumerable.Repeat(counter.Position, 10), loot.spriteRendererPool.GetActiveObjects().Select(icon => icon.Transform.Position));
        FrameLoop.Run(1);
        Assert.Equal((1, 0, 0), (done, loot.spriteRendererPool.inUseCount, loot.vfxPool!.inUseCount));

        loot.PlayWithEndPos(Vector3.Zero, counter, 3, () => done++);
        FrameLoop.Run(0.3);
        // Switched off in mid-flight, it must still call back, which makes done 2, and return its
        // icons and effects to their pools.
        loot.GameObject.SetActive(false);
        FrameLoop.Run(1);
        Assert.Equal((2, 0, 0), (done, loot.spriteRendererPool.inUseCount, loot.vfxPool.inUseCount));
    }

    [Fact]
    public void A_jump_leaves_the_old_trail_behind_until_the_end()
    {
        var trail = Templates.Build(static () => new GameObject("Trail").AddComponent<TrailRenderer>().GameObject);
        var pool = Add<GameObjectPool>(p => (p.prefab, p.initCount) = (new(trail), 0));
        pool.GameObject.AddComponent<TrailTeleporter>(t => t.trailPool = pool);
        // The step of 10 is still a move, and the trail goes along. The step of 11 counts as a
        // jump: the first trail stays at 10 and a second one begins at 21.
        foreach (float x in (float[])[0, 10, 21])
        {
            pool.Place(x, 0);
            FrameLoop.Run(0.05);
        }
        var trails = pool.GetActiveObjects().ToArray();
        Assert.Equal([10, 21], trails.Select(t => t.Transform.Position.X));
        // Switching off ends both trails, which must then be inactive and back under the pool.
        pool.GameObject.SetActive(false);
        Assert.All(trails, t => Assert.True(!t.ActiveSelf && t.Transform.Parent == pool.Transform));
    }

    [Fact]
    public void The_hand_turns_with_what_it_follows_and_never_comes_after_a_stop()
    {
        var (hand, button) = (Build.TutorialHand(Root), Build.Group(Root).Place(-200, 500));
        hand.TapPos(button, delay: 1);
        // The stop comes within the delay of one second. Running past that delay shows that the
        // waiting tap was dropped and not just put off.
        hand.Stop();
        FrameLoop.Run(1.5);
        Assert.Equal(0, hand.GetComponent<CanvasGroup>()!.Alpha);
        hand.TapPos(button);
        // Moved after the call, so both the position and the turn of the hand must come from where
        // the button is now.
        button.Place(200, -500);
        FrameLoop.Run(0.5);
        Assert.Equal((button.Position, 4f, 1f), (hand.Transform.Position, hand.pointerAnim.GetFloat("Orientation"), hand.GetComponent<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void Every_step_of_ascension_has_a_frame_and_a_name()
    {
        foreach (var step in Enum.GetValues<AscensionLevel.Type>())
            foreach (var style in Enum.GetValues<AscensionLevel.BorderStyle>())
                Assert.NotNull(AscensionLevel.GetBorderSpriteAsset(step, style));
        Assert.Equal(AscensionLevel.GetAscensionLevelName(4) + "+", AscensionLevel.GetAscensionLevelName(5).ToString());
        // Levels count from 1: 1 gives the first object and 2 the second. 0 also gives the first,
        // and 7, past the end, gives the last.
        Assert.Equal(["a", "a", "b", "c"], ((int[])[0, 1, 2, 7]).Select(new AscensionLevel.Objects<string> { objects = ["a", "b", "c"] }.GetObject));
    }
}
