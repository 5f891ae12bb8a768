/*
 * Tests how deep a copy goes: which objects a copied component gets for its own, which it shares,
 * and where its handlers lead. Template builds an inactive original and lets the test fill it, and
 * CopyOf hangs a copy under top, so that Dispose clears the copies away with it. Holder offers
 * many containers, since each needs its own way of copying.
 */
using System.Text;

namespace Orvane.Engine.Tests;

public sealed class DeepCopyTests : IDisposable
{
    sealed class Helper
    {
        public readonly Signal Changed = new();
        public readonly List<Transform> Parts = [];
        public int Count;

        public void Raise() => Count++;
    }

    sealed record Inner(Transform Part);

    sealed record Outer(Inner Inner);

    sealed class Fragile : ICopied
    {
        public object Copy() => throw new InvalidOperationException();
    }

    sealed class Holder : Component
    {
        public readonly Helper Own = new();
        public readonly Signal Pressed = new();
        public readonly List<Helper> Helpers = [new()];
        public readonly Dictionary<Helper, Transform> ByHelper = [];
        public readonly SortedDictionary<string, Transform> Sorted = [];
        public readonly LinkedList<Transform> Chain = [];
        public readonly Transform?[,] Grid = new Transform?[2, 2];
        public readonly StringBuilder Text = new("a");
        public readonly Material Material = new("UI/Default");
        [Shared] public readonly Helper Common = new();
        public Helper? Handed;
        public Outer? Nested;
        public Fragile? Fragile;
    }

    readonly GameObject top = new("top");

    public void Dispose() => top.DestroyNow();

    static Holder Template(Action<Holder> dress) => Templates.Build(() => new GameObject("holder").AddComponent(dress).GameObject).GetComponent<Holder>()!;

    Holder CopyOf(Holder original) => original.GameObject.Copy(top.Transform).GetComponent<Holder>()!;

    [Fact]
    public void A_copy_has_its_own_of_all_that_a_template_reaches()
    {
        var original = Template(h =>
        {
            (h.Handed, h.Nested) = (h.Helpers[0], new(new(h.Transform)));
            h.Grid[1, 1] = h.Sorted["a"] = h.ByHelper[h.Handed] = h.Transform;
            h.Chain.AddLast(h.Transform);
        });
        var copy = CopyOf(original);
        copy.Text.Append('b');
        copy.Own.Parts.Add(copy.Transform);

        // The lookup by copy.Handed works only if the dictionary was filled anew with the copied
        // helpers as keys, since Helper is hashed by reference.
        Assert.All([copy.Grid[1, 1], copy.Sorted["a"], copy.ByHelper[copy.Handed!], copy.Chain.First!.Value, copy.Nested!.Inner.Part],
            t => Assert.Same(copy.Transform, t));
        Assert.Same(copy.Helpers[0], copy.Handed);
        Assert.NotSame(original.Handed!.Changed, copy.Handed!.Changed);
        Assert.Equal("a", original.Text.ToString());
        Assert.Empty(original.Own.Parts);
        // A Material is an asset and Common is marked Shared, so both stay the same object in the
        // copy.
        Assert.Same(original.Material, copy.Material);
        Assert.Same(original.Common, copy.Common);
    }

    [Fact]
    public void Wiring_follows_what_was_copied_and_leaves_the_rest_alone()
    {
        var service = new Helper();
        var original = Template(h =>
        {
            var parts = h.Helpers[0].Parts;
            h.Pressed.Add(h.Helpers[0].Changed.Raise);
            h.Pressed.Add(h.Helpers[0].Raise);
            h.Pressed.Add(() => parts.Add(h.Transform));
            // The holder reaches service only through this handler, so it is not copied, and the
            // copy still calls the same one.
            h.Pressed.Add(service.Raise);
        });
        var copy = CopyOf(original);
        // Added to the copy alone: if the copied Pressed still raised the original's signal,
        // copy.Own.Count would stay 0.
        copy.Helpers[0].Changed.Add(copy.Own.Raise);
        copy.Pressed.Raise();

        Assert.Equal((1, 1, 1, 0), (copy.Own.Count, copy.Helpers[0].Count, service.Count, original.Helpers[0].Count));
        Assert.Same(copy.Transform, Assert.Single(copy.Helpers[0].Parts));
    }

    [Fact]
    public void The_copy_of_a_living_object_shares_only_what_that_was_handed()
    {
        // This object is itself a copy and no longer a template, and it is given Handed and Nested
        // from outside after it was made.
        var living = CopyOf(Template(static _ => { }));
        (living.Handed, living.Nested) = (new(), new(new(living.Transform)));
        var copy = CopyOf(living);

        Assert.Same(living.Handed, copy.Handed);
        Assert.NotSame(living.Own.Parts, copy.Own.Parts);
        // Nested was handed over too, but its Part points into the copied object, so the records
        // around it are made anew to lead to the new Transform.
        Assert.Same(copy.Transform, copy.Nested!.Inner.Part);
    }

    [Fact]
    public void A_copy_that_fails_does_not_spoil_the_next()
    {
        Assert.Throws<InvalidOperationException>(() => CopyOf(Template(static h => h.Fragile = new())));
        // The exception leaves in the middle of a copy. Nothing remembered from that one may
        // remain, or this one would start from it.
        Assert.NotNull(CopyOf(Template(static _ => { })));
    }

    [Fact]
    public void A_shared_clip_cannot_call_the_template_that_was_being_built() =>
        Assert.Throws<InvalidOperationException>(() => Template(h => new Clip(1).At(0, _ => h.Own.Raise())));
}
