/*
 * Builds the signs, pooled icons and motions with which buffs and minions are shown. Row makes the
 * view and gives it two pools, filled by PlainIcon and MinionIcon; both start from Icon, which
 * nests root, Body and Sign and attaches the one controller that all icons share. Sign separately
 * makes the picture that is later put into an icon. The clips find their targets by path, so the
 * names given in Icon and the paths in MakeMotion must change together.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>The dress of buffs, minions and relics: a white sign on a plate whose colour says whether it is good news.</summary>
static class BuffTemplates
{
    const string Signs = Buff.IconBundle;
    /// <summary>
    /// Serves both as the length of the leaving clip and as the delay before an icon goes back to
    /// its pool, so the two cannot drift apart.
    /// </summary>
    const float Leaving = 0.18f;

    static readonly AnimatorController motion = MakeMotion();

    public static BuffIconsView Row(RectTransform place) => place.GameObject.AddComponent<BuffIconsView>(row =>
    {
        row.minionIconPool = Build.Pool(UnitViewTemplate.Spot(place, "Minions", 0, 0), MinionIcon);
        row.buffIconPool = Build.Pool(UnitViewTemplate.Spot(place, "Signs", 0, 0), PlainIcon);
    });

    /// <summary>As it comes it is a relic's, the only kind that is shown without asking the buff.</summary>
    [Template(Signs, "BuffIconMissing"), Template(Signs, "MinionIconMissing"), Template(Signs, "BuffIconCounterattack"), Template(Signs, "alarm-clock")]
    [Template(Signs, "armor-downgrade"), Template(Signs, "armor-upgrade"), Template(Signs, "bleeding-wound"), Template(Signs, "blindfold")]
    [Template(Signs, "boxing-glove-surprise"), Template(Signs, "brick-wall"), Template(Signs, "broken-arrow"), Template(Signs, "broken-heart")]
    [Template(Signs, "broken-shield"), Template(Signs, "bullseye"), Template(Signs, "burning-eye"), Template(Signs, "charm")]
    [Template(Signs, "checked-shield"), Template(Signs, "crossed-swords"), Template(Signs, "dam"), Template(Signs, "dodging"), Template(Signs, "droplets")]
    [Template(Signs, "fangs"), Template(Signs, "flame"), Template(Signs, "guards"), Template(Signs, "healing"), Template(Signs, "heart-beats")]
    [Template(Signs, "heart-plus"), Template(Signs, "hood"), Template(Signs, "linked-rings"), Template(Signs, "megaphone"), Template(Signs, "microphone")]
    [Template(Signs, "muscle-up"), Template(Signs, "paw-print"), Template(Signs, "poison-bottle"), Template(Signs, "riposte")]
    [Template(Signs, "round-shield"), Template(Signs, "sandwich"), Template(Signs, "scroll-quill"), Template(Signs, "shield-echoes")]
    [Template(Signs, "silenced"), Template(Signs, "spell-book"), Template(Signs, "teacher"), Template(Signs, "towel"), Template(Signs, "turtle-shell")]
    [Template(Signs, "wine-glass"), Template(Signs, "bee"), Template(Signs, "butterfly"), Template(Signs, "plastic-duck")]
    [Template(Signs, "acoustic-megaphone"), Template(Signs, "banana-peel"), Template(Signs, "barrel"), Template(Signs, "binoculars")]
    [Template(Signs, "cactus"), Template(Signs, "cake-slice"), Template(Signs, "chopsticks"), Template(Signs, "coffee-cup"), Template(Signs, "drum")]
    [Template(Signs, "firework-rocket"), Template(Signs, "ladle"), Template(Signs, "love-letter"), Template(Signs, "match-tip")]
    [Template(Signs, "metal-plate"), Template(Signs, "shirt"), Template(Signs, "three-friends"), Template(Signs, "trowel"), Template(Signs, "wooden-chair")]
    static GameObject Sign(string name)
    {
        // The name is used twice, for the object and for the picture looked up on it, so each
        // template name must also be a picture's name.
        var root = GameObject.WithRect(name).Rect.Fill();
        var plate = Build.Picture(root, Look.Buff("Plate_Relic")).Fill();
        plate.Kind = ImageKind.Simple;
        // The sign takes 80 percent of the plate each way, from 0.1 to 0.9 across and from 0.12 to
        // 0.92 in height, which puts its middle at 0.52.
        var sign = Build.Picture(root, Look.Buff(name)).Fill().Rect;
        (sign.AnchorMin, sign.AnchorMax) = (new(0.1f, 0.12f), new(0.9f, 0.92f));
        // The settings keep hold of the plate, so that it can be changed after the template is
        // made.
        root.GameObject.AddComponent<BuffIconSettings>().plate = plate;
        return root.GameObject;
    }

    static BuffIcon PlainIcon()
    {
        var icon = Icon<BuffIcon>(68);
        // Hung on Body, the container's parent, and not on the sign: it pops and fades with the
        // whole icon but stays steady while the sign pulses before expiring.
        icon.turnText = Build.Number(icon.container.Parent!, 1, Letters.Caption).Place(22, -18);
        return icon;
    }

    static BuffMinionIcon MinionIcon()
    {
        var icon = Icon<BuffMinionIcon>(88);
        icon.lifeBar = Build.Bar(icon.container.Parent!, "Green", 92, 26).Trailing().Place(0, -46);
        return icon;
    }

    static T Icon<T>(float size) where T : BuffIcon, new()
    {
        var root = UnitViewTemplate.Loose(typeof(T).Name);
        var body = UnitViewTemplate.Spot(root, "Body", 0, 0);
        // Unseen until the Display trigger starts the clip that raises this alpha.
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        return root.GameObject.AddComponent<T>(icon =>
        {
            icon.container = Build.Group(body, "Sign").SetSize(size, size);
            // A second group, for the Ending layer alone. It lets the sign pulse without touching
            // the alpha of Body, which the base layer drives.
            icon.container.GameObject.AddComponent<CanvasGroup>();
            icon.anim = root.GameObject.AddComponent<Animator>(static animator => animator.Controller = motion);
            (icon.poolChild, icon.releaseDelay) = (root.GameObject.AddComponent<GameObjectPoolChild>(), Leaving);
        });
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Trigger("Display").Trigger("Hide").Trigger("OnHit").Bool("IsExpiring").Float("TeamSide");
        var away = controller.Base.State("Away");
        // The icon is fully opaque after 0.06 s, overshoots to 1.9 times its size at 0.12 s, dips
        // to 0.92 and settles at 1.
        var shown = controller.Base.State("Shown", new Clip(0.4f)
            .Scale("Body", Curve.Through(0, 0.4f, 0.12f, 1.9f, 0.3f, 0.92f, 0.4f, 1))
            .Move("Body", Motions.Alpha, Curve.Linear(0, 1, 0.06f)));
        var leaving = controller.Base.State("Leaving", new Clip(Leaving)
            .Scale("Body", Curve.Through(0, 1, 0.06f, 1.25f, Leaving, 0.3f))
            .Move("Body", Motions.Alpha, Curve.Linear(1, 0, Leaving)));
        // Leads from any state, so an icon taken up again is shown whatever it was doing before.
        // Hide, in contrast, works only from Shown.
        controller.Base.Any.To(shown, 0).When("Display");
        shown.To(leaving, 0).When("Hide");
        leaving.To(away, 0);

        // A layer of its own, so that the pulse can run during the entrance or a blow.
        var ending = controller.Layer("Ending");
        var lasting = ending.State("Lasting");
        // Starts and ends at alpha 1, with 0.55 halfway, so the loop has no jump.
        var expiring = ending.State("Expiring", new Clip(1.2f).Move("Body/Sign", Motions.Alpha, Curve.Through(0, 1, 0.6f, 0.55f, 1.2f, 1)).Loop());
        lasting.To(expiring).When("IsExpiring");
        expiring.To(lasting).When("IsExpiring", isOn: false);

        var blows = controller.Layer("Blows");
        blows.State("Still");
        // TeamSide blends between the two shakes: 0, the top side, starts from a swing of 24 and
        // 1, the bottom side, from -24.
        blows.Any.To(blows.State("Hit", Shaken(1)).BlendTo(Shaken(-1), "TeamSide"), 0).When("OnHit");
        return controller;

        // Only the shift is mirrored by way; the turn of 20 is the same for both sides.
        static Clip Shaken(float way) => new Clip(0.35f)
            .Move("Body", AnimatedProperty.Y, Motions.Wobble(0.35f).Times(24 * way))
            .Move("Body", AnimatedProperty.Angle, Motions.Wobble(0.35f).Times(20));
    }
}
