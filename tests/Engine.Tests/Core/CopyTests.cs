/*
 * Tests what becomes of an object's references when it is copied, and how transforms and
 * rectangles find their place under a parent. Card has one field for each kind of value the copier
 * must tell apart, and the first test fills them, copies the template and checks each. The other
 * two tests work out places by hand and compare. Objects made here live in the engine's common
 * scene, so the tests destroy them at the end.
 */
using System.Numerics;

namespace Orvane.Engine.Tests;

public class CopyTests
{
    sealed class Settings : ICopied
    {
        public int Value;
        public object Copy() => new Settings { Value = Value };
    }

    struct Slot
    {
        public Component Holder;
        public int Number;
    }

    sealed record Named(string Name, GameObject Thing);

    sealed class Card : Component
    {
        public Named[] Names = [];
        public FrameTask? Running;
        public Card? Friend;
        public GameObject? Outside;
        public readonly List<Transform> Parts = [];
        public Slot[] Slots = [];
        public Settings Own = new();
        public Version Asset = new(1, 2);
        public Action? Pressed;
        public int Presses;
        /// <summary>
        /// The copy gets null here, not "warm": a field marked so is left empty even though it has
        /// an initial value.
        /// </summary>
        [NotCopied] public string? Cache = "warm";

        public void Press() => Presses++;
    }

    [Fact]
    public void References_inside_lead_to_the_copy_and_assets_are_shared()
    {
        var outside = new GameObject("outside");
        var template = Templates.Build(() =>
        {
            var top = GameObject.WithRect("card");
            var card = top.AddComponent<Card>();
            var inner = GameObject.WithRect("inner", top.Transform).AddComponent<Card>();
            // The two cards point at each other, so the copier has to remember what it has already
            // copied or it would never come to an end.
            card.Friend = inner;
            inner.Friend = card;
            card.Outside = outside;
            card.Parts.Add(inner.Transform);
            card.Slots = [new Slot { Holder = inner, Number = 3 }];
            card.Names = [new("inner", inner.GameObject), new("outside", outside)];
            card.Running = Tween.Call(1, () => { });
            card.Own.Value = 7;
            // Pressed holds a method bound to inner and a lambda that captured it. Both must be
            // led to the copied inner, which then counts 1 + 10 = 11 while the original stays at
            // 0.
            card.Pressed = inner.Press;
            card.Pressed += () => inner.Presses += 10;
            return top;
        });
        var original = template.GetComponent<Card>()!;

        var copy = template.Copy().GetComponent<Card>()!;
        var copiedInner = copy.Transform.Children[0].GetComponent<Card>()!;
        copy.Pressed!();
        copy.Own.Value = 8;

        Assert.Same(copiedInner, copy.Friend);
        Assert.Same(copy, copiedInner.Friend);
        Assert.Same(outside, copy.Outside);
        Assert.Same(copiedInner.Transform, Assert.Single(copy.Parts));
        Assert.Same(copiedInner, copy.Slots[0].Holder);
        Assert.Equal(3, copy.Slots[0].Number);
        Assert.Same(copiedInner.GameObject, copy.Names[0].Thing);
        Assert.Same(outside, copy.Names[1].Thing);
        Assert.Null(copy.Running);
        Assert.Same(original.Asset, copy.Asset);
        Assert.Equal(11, copiedInner.Presses);
        Assert.Equal(0, original.Friend!.Presses);
        Assert.Equal(7, original.Own.Value);
        Assert.Null(copy.Cache);
        // A template is kept inactive, and its copy is switched on.
        Assert.True(copy.IsActiveAndEnabled && !original.GameObject.IsActive);
        copy.GameObject.DestroyNow();
        outside.DestroyNow();
    }

    [Fact]
    public void Rectangles_follow_their_parents_size_pivot_and_anchors()
    {
        var parent = GameObject.WithRect("parent").Rect.SetSize(200, 100);
        // The margins are left, bottom, right and top. The parent spans -100 to 100 and -50 to 50,
        // so the child begins at -90, -30 and measures 200 - 10 - 30 by 100 - 20 - 40.
        var child = GameObject.WithRect("child", parent).Rect.Fill(10, 20, 30, 40);
        // At(1, 1) ties the corner's own top right to that of its parent, here 70, 10. Less its
        // size of 20 by 10 that gives 50, 0.
        var corner = GameObject.WithRect("corner", child).Rect.At(1, 1).SetSize(20, 10);
        Assert.Equal(new Rect(-90, -30, 160, 40), child.WorldRect);
        Assert.Equal(new Rect(50, 0, 20, 10), corner.WorldRect);

        parent.Pivot = Vector2.Zero;
        parent.SetSize(300, 200);
        // With the pivot at zero the parent spans 0 to 300 and 0 to 200. The margins hold, and the
        // child grows to 260 by 140.
        Assert.Equal(new Rect(10, 20, 260, 140), child.WorldRect);
        Assert.Equal(new Rect(250, 150, 20, 10), corner.WorldRect);

        // Moving the lower left edge leaves the upper right at 270, 160, so the size grows by 10
        // and 20.
        child.OffsetMin = new(0, 0);
        Assert.Equal(new Rect(0, 0, 270, 160), child.WorldRect);
        corner.Position = new(100, 100, 0);
        // Position places the pivot, which is the top right here, so the rectangle begins 20 and
        // 10 before 100, 100.
        Assert.Equal(new Rect(80, 90, 20, 10), corner.WorldRect);
        parent.GameObject.DestroyNow();
    }

    [Fact]
    public void Hanging_somewhere_else_keeps_the_place_in_the_world_when_asked()
    {
        var a = new GameObject("a").Transform;
        a.LocalPosition = new(100, 0, 0);
        a.LocalAngle = 90;
        a.LocalScale = new(2, 2, 1);
        var child = new GameObject("child").Transform;
        child.LocalPosition = new(5, 6, 0);
        child.SetParent(a, keepWorldPlace: true);
        Assert.True(Vector3.Distance(new(5, 6, 0), child.Position) < 0.001f);
        // The parent doubles its children, so keeping the world scale at 1 means that the child's
        // own scale was halved.
        Assert.Equal(1, child.WorldScale.X, 3);
        child.SetParent(null);
        Assert.Equal(child.LocalPosition, child.Position);
        a.GameObject.DestroyNow();
        child.GameObject.DestroyNow();
    }
}
