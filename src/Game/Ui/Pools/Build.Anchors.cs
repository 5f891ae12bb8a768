/*
 * Builds the anchors that take in pooled elements, and the templates of several of those elements.
 * Each template method is registered under the pool's bundle with the name of an ObjectType
 * member, so an anchor's type and its template meet by that name. A method with several
 * registrations gets the name and varies one build by it. Pieces of the kit need a parent to be
 * built on, so Alone lends them one and makes them roots.
 */
using Orvane.Engine;
using Orvane.Mordrel.Anim;
using Orvane.UI.MetaUI;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>An empty place for one element of a shared pool; what comes into it arrives with a bounce if it has one.</summary>
    public static UIAnchor Anchor(Component parent, ObjectType type = ObjectType.None, float width = 100, float height = 100) =>
        Group(parent, $"Anchor {type}").SetSize(width, height).GameObject.AddComponent<UIAnchor>(anchor =>
            (anchor.poolObjectType, anchor.animateOnAddChild) = (type, true));

    /// <summary>The place for a badge with a number, on the upper right corner of its parent.</summary>
    public static UIAnchor AttentionAnchor(Component parent) => Anchor(parent, ObjectType.AttentionWithCount, 84, 84).At(1, 1).Place(16, 16);

    /// <summary>One of the kit's pieces as the root of a template.</summary>
    public static Component Alone(Func<Component, Component> make)
    {
        // A throwaway parent, needed only while the piece is built.
        var bench = GameObject.WithRect("Bench");
        var piece = make(bench.Rect);
        // The piece must leave the bench before the bench is destroyed, or it would go with it.
        piece.Transform.SetParent(null);
        bench.DestroyNow();
        return piece;
    }

    /// <summary>A clock that rocks while something is waited for.</summary>
    public static RectTransform Spinner(Component parent)
    {
        var place = Group(parent, "Spinner").SetSize(96, 96);
        // The animator sits on the place and turns the icon inside it, so the place itself stays
        // still for layout.
        Rock(place, Icon(place, Look.Piece("Clock"), 96));
        return place;
    }

    /// <summary>
    /// The clock must lie under the holder, because the clip finds it by name.
    /// </summary>
    static void Rock(Component holder, Image clock)
    {
        var rocking = new AnimatorController();
        // Renaming the image to Body gives the clip its target. The angle goes from -14 at 0 s to
        // 14 at 0.6 s and back to -14 at 1.2 s, so the loop closes without a jump.
        rocking.Base.State("Rock", new Clip(1.2f).Loop().Move(clock.Named("Body").Name, AnimatedProperty.Angle, Curve.Through(0, -14, 0.6f, 14, 1.2f, -14)));
        holder.GameObject.AddComponent<Animator>().Controller = rocking;
    }

    /// <summary>
    /// The asset name comes from nameof, so renaming the enum member renames the asset as well.
    /// </summary>
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.WaitSpinner))]
    static GameObject PooledSpinner() => Alone(Spinner).GameObject;

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.TimerPanel)), Template(UIObjectPoolManager.Bundle, nameof(ObjectType.TimerAnimated))]
    static GameObject PooledClock(string name)
    {
        // The label is taken from the finished piece, since its Icon is what Rock needs to turn.
        var chip = Alone(static bench => Clock(bench)).GetComponent<GoodsLabel>()!;
        // Both timers are built alike; only TimerAnimated gets the rocking, and TimerPanel has no
        // animator added here.
        if (name == nameof(ObjectType.TimerAnimated))
            Rock(chip, chip.Icon);
        return chip.GameObject;
    }

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.NewTextIcon))]
    static GameObject PooledNewTag() => Alone(static bench => Tag(bench, Tone.Red, "Chat/NewLines", Letters.Caption)).GameObject;

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.HighlightRect)), Template(UIObjectPoolManager.Bundle, nameof(ObjectType.HighlightPulse))]
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.SelectionMarker))]
    static GameObject PooledGlow(string name)
    {
        var glow = Alone(Glow);
        // The three share one glow. It breathes for HighlightPulse and stands still for
        // HighlightRect and SelectionMarker.
        glow.GetComponent<Breathing>()!.Enabled = name == nameof(ObjectType.HighlightPulse);
        return glow.GameObject;
    }

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.StaticImage))]
    static GameObject PooledPicture()
    {
        var picture = GameObject.WithRect(nameof(ObjectType.StaticImage)).Rect.Fill().GameObject;
        // The picture keeps its proportions within the filled area and takes no touches, so they
        // reach what lies beneath.
        picture.AddComponent<Image>(static image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        picture.AddComponent<OrvAssetSpriteRenderer>();
        picture.AddComponent<Animator>().Controller = AnimPresets.GetAnimPreset(AnimPresets.Anchor);
        return picture;
    }

    /// <summary>Says that something has risen or fallen, and nods that way.</summary>
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ArrowUp)), Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ArrowDown))]
    static GameObject PooledArrow(string name)
    {
        // This one flag picks the piece, the colour and the direction of the nod, so they cannot
        // disagree.
        bool isUp = name == nameof(ObjectType.ArrowUp);
        var root = GameObject.WithRect(name).Rect.Fill();
        // The arrow is a child of the root, so its nod does not move the root that the pool hands
        // out.
        var arrow = Picture(root, Look.Piece(isUp ? "Arrow_Up" : "Arrow_Down")).Fill();
        (arrow.PreserveAspect, arrow.Color) = (true, Color.Hex(isUp ? 0x8DF56Bu : 0xFF5C5Cu));
        arrow.GameObject.AddComponent<AnimSimple>(nod =>
        {
            // The height goes from 0 to 12 for up, or -12 for down, and back to 0, so each round
            // ends where the next begins.
            nod.loop = nod.animateLocalPos = nod.useAnchorPos = true;
            (nod.duration, nod.localPosY) = (0.8f, Curve.Through(0, 0, 0.5f, isUp ? 12 : -12, 1, 0));
        });
        return root.GameObject;
    }
}
