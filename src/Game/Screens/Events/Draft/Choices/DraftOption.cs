/*
 * Gives the options of a draft their common body and behaviour: a toggle to choose them and an
 * animator to deal and hide them. A subclass builds itself on Frame, and its Initialize calls Join
 * before it fills in a hero or a relic. From then on a change of the toggle reaches the listener
 * in onSelectedChanged together with the index from Join. Unload drops the listener and hides the
 * option, so that it can be dealt again.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One of the few things that the draft offers at a time. It lies hidden until it is dealt.</summary>
public abstract class DraftOption : Component, IUnloadable
{
    public delegate void SelectionDelegate(int index, bool isSelected);

    [NotCopied] public SelectionDelegate? onSelectedChanged;
    public UIToggle toggle = null!;
    public Animator anim = null!;
    public string displayTrigger = "Display", resetTrigger = "Reset";

    int index_;

    public void SetIsInteractable(bool isInteractable) => toggle.buttonState = isInteractable ? ButtonState.Normal : ButtonState.Disabled;

    /// <summary>As a tap would.</summary>
    public void Select() => toggle.isOn = true;

    /// <summary>
    /// Takes effect from the Hidden state, the one with a transition for this trigger. An option
    /// that is already shown must go through Hide first.
    /// </summary>
    public void Display() => anim.SetTrigger(displayTrigger);

    public void Hide() => anim.SetTrigger(resetTrigger);

    public void OnToggleValueChanged(bool isOn) => onSelectedChanged?.Invoke(index_, isOn);

    public virtual void Unload()
    {
        onSelectedChanged = null;
        Hide();
    }

    /// <summary>
    /// Added on enabling and removed on disabling, so an option that is switched on again and again
    /// still reports each change once.
    /// </summary>
    protected override void OnEnabled() => toggle.onValueChanged.Add(OnToggleValueChanged);

    protected override void OnDisabled() => toggle.onValueChanged.Remove(OnToggleValueChanged);

    /// <summary>
    /// The option leaves its group before it is switched off, because a group that forbids
    /// switching off could otherwise keep it on. It joins the new group when it is already off, and
    /// so doesn't disturb a choice there.
    /// </summary>
    protected void Join(int index, UIToggleGroup toggleGroup)
    {
        (index_, toggle.toggleGroup) = (index, null);
        toggle.isOn = false;
        toggle.toggleGroup = toggleGroup;
    }

    /// <summary>What is offered goes on the face; a gold rim lies behind it while it is chosen.</summary>
    protected static T Frame<T>(float width, float height, out RectTransform face) where T : DraftOption, new()
    {
        var root = GameObject.WithRect("Option").Rect.SetSize(width, height);
        // The animator scales Dealt and not the root, so the option keeps its full size in the
        // layout while it is hidden.
        face = Build.Group(Build.Group(root, "Dealt").Fill(), "Face").Fill();
        // The rim is 40 larger both ways: behind a relic of 1380 by 380 it measures 1420 by 420.
        var toggle = Build.Choosable(face, Build.Row(face, Tone.Gold, height + 40, width + 40));
        var controller = new AnimatorController().Trigger("Reset").Trigger("Display");
        var hidden = controller.Base.State("Hidden", new Clip(0.1f).Scale("Dealt", Curve.Constant(0)));
        // Reset leads back to Hidden from any state, so an option can be hidden even halfway
        // through its entrance.
        controller.Base.Any.To(hidden, 0).When("Reset");
        hidden.To(controller.Base.State("Shown", new Clip(0.3f).Scale("Dealt", Motions.Pop(0.3f, over: 1.08f))), 0).When("Display");
        var anim = root.GameObject.AddComponent<Animator>(animator => animator.Controller = controller);
        return root.GameObject.AddComponent<T>(option => (option.toggle, option.anim) = (toggle, anim));
    }
}

/// <summary>A hero who may be picked.</summary>
public sealed class UIDraftEventUnitOption : DraftOption
{
    const float Width = 360;

    public UIUnitInfo unitInfo = null!;

    public void Initialize(int index, UIToggleGroup toggleGroup, PlayerUnitData playerUnit)
    {
        Join(index, toggleGroup);
        unitInfo.SetUnit(playerUnit);
    }

    public override void Unload()
    {
        base.Unload();
        unitInfo.Unload();
    }

    internal static UIDraftEventUnitOption Make()
    {
        // The height follows the proportions of the card templates, so changing Width scales the
        // whole card.
        var option = Frame<UIDraftEventUnitOption>(Width, Width * CardTemplates.Height / CardTemplates.Width, out var face);
        option.unitInfo = DraftCard.Make(face, Width, hasTooltip: false);
        return option;
    }
}

/// <summary>A relic that may be taken.</summary>
public sealed class UIDraftEventRelicOption : DraftOption
{
    const float Width = 1380, Height = 380, Indent = 340;

    public UIRelicInfo relicInfo = null!;

    public void Initialize(int index, UIToggleGroup toggleGroup, string relicId)
    {
        Join(index, toggleGroup);
        relicInfo.SetRelic(relicId);
    }

    public override void Unload()
    {
        base.Unload();
        relicInfo.Unload();
    }

    internal static UIDraftEventRelicOption Make()
    {
        // What is left for words beside the sign: 1380 - 340 = 1040, less one margin at the right.
        const float room = Width - Indent - Sizes.Margin;
        var option = Frame<UIDraftEventRelicOption>(Width, Height, out var face);
        var paper = Build.Row(face, Tone.Light, Height, Width);
        var words = Build.Paragraph(paper, "", room, Look.Ink).Size(room, 210).At(0, 1).Place(Indent, -140);
        words.MinFontSize = Letters.Caption * 0.8f;
        // The sign sits at 170, the middle of the indent that the words leave free.
        option.relicInfo = Build.RelicInfo(paper, Build.Group(paper, "Sign").SetSize(248, 248).FromLeft(Indent / 2),
            Build.InkTitle(paper, "", Letters.Heading, room).At(0, 1).Place(Indent, -48), words);
        return option;
    }
}
