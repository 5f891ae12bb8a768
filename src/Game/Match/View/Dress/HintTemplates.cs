/*
 * Builds the signs that appear over heroes during a move. Attacker, Strong, Weak and Missing start
 * from Hint, which gives them a root, a "Body" to fill and one shared controller: it pops the body
 * in, lets it pulse, and on "Hide" fades it and releases the object to its pool. ExtraMove stands
 * apart, with a clip of its own that ends by destroying the object.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>The signs that stand on the heroes while a tile is held. Told to "Hide", each fades and goes back to its pool.</summary>
static class HintTemplates
{
    public const string Bundle = "matchboard/prefabs";

    const float BadgeSize = 94;

    /// <summary>Clear of the neighbour's element, which is close to the shoulder, and below the opponent's name.</summary>
    static readonly Vector2 badgePlace = new(56, 110);

    /// <summary>
    /// Shared by the signs made through Hint, so a change here alters them all.
    /// </summary>
    static readonly AnimatorController motion = Motion();

    /// <summary>This hero strikes with the tile.</summary>
    [Template(Bundle, "VFX_UnitTileElement")]
    static GameObject Attacker()
    {
        var (root, body) = Hint("VFX_UnitTileElement");
        var dress = root.AddComponent<ElementDress>();
        dress.Tint(Build.Picture(body, Look.Effect("Ring_Soft"), 380), pale: 0.2f).Material = Material.Additive;
        // The red picture is only the one it is built with; the dress gets the name without the
        // element's suffix.
        dress.Picture(Build.Picture(body, Look.Tile("Element_R"), BadgeSize).Place(badgePlace.X, badgePlace.Y), "Element");
        return root;
    }

    [Template(Bundle, "VFX_ElementStrong")]
    static GameObject Strong() => Verdict("VFX_ElementStrong", Tone.Green, "Arrow_Up");

    [Template(Bundle, "VFX_ElementWeak")]
    static GameObject Weak() => Verdict("VFX_ElementWeak", Tone.Grey, "Arrow_Down");

    [Template(Bundle, "VFX_UnitTileElementMissing")]
    static GameObject Missing()
    {
        var (root, body) = Hint("VFX_UnitTileElementMissing");
        var plate = Build.Panel(body, Tone.Light, 620, 132);
        // Lets touches through to what lies behind the plate, which is wide enough to cover other
        // things.
        plate.RaycastTarget = false;
        var text = Build.InkTitle(plate, "").Fill(40, 16, 40, 8);
        // The text is built empty; whoever shows the sign finds it under this key to fill it in.
        root.AddComponent<ObjectData>().SetData("Text", text.GameObject, force: true);
        return root;
    }

    [Template(Bundle, "VFX_ExtraMove")]
    static GameObject ExtraMove()
    {
        const float length = 1.2f;
        var root = GameObject.WithRect("VFX_ExtraMove").Rect.SetSize(10, 10);
        Build.Headline(root, "Matchboard/ExtraMove", maxWidth: Sizes.Half).GameObject.AddComponent<CanvasGroup>();
        var controller = new AnimatorController();
        // Rises evenly and starts to fade at 0.9 seconds, when it has covered 90 of its 120 units.
        // The object is destroyed at the end, not released as in Motion.
        controller.Base.State("Rise", new Clip(length)
            .Scale("Text", Motions.Pop(0.3f)).Move("Text", AnimatedProperty.Y, Curve.Linear(0, 120, length))
            .Move("Text", Motions.Alpha, Curve.Steps(0, 1, 0.9f, 1, length, 0)).At(length, static sign => sign.Destroy()));
        root.GameObject.AddComponent<Animator>().Controller = controller;
        return root.GameObject;
    }

    /// <summary>An arrow at an enemy's shoulder: the tile hurts this one more, or less.</summary>
    static GameObject Verdict(string name, Tone tone, string arrow)
    {
        var (root, body) = Hint(name);
        var badge = Build.Picture(body, Look.Piece($"RoundButton_{tone}"), BadgeSize).Place(badgePlace.X, badgePlace.Y);
        Build.Picture(badge, Look.Piece(arrow), 62).Place(0, 5);
        return root;
    }

    /// <summary>
    /// The controller scales and fades "Body" by name, which leaves the root's own position and
    /// scale to whoever places the sign. Contents therefore belong in the body.
    /// </summary>
    static (GameObject Root, RectTransform Body) Hint(string name)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(10, 10);
        var body = Build.Group(root, "Body").SetSize(10, 10);
        body.GameObject.AddComponent<CanvasGroup>();
        root.GameObject.AddComponent<Animator>().Controller = motion;
        return (root.GameObject, body);
    }

    static AnimatorController Motion()
    {
        const float fading = 0.18f;
        var controller = new AnimatorController().Ornament().Trigger("Hide");
        var show = controller.Base.State("Show", new Clip(0.2f).Scale("Body", Motions.Pop(0.2f, from: 0.6f, over: 1.1f)));
        var stay = controller.Base.State("Stay", new Clip(0.8f).Scale("Body", Curve.Through(0, 1, 0.4f, 1.05f, 0.8f, 1)).Loop());
        // The release sits at the very end of the fade; if this clip were cut short, the sign
        // would not return to its pool.
        var hide = controller.Base.State("Hide", new Clip(fading)
            .Move("Body", Motions.Alpha, Curve.Linear(1, 0, fading)).At<GameObjectPoolChild>(fading, static child => child.Release()));
        show.To(stay, 0);
        // Only Stay leads to Hide, so a sign cannot begin to fade before its pop of 0.2 seconds is
        // over.
        stay.To(hide, 0.05f).When("Hide");
        return controller;
    }
}
