using System.Text;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>The selection, and what keys do to it and to the text.</summary>
public partial class UIInputField : IUpdateSelectedHandler
{
    public enum EditState { Continue = 0, Finish = 1 }

    // The focus is the end that moves. Neither ever stands inside a sign.
    int anchor, focus;

    public int caretPosition
    {
        get => selectionFocusPosition;
        set => selectionAnchorPosition = selectionFocusPosition = value;
    }

    /// <summary>While letters are being composed, both ends count them and cannot be set.</summary>
    public int selectionAnchorPosition
    {
        get => anchor + Composition.Length;
        set => Select(Composition.Length > 0 ? anchor : value, focus);
    }

    public int selectionFocusPosition
    {
        get => focus + Composition.Length;
        set => Select(anchor, Composition.Length > 0 ? focus : value);
    }

    bool hasSelection => anchor != focus;

    int SelectionStart => Math.Min(anchor, focus);

    int SelectionEnd => Math.Max(anchor, focus);

    string Composition => isFocused && !readOnly ? Keyboard.Composition : "";

    public string GetSelectedString() => m_Text[SelectionStart..SelectionEnd];

    public void SelectAll() => Select(m_Text.Length, 0);

    public void MoveTextStart(bool shift) => MoveTo(0, shift);

    public void MoveTextEnd(bool shift) => MoveTo(m_Text.Length, shift);

    public void ProcessEvent(KeyStroke stroke) => KeyPressed(stroke);

    /// <summary>Half of a pair never is; the whole pair can be typed if a font has it.</summary>
    public bool IsValidChar(char c) => Rune.TryCreate(c, out var whole) && CanBeTyped(whole);

    public virtual void Append(char input) => Append(input.ToString());

    /// <summary>Takes the place of the selection, as far as fonts, rules and limit let it; listeners hear of it once.</summary>
    public virtual void Append(string input)
    {
        if (readOnly)
            return;
        int start = SelectionStart, place = start;
        string edited = m_Text.Remove(place, SelectionEnd - place);
        // Some programs copy letter and accent apart, where fonts have them as one. Halves of a pair must go before that.
        string whole = string.Concat(input.EnumerateRunes()).Normalize();
        foreach (string typed in TextSteps.Signs(multiLine ? whole.ReplaceLineEndings("\n") : OnOneLine(whole)))
        {
            string sign = Checked(edited, place, typed);
            if (sign.Length == 0 || !typed.EnumerateRunes().All(CanBeTyped) || Accents.AreHeaped(edited[..place] + sign))
                continue;
            if (m_CharacterLimit > 0 && edited.Length + sign.Length > m_CharacterLimit)
                break;
            edited = edited.Insert(place, sign);
            // The rules for a minus ask where the caret is.
            anchor = focus = place += sign.Length;
        }
        if (place > start)
            Edit(edited, place);
    }

    public virtual void OnUpdateSelected(PointerEventData eventData)
    {
        if (!isFocused)
            return;
        eventData.IsUsed = true;
        for (int i = 0; i < Keyboard.Strokes.Count && isFocused; i++)
        {
            var stroke = Keyboard.Strokes[i];
            if (KeyPressed(stroke) == EditState.Continue)
                continue;
            DeactivateInputField(true);
            if (stroke.Key == Key.Enter)
                onEnterKey.Raise();
        }
    }

    protected EditState KeyPressed(KeyStroke stroke)
    {
        if (stroke.Text is { } typed)
            Append(typed);
        // The keys are the composer's until it is done.
        if (stroke.Text != null || Composition.Length > 0)
            return EditState.Continue;

        // Some keyboards reach their third level with control and alt together.
        bool shift = stroke.Shift, byWord = stroke.Command, isShortcut = stroke.Command && !shift && !RawInput.IsDown(Key.Alt);
        bool collapses = hasSelection && !shift;
        switch (stroke.Key)
        {
            case Key.Backspace: Erase(Before(byWord)); break;
            case Key.Delete: Erase(After(byWord)); break;
            case Key.Home: MoveTextStart(shift); break;
            case Key.End: MoveTextEnd(shift); break;
            case Key.Left: MoveTo(collapses ? SelectionStart : Before(byWord), shift); break;
            case Key.Right: MoveTo(collapses ? SelectionEnd : After(byWord), shift); break;
            case Key.Up: MoveTo(OnOtherLine(collapses ? SelectionStart : focus, -1), shift); break;
            case Key.Down: MoveTo(OnOtherLine(collapses ? SelectionEnd : focus, 1), shift); break;
            case Key.A when isShortcut: SelectAll(); break;
            case Key.C when isShortcut: Copy(); break;
            case Key.V when isShortcut: Append(clipboard); break;
            case Key.X when isShortcut:
                Copy();
                Erase(focus);
                break;
            case Key.Tab: Append('\t'); break;
            case Key.Enter when m_LineType == LineType.MultiLineNewline: Append('\n'); break;
            case Key.Enter or Key.Escape:
                wasCanceled = stroke.Key == Key.Escape;
                return EditState.Finish;
        }
        return EditState.Continue;
    }

    bool CanBeTyped(Rune sign) => sign.Value is '\t' or '\n' || !Rune.IsControl(sign) && textComponent?.Font?.CanShow(sign.Value) == true;

    int Before(bool byWord) => byWord ? TextSteps.PreviousWord(m_Text, focus) : TextSteps.Previous(m_Text, focus);

    int After(bool byWord) => byWord ? TextSteps.NextWord(m_Text, focus) : TextSteps.Next(m_Text, focus);

    void MoveTo(int place, bool extends) => Select(extends ? anchor : place, place);

    void Select(int from, int to)
    {
        (anchor, focus) = (TextSteps.Snap(m_Text, from), TextSteps.Snap(m_Text, to));
        ShowCaret();
    }

    void Copy()
    {
        if (hasSelection)
            clipboard = m_InputType == InputType.Password ? "" : GetSelectedString();
    }

    /// <summary>The selection, or without one all from the caret to this place.</summary>
    void Erase(int upTo)
    {
        var (start, end) = hasSelection ? (SelectionStart, SelectionEnd) : (Math.Min(focus, upTo), Math.Max(focus, upTo));
        if (!readOnly && end > start)
            Edit(m_Text.Remove(start, end - start), start);
    }

    void Edit(string edited, int caret)
    {
        m_Text = edited;
        Select(caret, caret);
        SendOnValueChangedAndUpdateLabel();
    }
}
