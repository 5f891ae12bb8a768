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

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.StaticImage))]
    static GameObject PooledPicture()
    {
        var picture = GameObject.WithRect(nameof(ObjectType.StaticImage)).Rect.Fill().GameObject;
        picture.AddComponent<Image>(static image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        picture.AddComponent<OrvAssetSpriteRenderer>();
        picture.AddComponent<Animator>().Controller = AnimPresets.GetAnimPreset(AnimPresets.Anchor);
        return picture;
    }

    /// <summary>Says that something has risen or fallen, and nods that way.</summary>
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ArrowUp)), Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ArrowDown))]
    static GameObject PooledArrow(string name)
    {
        bool isUp = name == nameof(ObjectType.ArrowUp);
        var root = GameObject.WithRect(name).Rect.Fill();
        var arrow = Picture(root, Look.Piece(isUp ? "Arrow_Up" : "Arrow_Down")).Fill();
        (arrow.PreserveAspect, arrow.Color) = (true, Color.Hex(isUp ? 0x8DF56Bu : 0xFF5C5Cu));
        arrow.GameObject.AddComponent<AnimSimple>(nod =>
        {
            nod.loop = nod.animateLocalPos = nod.useAnchorPos = true;
            (nod.duration, nod.localPosY) = (0.8f, Curve.Through(0, 0, 0.5f, isUp ? 12 : -12, 1, 0));
        });
        return root.GameObject;
    }
}
