using System.Numerics;
using System.Text;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>What the label shows, how it slides to keep the caret in view, and the caret and the selection behind it.</summary>
public partial class UIInputField
{
    /// <summary>Blinks a second; at 0 the caret stands still.</summary>
    public float caretBlinkRate = 0.85f;

    [NotCopied] Marks? marks;
    bool isCaretLit;
    double m_BlinkStartTime;
    string shownComposition = "";

    // How far the label has been moved from its own place.
    Vector2 scroll;

    public int caretWidth { get; set => field = Redrawn(value); } = 1;

    /// <summary>Without it, the caret has the label's colour.</summary>
    public bool customCaretColor { get; set => field = Redrawn(value); }

    public Color caretColor { get => customCaretColor || textComponent == null ? field : textComponent.Color; set => field = Redrawn(value); } =
        Color.Hex(0x323232);

    public Color selectionColor { get; set => field = Redrawn(value); } = Color.Hex(0xA8CEFF, 192 / 255f);

    /// <summary>The part of the label's space that can be seen.</summary>
    Rect View => textComponent!.Rect.Rect is var own ? own with { X = own.X - scroll.X, Y = own.Y - scroll.Y } : default;

    /// <summary>In the text as it is shown, where composed letters stand in place of the selection.</summary>
    int ShownCaret => shownComposition.Length > 0 ? SelectionStart + Math.Min(Keyboard.CompositionCursor, shownComposition.Length) : focus;

    public void ForceLabelUpdate() => UpdateLabel();

    public void MarkGeometryAsDirty() => marks?.SetVerticesDirty();

    public bool IsSelectionVisible() =>
        textComponent != null && View.Grown(1) is var view && view.Contains(CaretAt(anchor).Center) && view.Contains(CaretAt(focus).Center);

    protected void UpdateLabel()
    {
        if (textComponent == null)
            return;
        shownComposition = Composition;
        string full = shownComposition.Length > 0 ? m_Text[..SelectionStart] + shownComposition + m_Text[SelectionEnd..] : m_Text;
        bool isInUse = full.Length > 0 || isFocused;
        placeholder?.Enabled = !isInUse;
        inputPrefix?.Enabled = isInUse;
        (textComponent.IsMarkup, textComponent.Overflow, textComponent.Wrap) = (false, TextOverflow.Show, multiLine);
        textComponent.text = m_InputType == InputType.Password ? new(m_AsteriskChar, full.Length) : string.Concat(TextSteps.Signs(full).Select(Visible));
        if (!isFocused)
            ScrollTo(Vector2.Zero);
        ShowCaret();
    }

    /// <summary>Labels leave out an emoji that no font has. Here it takes room, so that it can be found and deleted.</summary>
    string Visible(string sign) =>
        Rune.TryGetRuneAt(sign, 0, out var first) && !first.IsBmp && !CanBeTyped(first) ? "\uFFFD".PadRight(sign.Length, '\u0001') : sign;

    void ShowCaret()
    {
        (isCaretLit, m_BlinkStartTime) = (true, Time.Unscaled);
        MarkGeometryAsDirty();
    }

    T Redrawn<T>(T value)
    {
        MarkGeometryAsDirty();
        return value;
    }

    Rect CaretAt(int place) => textComponent!.Between(textComponent!.LineOf(place), place, place) with { Width = caretWidth };

    /// <summary>Once a frame while it is edited.</summary>
    void FollowCaret()
    {
        if (shownComposition != Composition)
            UpdateLabel();
        var label = textComponent!;
        Rect box = label.Rect.Rect, caret = CaretAt(ShownCaret), end = CaretAt(label.Characters.Length);
        // No further than the text's end asks for, and then as far as the caret does.
        float x = Math.Max(Math.Min(Math.Max(scroll.X, Math.Min(0, box.Right - end.Right)), box.Right - caret.Right), box.X - caret.X);
        float y = Math.Min(Math.Max(Math.Min(scroll.Y, Math.Max(0, box.Y - end.Y)), box.Y - caret.Y), box.Top - caret.Top);
        ScrollTo(multiLine ? new(0, y) : new(x, 0));

        bool isLit = caretBlinkRate <= 0 || (Time.Unscaled - m_BlinkStartTime) * caretBlinkRate % 1 < 0.5;
        if (isLit != isCaretLit && !hasSelection)
            isCaretLit = Redrawn(isLit);
        marks ??= AddMarks(label);
        if (new RectTransformProperties(label.Rect) is var place && place != marks.Rect)
            place.CopyTo(marks.Rect);
        Keyboard.TypingArea = Rect.Between(InWorld(caret.Min), InWorld(caret.Max));

        Vector2 InWorld(Vector2 point) => Vector2.Transform(point, label.Transform.LocalToWorld);
    }

    void ScrollTo(Vector2 wanted)
    {
        textComponent!.Rect.AnchoredPosition += wanted - scroll;
        scroll = wanted;
    }

    Marks AddMarks(Label label)
    {
        var holder = GameObject.WithRect(Name + " Input Caret", label.Transform.Parent);
        holder.Transform.SetAsFirstSibling();
        holder.AddComponent<LayoutElement>().IgnoreLayout = true;
        return holder.AddComponent<Marks>(made => (made.Field, made.RaycastTarget) = (this, false));
    }

    void DrawMarks(Mesh mesh)
    {
        if (!isFocused || textComponent is not { } label)
            return;
        bool isComposing = shownComposition.Length > 0;
        int start = SelectionStart, end = isComposing ? start + shownComposition.Length : SelectionEnd;
        for (int line = label.LineOf(start); end > start && line <= label.LineOf(end - 1); line++)
        {
            var run = label.Between(line, start, end);
            mesh.AddRect(isComposing ? run with { Height = caretWidth } : run, default, isComposing ? caretColor : selectionColor);
        }
        if (isCaretLit && (isComposing || !hasSelection))
            mesh.AddRect(CaretAt(ShownCaret), default, caretColor);
    }

    /// <summary>The caret, the selection, or the line under letters that are being composed.</summary>
    sealed class Marks : Graphic
    {
        public UIInputField? Field { get; set; }

        protected override void BuildMesh(Mesh into) => Field?.DrawMarks(into);
    }
}
