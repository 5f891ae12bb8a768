/*
 * Builds the object trees and animator controllers of three kinds of speech bubble. The public
 * methods all go through Bubble, which nests Tip, Body and paper under a root and adds the
 * components that drive them; each method then wires the fields that its own speech type needs.
 * The clips find their objects by path, so the names "Tip", "Body" and "Speaker" have to agree
 * between the trees and the controllers.
 */
using Orvane.Animation;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>The three speech bubbles. Each spans its parent, which should span the screen, and is unseen until it has something to say.</summary>
public static partial class Build
{
    /// <summary>
    /// Made once and shared between bubbles, so a change to one of these controllers reaches every
    /// bubble that uses it.
    /// </summary>
    static readonly AnimatorController speaking = MakeSpeaking(hasFigure: false), speakingInPerson = MakeSpeaking(hasFigure: true), nodding = MakeNodding();

    /// <param name="speaker">The art of a hero whose head it shows, if any.</param>
    public static SpeechBubble PlacedBubble(Component parent, string name, string? speaker = null)
    {
        // The four parts meet at the origin and reach 100,000 each way, so SpeechBubble finds a
        // corner for any place on a screen: (-200, 300) falls in topLeft.
        const float far = 100_000, head = 184;
        // With a head, the text's left inset grows from 64 to 64 + 184 = 248 to clear the picture.
        // The paper grows by 160 only, so the text is 848 wide instead of 872.
        var (bubble, balloon) = Bubble<SpeechBubble>(Group(parent, name), speaking, speaker == null ? 1000 : 1160, speaker == null ? 0 : head);
        if (speaker != null)
            Picture(balloon.paper, Look.Hero(speaker, "Icon"), head, head).FromLeft(head / 2 + 32);
        (bubble.speechBubbleTransform, bubble.speechBubbleAnim) = (balloon.Transform, bubble.animatorTriggerCallback.animator);
        (bubble.topLeft, bubble.topRight) = (new(-far, 0, far, far), new(0, 0, far, far));
        (bubble.botLeft, bubble.botRight) = (new(-far, -far, far, far), new(0, -far, far, far));
        return bubble;
    }

    /// <param name="distance">From the hero's place to the tail's tip.</param>
    public static BattleUnitSpeechBubble HeroBubble(Component parent, float distance = 170)
    {
        var (bubble, balloon) = Bubble<BattleUnitSpeechBubble>(Group(parent, "HeroBubble"), speaking, 1000);
        (bubble.speechBubbleTransform, bubble.speechBubbleAnim, balloon.distance) = (balloon.Transform, bubble.animatorTriggerCallback.animator, distance);
        return bubble;
    }

    /// <summary>A hero steps in front of the dimmed screen, which takes no presses meanwhile.</summary>
    public static UnitSpeechBubble FigureBubble(Component parent)
    {
        var root = Group(parent, "FigureBubble");
        Fade(root, Look.Veil.WithAlpha(0.35f), Look.Veil.WithAlpha(0.92f)).Fill().RaycastTarget = true;
        var stand = Group(root, "Speaker").FromBottom(600);
        var figure = UnitImage(Group(stand, "Step"), UIUnitImage.UiType.FullFigure, 860);
        var (bubble, balloon) = Bubble<UnitSpeechBubble>(root, speakingInPerson, 1240, fontSize: Letters.Heading);
        balloon.FromBottom(1060);
        // Bubble turns raycast blocking off; this kind needs it back on, because its veil has to
        // catch the presses.
        bubble.widget.blockRaycasts = true;
        var name = Title(Inset(figure, 440, 96).FromBottom(0), "", Letters.Label, 400);
        var caption = name.GameObject.AddComponent<UIUnitInfoName>(info => info.nameText = name);
        bubble.uiUnitInfo = stand.GameObject.AddComponent<UIUnitInfoList>(parts => parts.list = [figure, caption]);
        bubble.speechBubbleAnim = bubble.animatorTriggerCallback.animator;
        return bubble;
    }

    /// <summary>
    /// The clips scale Body while Balloon places the paper and tail inside it, so animation and
    /// layout don't overwrite each other. Balloon sits on Tip because it measures from its own
    /// object's position.
    /// </summary>
    static (T Speech, Balloon Paper) Bubble<T>(RectTransform root, AnimatorController motions, float width, float indent = 0, float fontSize = Letters.Label)
        where T : FloatMessage, new()
    {
        var top = root.Fill().GameObject;
        // The root must stay active while hidden: FloatMessage starts waiting lines in OnUpdate,
        // and its OnDisabled stops the speech.
        top.AddComponent<UIWidget>(widget =>
            (widget.displayOnAwake, widget.deactivateOnHide, widget.blockRaycasts, widget.easeTime, widget.easeOutTime) = (false, false, false, 0.15f, 0.15f));
        var tip = Group(root, "Tip").SetSize(0, 0);
        var body = Group(tip, "Body").SetSize(0, 0);
        var paper = Picture(body, Look.Piece("Bubble"), width, 232).Named("Paper");
        var tail = Picture(body, Look.Piece("Bubble_Tail")).Rect;
        // The pivot is the pointed end, which lets Balloon turn the tail over at that point when
        // the paper lies below.
        tail.Pivot = new(0.5f, 0);
        var words = Body(paper, "", width, fontSize).Tinted(Look.Ink).Fill(64 + indent, 40, 64, 40);
        var more = Group(paper, "More").Pin(1, 0, -84, 4);
        Icon(Inset(more, 88, 88), Look.Piece("Arrow_Right"), 56).GameObject.AddComponent<Animator>().Controller = nodding;

        var animator = top.AddComponent<Animator>();
        animator.Controller = motions;
        var triggers = top.AddComponent<AnimatorTriggerCallback>(made => made.animator = animator);
        var speech =
            top.AddComponent<T>(made => (made.messageText, made.interruptIndicator, made.animatorTriggerCallback) = (words, more.GameObject, triggers));
        return (speech, tip.GameObject.AddComponent<Balloon>(made => (made.speech, made.paper, made.tail) = (speech, paper.Rect, tail)));
    }

    static AnimatorController MakeSpeaking(bool hasFigure)
    {
        const string body = "Tip/Body";
        // One controller serves several bubble classes, so it declares the parameters of them all,
        // whichever a class sets.
        var controller = new AnimatorController().Trigger("Show").Trigger("Next").Trigger("Leave")
            .Bool("IsTop").Bool("IsLeft", true).Float("LeftRight").Float("TeamSide", 1).Float("UnitLoc");
        var hidden = controller.Base.State("Hidden", new Clip(0).Move(body, AnimatedProperty.Active, Curve.Constant(0)), FloatMessage.HiddenTag);
        var arriving = controller.Base.State("Arriving", new Clip(0.28f).Scale(body, Motions.Pop(0.28f, 0.3f, 1.06f)));
        var shown = controller.Base.State("Shown", null, FloatMessage.ShownTag);
        var leaving = controller.Base.State("Leaving", new Clip(0.1f).Scale(body, Curve.Through(0, 1, 0.1f, 0.2f)));
        controller.Base.Any.To(arriving, 0).When("Show");
        // Arriving needs these ways out too, since a tap can cut the wait for it short and the
        // next trigger then comes before Shown.
        foreach (var state in (AnimatorState[])[arriving, shown])
        {
            state.To(leaving, 0).When("Next");
            state.To(leaving, 0).When("Leave");
        }
        arriving.To(shown, 0).AtEnd();
        leaving.To(hidden, 0).AtEnd();
        if (!hasFigure)
            return controller;

        // Speaker and Tip get the same X, so the bubble stays with the figure on either side.
        controller.Layer("Side").State("Standing", StandingAt(-340)).BlendTo(StandingAt(340), "LeftRight");
        return controller;

        static Clip StandingAt(float x) =>
            new Clip(0).Move("Speaker", AnimatedProperty.X, Curve.Constant(x)).Move("Tip", AnimatedProperty.X, Curve.Constant(x));
    }

    static AnimatorController MakeNodding()
    {
        var controller = new AnimatorController();
        // The numbers are pairs of time and value: still until 1, out to 10 at 1.15 and 1.45, back
        // to 0 at 1.3 and 1.6. It ends where it starts, so the loop doesn't jump.
        controller.Base.State("Nod", new Clip(1.6f).Loop().Move("", AnimatedProperty.X, Curve.Through(0, 0, 1, 0, 1.15f, 10, 1.3f, 0, 1.45f, 10, 1.6f, 0)));
        return controller;
    }
}
