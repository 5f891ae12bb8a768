/*
 * Tests three kinds of value editor: a switch, a row of options and a text field. Each is added
 * with hand-made parts, then changed by code or by Finger, and judged by its value, its texts and
 * its buttons. The switch test collects change events with Note and reads them back with Heard.
 * UpToTwo is a tiny option editor whose row is null, 1, 2.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Ui;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Screens.Social;

public sealed class ValueEditTests : WidgetTest
{
    [Fact]
    public void AChangeIsToldOnceAndOneMadeAsleepOnWaking()
    {
        var edit = Add<UIValueEditBool>(made => made.toggleButton = Build.Button(Root, Tone.Blue, "Word/On"));
        edit.onValueChanged += isOn => Note($"{isOn}");
        edit.value = false;
        edit.GameObject.SetActive(false);
        // A change made while the object is inactive is held back, so nothing is heard yet. Waking
        // tells it once, and setting the same value again adds nothing.
        edit.value = true;
        Assert.Equal("", Heard());
        edit.GameObject.SetActive(true);
        edit.value = true;
        Assert.Equal("True", Heard());

        // After Unload neither an assignment nor a tap is told, so the list still holds the one
        // True.
        edit.Unload();
        edit.value = false;
        Finger.Tap(edit.toggleButton!);
        Assert.Equal("True", Heard());
    }

    [Fact]
    public void OptionsStepFromAnyToTheLastAndNoFurther()
    {
        var edit = Add<UpToTwo>(made => (made.prevButton, made.nextButton, made.valueText) =
            (Build.Button(Root, Tone.Blue, "").Place(-400, 0), Build.Button(Root, Tone.Blue, "").Place(400, 0), Build.Title(Root, "")));
        edit.supportAnyValue = true;
        edit.value = null;
        Assert.Equal(("Any", true), (edit.valueText!.Text, edit.prevButton!.IsDisabled()));
        // The taps go from any to 1 and 2, and the third meets the end of the row. The direct call
        // after them shows that the handler itself stops there, not just the disabled button.
        for (int i = 0; i < 3; i++)
            Finger.Tap(edit.nextButton!);
        edit.OnNextButtonClick();
        Assert.Equal(("2", false, true), (edit.valueText.Text, edit.prevButton.IsDisabled(), edit.nextButton!.IsDisabled()));
    }

    /// <summary>
    /// Outer spaces go and a run of four line breaks shrinks to two. A text that is too short is
    /// left as it is with a warning, while a bad word is starred out and still leaves the value
    /// invalid.
    /// </summary>
    [Theory]
    [InlineData(" soup\n\n\n\nfirst ", "soup\n\nfirst", "")]
    [InlineData("ab", "ab", "At least 3 letters")]
    [InlineData("holy shit", "holy ****", "Not that one. Your grandmother may read this.")]
    public void ATextIsTidiedAndCheckedWhenThePlayerLeavesIt(string typed, string shown, string warning)
    {
        var edit = Typed(typed);
        // A tap far from the field takes the focus away, which starts the tidying and the check.
        Finger.Tap(new System.Numerics.Vector2(0, -900));
        Assert.Equal((shown, warning), (edit.input!.text, edit.warningText!.Text));
        Assert.Equal(warning == "", edit.IsValid());
    }

    [Fact]
    public void WhileTypingTheCounterRunsAndWhatIsThereCanBeCleared()
    {
        var edit = Typed("soup");
        // 30 letters are allowed and soup uses 4, so 26 are left.
        Assert.Equal((26, true), (edit.charsLeftText!.value, edit.clearInputButton!.GameObject.IsActive));
        Finger.Tap(edit.clearInputButton);
        Assert.Equal(("", null, false), (edit.input!.text, edit.value, edit.clearInputButton.GameObject.IsActive));
    }

    UIValueEditInput Typed(string text)
    {
        var edit = Add<UIValueEditInput>(made =>
        {
            (made.input, made.warningText, made.charsLeftText) = (Build.Field(Root, "", lines: 4), Build.Note(Root, ""), Build.Number(Root, 0));
            made.clearInputButton = Build.SignButton(Root, Tone.Red, "Close").Place(0, 500);
            (made.minLength, made.maxLength, made.isCanHaveSpecialChars) = (3, 30, true);
        });
        edit.value = null;
        Finger.Tap(edit.input!);
        Finger.Type(text);
        return edit;
    }

    sealed class UpToTwo : UIValueEditOption<int?>
    {
        public override bool IsShowAnyForValue(int? option) => option == null;

        public override bool IsHavePrevValue() => value != null;

        /// <summary>
        /// Stepping back from 1 leads to null, the any step, and not to 0.
        /// </summary>
        public override int? GetPrevValue() => value == 1 ? null : value - 1;

        public override bool IsHaveNextValue() => value != 2;

        /// <summary>
        /// Null counts as 0 here, so the step after any is 1.
        /// </summary>
        public override int? GetNextValue() => (value ?? 0) + 1;

        public override int? GetDefaultOptionValue() => 1;
    }
}
