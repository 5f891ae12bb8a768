/*
 * Builds the end screen's prefab in code and fills in the fields that the other half of the class
 * works with. Make lays out a page with the bench plate, the score and the home button, and gives
 * the page an animator whose states come from Motion. Names tie the parts together: the clips find
 * "Bench" and "Home" below the page, and the ceremony asks for the states "Playing" and
 * "DonePlaying", so a name must change in both places.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>The opponent's bench on a plate, the score below it, and the way home.</summary>
public sealed partial class UIPvPEndGame
{
    public static OrvAssetPrefab Prefab => new(BattleCeremony.Bundle, "Overlay_PvPEndGame");

    [Template(BattleCeremony.Bundle, "Overlay_PvPEndGame")]
    static GameObject Make()
    {
        // These values replace the slower defaults of the fields, such as a wait of 4 seconds that
        // becomes 0.4.
        var screen = Build.Overlay<UIPvPEndGame>("Overlay_PvPEndGame");
        (screen.dimBackground, screen.blurPreviousLayer) = (false, false);
        (screen.ceremonyWaitTime, screen.ceremonyDuration, screen.backgroundFadeStartTime, screen.backgroundFadeTime) = (0.4f, 0.35f, 0, 0.4f);
        var page = Build.Group(screen, "Page").Fill();
        var animator = page.GameObject.AddComponent<Animator>(static made => made.Controller = Motion());
        screen.ceremonyAnim = page.GameObject.AddComponent<AnimCallback>(callback => callback.toControl = animator);

        var plate = Build.Patch(page, Tone.Dark, Sizes.Column, 760).Place(0, 300).Named("Bench");
        Build.Ribbon(plate, Tone.Purple, "MatchCombat/Benched", 1000).At(0.5f, 1).Place(0, 62);
        screen.anchorPvPUnits = Build.Anchor(plate, width: Sizes.Column, height: 360).Place(0, 40);
        screen.anchorPvPUnits.prefab = new(Templates.Build(static () => UIPvPUnits.Make(GameObject.WithRect("Team").Transform).GameObject));
        screen.numKillsText = Build.Chip(plate, new(Look.Piece("Sign_Attack"), 0), Letters.Title).FromBottom(130).Number;
        screen.unitBGVfxPools = [Marks(screen, static root => Build.Light(root, Look.Short, 520, 600))];
        screen.unitFGVfxPools = [Marks(screen, static root => Build.Icon(root, Look.Piece("Sign_Attack"), 200).Tinted(Look.Gold).Arriving(from: 2))];

        // It has the same place as the score. It starts hidden and is shown only while the result
        // is missing, and the score appears only once there is one.
        screen.loadingPanel = Build.Title(page, "MatchCombat/Counting").Place(0, -280).GameObject;
        screen.loadingPanel.SetActive(false);
        var score = Build.Chip(page, Goods.Thing("Trophy", 0), Letters.Shout).Place(0, -280);
        // The sign is always written except for zero: 12 gives +12, -7 gives -7 and 0 gives 0.
        score.Number.format = "{0:+0;-0;0}";
        screen.scoreText = score.Number.Counting().GetComponent<UITextIntAnim>()!;
        screen.scorePanel = score.GameObject.AddComponent<UIWidget>(static widget => (widget.displayOnAwake, widget.easeTime) = (false, 0.15f));
        screen.homeButton = Build.Button(page, Tone.Gold, "MatchCombat/Onward", null, Sizes.Half, Sizes.Large).Place(0, -640).Named("Home");
        return screen.GameObject;
    }

    /// <summary>
    /// The pool calls the function for each new mark, so dress must build a complete picture below
    /// the bare root it is given.
    /// </summary>
    static UIObjectPool Marks(Component screen, Action<Component> dress) => Build.Pool(Build.Group(screen, "Marks"), () =>
    {
        var root = GameObject.WithRect("Mark").Rect;
        dress(root);
        return root;
    });

    static AnimatorController Motion()
    {
        var motion = new AnimatorController();
        // A scale of zero hides the bench and the button until "Playing" pops them up, the button
        // 0.15 seconds after the bench.
        var unseen = Curve.Constant(0);
        motion.Base.State("Waiting", new Clip(0).Move("Bench", AnimatedProperty.Scale, unseen).Move("Home", AnimatedProperty.Scale, unseen));
        motion.Base.State("Playing", new Clip(0.5f).Pops("Bench", 0, 1.06f).Pops("Home", 0.15f)).To(motion.Base.State("DonePlaying"), 0);
        return motion;
    }
}
