/*
 * Assembles a text input from layers under one root: a ring that sticks out around it, the paper,
 * and a masked view with the hint and the typed text. The UIInputField sits on the root and is
 * handed the label, hint and paper, so these are made first. FieldRing ties the ring to focus:
 * onInputStateChanged calls Follow, which shows or hides it.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>Paper to write on, with a blue edge while the player does. It is as high as its lines need.</summary>
    /// <param name="hint">Stands in it while it is empty.</param>
    /// <param name="isOnPaper">Sunken, since paper on paper would not be seen.</param>
    public static UIInputField Field(Component parent, StringParamLoc hint, float width = Sizes.DialogRoom, int limit = 0, int lines = 1,
        float size = Letters.Body, bool isOnPaper = false)
    {
        const float padding = 40, edge = 8;
        // The margin is half of what Sizes.Small leaves beyond 1.364 times Letters.Body, whatever
        // size is. If lineHeight equals that product, a field of one line is exactly Sizes.Small
        // high; each further line adds one lineHeight.
        float lineHeight = size * (Look.Body.Font!.Ascent + Look.Body.Font.Descent), margin = (Sizes.Small - Letters.Body * 1.364f) / 2;
        var root = Group(parent, "Field").SetSize(width, lines * lineHeight + margin * 2);
        var ring = Inset(root, 100, 100, isLight: true).Fill(-edge, -edge, -edge, -edge).Tinted(Color.Hex(0x38A4FF)).Named("Ring");
        ring.BorderScale = 1.25f;
        var lit = ring.GameObject.AddComponent<UIWidget>(static light => (light.displayOnAwake, light.easeTime, light.easeOutTime) = (false, 0.1f, 0.1f));
        var paper = (isOnPaper ? Inset(root, 100, 100, isLight: true) : Row(root, Tone.Light)).Fill();
        // The paper takes the presses, as the label gives them up below.
        paper.RaycastTarget = true;

        // The view lies 32 in from the sides and the label 8 more, so text begins 40 in.
        var view = Group(root, "View").Fill(padding - edge, margin, padding - edge, margin);
        view.GameObject.AddComponent<Mask>();
        var placeholder = Note(view, hint, size, Look.SoftInk).Wide(1, lineHeight, edge).Named("Hint");
        var label = Group(view, "Text").Fill(edge, 0, edge, 0).GameObject.AddComponent<UIText>();
        (label.Style, label.FontSize, label.Color, label.RaycastTarget) = (Look.Body, size, Look.Ink, false);
        label.Alignment = placeholder.Alignment = TextAlignment.UpperLeft;

        var field = root.GameObject.AddComponent<UIInputField>(made =>
        {
            (made.textComponent, made.placeholder, made.TargetGraphic, made.characterLimit) = (label, placeholder, paper, limit);
            (made.caretWidth, made.selectionColor) = (5, Color.Hex(0x38A4FF, 0.45f));
            made.Colors = new(paper.Color, paper.Color, paper.Color, paper.Color.WithAlpha(0.5f));
            made.lineType = lines > 1 ? UIInputField.LineType.MultiLineNewline : UIInputField.LineType.SingleLine;
        });
        // Comes after the field because FieldRing needs it to read isFocused.
        field.onInputStateChanged.Add(root.GameObject.AddComponent<FieldRing>(made => (made.Field, made.Ring) = (field, lit)).Follow);
        return field;
    }

    sealed class FieldRing : Component
    {
        public UIInputField Field { get; set; } = null!;

        public UIWidget Ring { get; set; } = null!;

        public void Follow()
        {
            if (Ring != null)
                Ring.SetDisplay(Field.isFocused);
        }
    }
}
