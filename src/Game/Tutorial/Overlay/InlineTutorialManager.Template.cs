/*
 * Builds in code the tutorial overlay and its pointing hand, each under the bundle and asset name
 * in its Template attribute. Make fills the fields that the rest of InlineTutorialManager uses
 * without null checks, so a new one of that kind has to be set here too. Prefab refers to the
 * overlay and pointerPrefab to the hand, which is created later, when first needed.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona;

/// <summary>Over all screens and the status bar, and under alerts.</summary>
public sealed partial class InlineTutorialManager
{
    public const string Bundle = "tutorial/prefabs";

    const string Asset = "TutorialOverlay", HandAsset = "TutorialPointer";

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var root = GameObject.WithRect(Asset);
        root.Layer = Layer.UI;
        var overlay = root.AddComponent<InlineTutorialManager>();
        overlay.tutorialCanvas = root.AddComponent<Canvas>(static canvas =>
            (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayer.Foreground, UIStage.InputBlockerOrder - 100));
        overlay.everything = root.AddComponent<CanvasGroup>();
        overlay.spotlight = Build.Group(overlay, "Spotlight").Fill().GameObject.AddComponent<UI.MetaUI.Spotlight>().Tinted(Look.Ink);
        // The dimming covers the screen, so it must let presses through to the control it leaves
        // lit.
        overlay.spotlight.RaycastTarget = false;
        (overlay.highlightWidget, overlay.highlightPool) = Marks(overlay, "Highlights", MakeFrame);
        (overlay.arrowWidget, overlay.arrowPool) = Marks(overlay, "Arrows", MakeArrow);
        overlay.contentRect = Build.Group(overlay, "Content").Fill();
        overlay.headSpeechBubble = Build.PlacedBubble(overlay, "HeadBubble", "Hero_Vaella");
        overlay.fullFigureSpeechBubble = Build.FigureBubble(overlay);
        // FindHost searches for this tag, which makes this group a home for the hand when the
        // caller names no parent.
        Build.Group(overlay, "Hand").Fill().GameObject.Tag = PointerHostTag;
        overlay.pointerPrefab = new(Bundle, HandAsset);
        return root;
    }

    [Template(Bundle, HandAsset)]
    static GameObject MakeHand()
    {
        var holder = GameObject.WithRect("Holder");
        var hand = Build.TutorialHand(holder.Rect);
        // Detached before the holder is destroyed, so that the hand does not go with it.
        hand.Transform.SetParent(null);
        holder.Destroy();
        return hand.GameObject;
    }

    /// <summary>
    /// Pairs a widget, which shows and hides the whole group, with a pool for the marks inside it.
    /// The group starts hidden and does not block presses.
    /// </summary>
    static (UIWidget, UIObjectPool) Marks(Component overlay, string name, Func<Component> make)
    {
        var room = Build.Group(overlay, name).Fill();
        return (room.GameObject.AddComponent<UIWidget>(static widget =>
            (widget.displayOnAwake, widget.deactivateOnHide, widget.blockRaycasts, widget.easeTime) = (false, false, false, 0.2f)), Build.Pool(room, make));
    }

    static Component MakeFrame()
    {
        var frame = GameObject.WithRect("Frame").AddComponent<FollowRectTransform>(static follower =>
            (follower.useWorldSpace, follower.isStaticSize, follower.followCanvasGroup) = (true, false, false));
        Build.Picture(frame, Look.Piece("Outline_Glow")).Fill(-40, -40, -40, -40).Tinted(Look.Gold);
        return frame;
    }

    /// <summary>It points up, and its tip is its place.</summary>
    static Component MakeArrow()
    {
        var arrow = GameObject.WithRect("Arrow").Rect;
        // The icon is 160 high and sits 80 below the origin, which puts its tip at 0. When
        // TakeArrow turns the arrow, it therefore swings round the tip and still points at the
        // same place.
        Build.Icon(arrow, Look.Piece("Arrow_Up"), 160).Place(0, -80).Tinted(Look.Gold).Arriving(from: 0.3f);
        return arrow;
    }
}
