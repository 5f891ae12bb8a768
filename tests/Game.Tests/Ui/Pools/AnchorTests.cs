/*
 * Checks how anchors borrow elements from a shared pool, hand them on and give them back, and how
 * they replace elements made from a template. Each test builds its anchors under Root and compares
 * what an anchor believes (hasChild) with what the pool or the element itself says. The pool
 * manager is a static instance, so its in-use count outlives a single anchor.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Game.Tests.Ui;

[Collection(SharedState.Name)]
public class AnchorTests : OnCanvas
{
    sealed class Counted : Component, IUnloadable
    {
        public int unloads;

        public void Unload() => unloads++;
    }

    /// <summary>
    /// Reads the live pool, which must already exist when this is called; the tests add a badge
    /// first.
    /// </summary>
    static int BadgesInUse => UIObjectPoolManager.instance.GetPool(ObjectType.AttentionWithCount)!.inUseCount;

    [Fact]
    public void One_pooled_element_fits_every_anchor_whatever_was_done_to_it()
    {
        UIAnchor small = Build.AttentionAnchor(Root), large = Build.Anchor(Root, ObjectType.AttentionWithCount, 300, 200);
        var badge = small.AddOrGetChild<UIAttention>()!;
        var counted = badge.GameObject.AddComponent<Counted>();
        Assert.Same(badge, small.AddOrGetChild<UIAttention>());
        FrameLoop.Run(0.1);
        // Leaves the badge with a place and size of its own, which the next anchor has to undo.
        badge.Place(40, 40);
        small.RemoveChild();
        // Giving the badge back unloads its components once and takes it out of the count.
        Assert.Equal((false, 1, 0), (small.hasChild, counted.unloads, BadgesInUse));

        Assert.Same(badge, large.AddOrGetChild<UIAttention>());
        FrameLoop.Run(0.5);
        var rect = badge.GameObject.Rect;
        // The same badge now fills the 300 by 200 anchor, with no trace of the 40 by 40 it was
        // given before.
        Assert.Equal((new Vector2(300, 200), Vector2.Zero, Vector3.One), (rect.Size, rect.AnchoredPosition, rect.LocalScale));
    }

    [Fact]
    public void An_element_has_one_anchor_until_its_pool_takes_it_back()
    {
        UIAnchor first = Build.AttentionAnchor(Root), second = Build.Anchor(Root);
        var bond = first.AddChild()!;
        first.MoveChild(second);
        Assert.Equal((false, second), (first.hasChild, bond.anchor));
        // The release starts at the pool, not at the anchor, so the anchor has to learn that its
        // child is gone.
        UIObjectPoolManager.instance.GetPool(ObjectType.AttentionWithCount)!.ReleaseAll();
        Assert.False(second.hasChild);
    }

    [Fact]
    public void A_screen_that_is_destroyed_leaves_the_pool_whole()
    {
        var anchor = Build.AttentionAnchor(Root);
        anchor.AddChild();
        anchor.GameObject.DestroyNow();
        Assert.True(Build.AttentionAnchor(Root).AddChild()!.IsActiveAndEnabled);
        // The badge of the destroyed anchor no longer counts; only the new one does.
        Assert.Equal(1, BadgesInUse);
    }

    [Fact]
    public void What_came_from_a_template_stays_for_the_same_and_goes_for_another()
    {
        var anchor = Build.Anchor(Root);
        anchor.SetPrefab(new(UIObjectPoolManager.Bundle, "ArrowUp"));
        var arrow = anchor.AddChild()!;
        // A second value with the same bundle and name counts as the same template, so the child
        // stays.
        anchor.SetPrefab(new(UIObjectPoolManager.Bundle, "ArrowUp"));
        Assert.True(anchor.hasChild);
        anchor.SetPrefab(new(UIObjectPoolManager.Bundle, "ArrowDown"));
        FrameLoop.Run(0.05);
        Assert.True(arrow.IsDestroyed && !anchor.hasChild);
    }

    [Fact]
    public void A_spawner_without_any_wait_stops_at_its_number()
    {
        var anchors = Enumerable.Range(0, 5).Select(_ => Build.AttentionAnchor(Root)).ToArray();
        // With no wait at all, only maxCount holds the spawner back: five anchors are free and
        // three get a child.
        Add<GameObjectRandomSpawner>(s => (s.anchors, s.maxCount, s.checkTime, s.minTimeToSpawn, s.maxTimeToSpawn) = (anchors, 3, 0, 0, 0));
        FrameLoop.Run(0.5);
        Assert.Equal(3, anchors.Count(anchor => anchor.hasChild));
    }
}
