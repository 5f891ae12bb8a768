/*
 * Drives a text input field the way a player would, with keys, taps, drags, the clipboard and
 * composed letters, and compares what it holds, shows and raises. Most tests get a field from
 * Editing, which taps it so that it has the focus and all its text is selected. They then act
 * through Finger or Keyboard and compare Marked, which writes the caret or the selection into the
 * text. Tests of events record them with Note and read them with Heard, which also empties the
 * record. Gap turns a character index into a world point for the tests that use the pointer.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using ContentType = Orvane.UI.UIInputField.ContentType;

namespace Orvane.Game.Tests.Ui.TextEntry;

public sealed class InputFieldTests : WidgetTest
{
    /// <summary>
    /// One visible sign made of three emoji and two joiners, eight UTF-16 units in all. A caret or
    /// a Backspace that went by char would stop inside it or leave a piece behind.
    /// </summary>
    const string Family = "👨‍👩‍👧";

    /// <param name="keys">Apart by blanks; + is shift, ^ is control, and what is no key's name is typed.</param>
    /// <param name="expected">With | for the caret, or [ and ] around the selection.</param>
    [Theory]
    [InlineData("hello", "x", "x|")]
    [InlineData("hello world", "End Left Left Left ^Left", "hello |world")]
    [InlineData("hello world", "End Left Left Left ^Left ^Left", "|hello world")]
    [InlineData("hello world", "Home ^+Right", "[hello ]world")]
    [InlineData("hello world", "Home ^+Right Right +End Left", "hello |world")]
    [InlineData("hello world", "Home ^+Right ^X End ^V", "worldhello |")]
    [InlineData("hello world", "End ^Backspace Backspace Home Delete Backspace", "|ello")]
    [InlineData("ab", "^C Down Tab ^V ^A", "[abab]")]
    [InlineData("ab", "^C End ^C Up ^V", "ab|ab")]
    [InlineData("a" + Family + "b", "End Left Backspace", "a|b")]
    [InlineData("a" + Family + "b", "Home Right Delete", "a|b")]
    [InlineData("e\u0301" + Family, "Home Right +Right", "e\u0301[" + Family + "]")]
    [InlineData("", "a\uE123\u007Fb", "ab|")]
    public void KeysEditAsOnADesktop(string start, string keys, string expected)
    {
        var field = Editing(start);
        // The case of the first letter after ^ and + decides: "^+Right" becomes Key.Right with
        // shift and control, "x" is typed. A capital can therefore not be typed here, and a
        // misspelt key name throws in Enum.Parse. For "Home ^+Right ^X End ^V" on "hello world",
        // "hello " is selected and cut, "world" stays, and the paste at its end gives "worldhello
        // |".
        foreach (string word in keys.Split(' '))
            if (char.IsUpper(word.TrimStart('^', '+')[0]))
                Finger.Type(Enum.Parse<Key>(word.TrimStart('^', '+')), word.Contains('+'), word.Contains('^'));
            else
                Finger.Type(word);
        Assert.Equal(expected, Marked(field));
    }

    /// <summary>
    /// The same string goes in by three routes and must come out alike. "-1-2a.3" as an integer
    /// keeps only the leading minus and the digits, "-123"; as a decimal, "-1.5.2" keeps its first
    /// point and loses the second.
    /// </summary>
    [Theory]
    [InlineData(ContentType.IntegerNumber, "-1-2a.3", "-123")]
    [InlineData(ContentType.DecimalNumber, "-1.5.2", "-1.52")]
    [InlineData(ContentType.Alphanumeric, "a é_1", "a1")]
    [InlineData(ContentType.Name, " jOHN  o'Neil's 2", "John O'Neils ")]
    [InlineData(ContentType.EmailAddress, "a..b+c@d@e (f)", "a.b+c@def")]
    public void TypedPastedAndSetTextsObeyTheSameRules(ContentType kind, string given, string kept)
    {
        var field = Editing("");
        field.contentType = kind;
        // One letter at a time, so that a letter is judged against what was kept before it, while
        // the paste below hands over the whole string at once.
        foreach (char letter in given)
            Finger.Type(letter.ToString());
        Assert.Equal(kept, field.text);
        UIInputField.clipboard = given;
        // Selecting everything first makes the paste replace the typed text; otherwise it would be
        // added to it.
        Finger.Type(Key.A, command: true);
        Finger.Type(Key.V, command: true);
        Assert.Equal(kept, field.text);
        field.text = given;
        Assert.Equal(kept, field.text);
    }

    [Fact]
    public void WhatIsAboutToBeReplacedForbidsNothing()
    {
        // The tap in Editing has selected the whole "1.5", so whatever is accepted next replaces
        // it.
        var field = Editing("1.5");
        field.contentType = ContentType.DecimalNumber;
        Finger.Type("x");
        Assert.Equal("[1.5]", Marked(field));
        // A second point would be refused in "1.5", but the one already there lies in the
        // selection and is about to go. The refused "x" before it must leave both text and
        // selection alone.
        Finger.Type(".");
        Assert.Equal(".|", Marked(field));
    }

    [Fact]
    public void TheLimitNeverCutsASignAndAPasteBringsNoLineBreaks()
    {
        // With room for five, the paste keeps "abc": line breaks, tab and null are dropped, and
        // the family needs eight units where two are left. "def" then fits only as "de", and "g"
        // changes nothing and so raises nothing. In the assigned text the emoji takes two units,
        // which would make six, so it is left out whole and "abcd" remains.
        var field = Editing("", limit: 5);
        field.onValueChanged.Add(Note);
        Clipboard.Text = "a\r\n\tb\0c" + Family;
        Finger.Type(Key.V, command: true);
        Finger.Type("def");
        Finger.Type("g");
        field.text = "abcd🙂";
        Assert.Equal("abc abcde abcd", Heard());
    }

    /// <summary>Accents may come apart from their letters, some of which the fonts have only as one.</summary>
    [Theory]
    [InlineData("a\u2603\u273Bb\u202Ec\uD83D", "abc")]
    [InlineData("ve\u0302lo", "v\u00EAlo")]
    [InlineData("o\u0301\u0301\u0301\u0301k", "k")]
    public void WhatCannotBeTypedCannotBePastedEither(string pasted, string kept)
    {
        var field = Editing("");
        Clipboard.Text = pasted;
        Finger.Type(Key.V, command: true);
        Assert.Equal(kept, field.text);
    }

    [Fact]
    public void MarkupIsShownAsTypedAndASecretIsNeitherShownNorCopied()
    {
        var field = Editing("");
        Finger.Type("<b>a</b><size=900>");
        // Characters holds what is laid out as letters, so tags that were taken as markup would be
        // missing from it.
        Assert.Equal("<b>a</b><size=900>", field.textComponent!.Characters.ToString());
        (field.text, field.contentType, Clipboard.Text) = ("soup", ContentType.Password, "old");
        // The clipboard starts as "old", so a copy that was merely ignored would fail too: copying
        // from a password has to replace what was there.
        Finger.Type(Key.A, command: true);
        Finger.Type(Key.C, command: true);
        Assert.Equal(("****", ""), (field.textComponent.Text, Clipboard.Text));
    }

    [Fact]
    public void ComposedLettersAreShownAtTheCaretAndKeepTheKeysUntilTheyAreDone()
    {
        var field = Editing("caf!");
        field.caretPosition = 3;
        // The pending accent is shown at caret 3, between f and the exclamation mark, but is not
        // yet in field.text. Backspace and Enter belong to the composition meanwhile, so they
        // neither delete the f nor end the editing.
        Keyboard.ReportComposition("´", 1);
        Finger.Type(Key.Backspace);
        Finger.Type(Key.Enter);
        Assert.Equal(("caf!", "caf´!", true), (field.text, field.textComponent!.Text, field.isFocused));
        // An empty report ends the composition. It has to come before the finished letter, which
        // then goes in as ordinary typing and takes the accent's place on screen.
        Keyboard.ReportComposition("", 0);
        Finger.Type("é");
        Assert.Equal(("café|!", "café!"), (Marked(field), field.textComponent.Text));
    }

    [Theory]
    [InlineData("enter", true, "new ended")]
    [InlineData("escape", true, "old ended")]
    [InlineData("elsewhere", true, "new ended")]
    [InlineData("elsewhere", false, "ended")]
    [InlineData("button", false, "ended new ended")]
    [InlineData("off", true, "ended")]
    [InlineData("covered", true, "ended")]
    public void EachEndSubmitsOrNot(string how, bool submitOnDeselect, string heard)
    {
        // Built here and not by Editing, because the old text, submitOnDeselect and the button
        // have to be set before the tap begins the editing.
        var field = Copied<UIInputField>(root => Build.Field(root, ""));
        (field.text, field.submitOnDeselect, field.submitButton) = ("old", submitOnDeselect, Build.Button(Root, Tone.Blue, "Word/Ok").Place(0, 400));
        Finger.Tap(field);
        Finger.Type("new");
        Assert.NotNull(Keyboard.TypingArea);
        // Listening starts only after the tap and the typing, so that just the events of the end
        // are heard.
        field.onEndEdit.Add(Note);
        field.onInputStateChanged.Add(() => Note(field.isFocused ? "began" : "ended"));
        // The lambdas put the action off until end() runs. Enter submits "new" and Escape gives
        // "old" back. Leaving submits only with submitOnDeselect, while switching the field off or
        // making its canvas group not interactable submits nothing even with it. With the button,
        // the field first ends without submitting, and then the button submits "new" and a second
        // "ended" follows.
        Action end = how switch
        {
            "enter" => () => Finger.Type(Key.Enter),
            "escape" => () => Finger.Type(Key.Escape),
            "elsewhere" => () => Finger.Tap(new Vector2(0, -600)),
            "button" => () => Finger.Tap(field.submitButton),
            "off" => () => field.GameObject.SetActive(false),
            _ => () => Root.GameObject.AddComponent<CanvasGroup>().Interactable = false,
        };
        end();
        Frames(2);
        Assert.Equal(heard, Heard());
        Assert.Null(Keyboard.TypingArea);
    }

    /// <summary>
    /// Opens a dialog that holds one input field and waits until it has settled, so that taps meet
    /// it in its final place.
    /// </summary>
    UIOverlay OpenForm()
    {
        var dialog = Create(() =>
        {
            var frame = Build.Dialog<UIOverlay>("Form", "Word/Info");
            Build.Field(frame.Room, "");
            return frame.Screen;
        });
        dialog.Open();
        Settle();
        return dialog;
    }

    [Fact]
    public void UnderAMessageThatComesUpItTakesNoMoreKeys()
    {
        var field = OpenForm().GameObject.GetComponentInChildren<UIInputField>()!;
        // Both events are listened to, so the empty Heard at the end shows that Enter went to the
        // message, and that losing the focus to it submitted nothing. The typed "so" stays in the
        // field.
        field.onEnterKey.Add(() => Note("sent"));
        field.onEndEdit.Add(Note);
        Finger.Tap(field);
        Finger.Type("so");
        PopupMessageManager.PopupMessage("Soup", "More?", "Yes");
        Settle();
        Finger.Type("up");
        Finger.Type(Key.Enter);
        Finger.Tap("Accept");
        Settle();
        Assert.Equal(("so", false, ""), (field.text, field.isFocused, Heard()));
    }

    [Fact]
    public void EscapeEndsTheEditingFirstAndClosesTheDialogNext()
    {
        var dialog = OpenForm();
        // With the field focused, the first Escape is used up by the editing and must not reach
        // the dialog. Only the second one closes it.
        Finger.Tap("Field");
        Finger.Type(Key.Escape);
        Assert.True(dialog.isOpen);
        Finger.Type(Key.Escape);
        Assert.False(dialog.isOpen);
    }

    [Fact]
    public void TheMousePlacesTheCaretSelectsAndTakesWords()
    {
        var field = Editing("hello wide world");
        Settle();
        Finger.Tap(Gap(field, 2));
        Assert.Equal("he|llo wide world", Marked(field));
        // Settle keeps one gesture apart from the next. The last two taps have none between them
        // and so count as a double tap, which selects the word around index 8.
        Settle();
        // The drag runs backwards, from 13 to 3, so the anchor lies behind the focus. Marked puts
        // them in order and shows the ten characters between.
        Finger.Press(Gap(field, 13));
        Finger.MoveTo(Gap(field, 3));
        Finger.Release();
        Assert.Equal("hel[lo wide wo]rld", Marked(field));
        Settle();
        Finger.Tap(Gap(field, 8));
        Finger.Tap(Gap(field, 8));
        Assert.Equal("hello [wide] world", Marked(field));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void ALongTextFollowsTheCaretAndADragBeyondTheEdge(int lines)
    {
        // Fourteen times fourteen characters and thirteen blanks make 209, too many for the box in
        // either layout. The start and the end can thus not be visible together, and which one is
        // tells where the text has scrolled.
        var field = Editing(string.Join(' ', Enumerable.Repeat("soup and bread", 14)), lines: lines);
        var box = field.GameObject.Rect.WorldRect;
        Finger.Type(Key.End);
        Assert.True(box.Contains(Gap(field, field.text.Length)) && !box.Contains(Gap(field, 0)));
        Finger.Type(Key.Home);
        Assert.True(box.Contains(Gap(field, 0)) && !box.Contains(Gap(field, field.text.Length)));
        Settle();
        Finger.Press(Gap(field, 5));
        // The pointer rests outside the box and is not moved again. The selection must still grow
        // to the end while the finger is down, so the release comes only after the wait.
        Finger.MoveTo(new(box.Right + 50, box.Y - 50));
        Finger.WaitUntil(() => field.GetSelectedString() == field.text[5..]);
        Finger.Release();
    }

    [Fact]
    public void UpAndDownKeepTheColumnAndEnterBreaksTheLine()
    {
        var field = Editing("1234\n1\n1234", lines: 3);
        // Index 10 is column 3 of the last line. Up stops behind the only character of the short
        // line, and the second Up starts from that column 1, giving "1|234". Enter breaks there,
        // and shift with Down selects from the start of "234" to the start of the next line.
        field.caretPosition = 10;
        Finger.Type(Key.Up);
        Assert.Equal("1234\n1|\n1234", Marked(field));
        Finger.Type(Key.Up);
        Finger.Type(Key.Enter);
        Finger.Type(Key.Down, shift: true);
        Assert.Equal("1\n[234\n]1\n1234", Marked(field));
    }

    [Fact]
    public void ABlinkingCaretMakesNoGarbage()
    {
        Editing("hello").MoveTextEnd(false);
        // The first ninety frames let one-time allocations happen before the count is read. The
        // same number of frames is then measured, on this thread alone.
        Frames(90);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(90);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Anchor and focus may come in either order, so the smaller is the start. The closing bracket
    /// goes in first, because an opening one would shift the end by one.
    /// </summary>
    static string Marked(UIInputField field)
    {
        int start = Math.Min(field.selectionAnchorPosition, field.selectionFocusPosition), length = field.GetSelectedString().Length;
        return length == 0 ? field.text.Insert(start, "|") : field.text.Insert(start + length, "]").Insert(start, "[");
    }

    /// <summary>Where in the world a caret before this character stands.</summary>
    static Vector2 Gap(UIInputField field, int index)
    {
        var label = field.textComponent!;
        // At an index where a line begins, the last match picks that line and not the end of the
        // one above. Callers also pass the text's length, for the place behind the last character.
        var line = label.Lines.ToArray().Last(line => line.FirstCharacter <= index);
        return Vector2.Transform(new(label.Places[index].X, line.Top - line.Height / 2), label.Transform.LocalToWorld);
    }

    /// <summary>
    /// The text is set before the tap, which selects all of it: typing "x" into "hello" leaves "x".
    /// A limit of 0 means none.
    /// </summary>
    UIInputField Editing(string text, int limit = 0, int lines = 1)
    {
        var field = Copied<UIInputField>(root => Build.Field(root, "Word/Info", limit: limit, lines: lines));
        field.text = text;
        Frames();
        Finger.Tap(field);
        return field;
    }
}
