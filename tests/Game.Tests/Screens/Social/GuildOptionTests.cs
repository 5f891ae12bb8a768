/*
 * Walks a guild's trophy option from its first step to its last and back again, and compares both
 * walks with one expected row.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Ui;
using Orvane.UI.MetaUI;

namespace Orvane.Game.Tests.Screens.Social;

public sealed class GuildOptionTests : WidgetTest
{
    /// <summary>
    /// As a filter the row starts with any, and each amount from 200 up is followed by its
    /// less-than twin, written with a minus. Without the filter only the plain amounts remain.
    /// </summary>
    [Theory]
    [InlineData(true, "any 0 200 200- 400 400- 800 800- 1200 1200- 1600 1600- 2000 2000-")]
    [InlineData(false, "0 200 400 800 1200 1600 2000")]
    public void Trophies_step_through_the_same_row_in_both_directions(bool isFilter, string row)
    {
        var editor = GameObject.WithRect("Trophies").AddComponent<UIGuildEditOptionMinTrophy>();
        (editor.allowLessThan, editor.supportAnyValue, editor.isNeedValidate) = (isFilter, isFilter, false);
        editor.Init();
        string Shown() => editor.value is { } step ? editor.GetCurValueInt() + (step.isLessThan ? "-" : "") : "any";
        List<string> forth = [Shown()];
        for (; editor.IsHaveNextValue(); forth.Add(Shown()))
            editor.OnNextButtonClick();
        // The last step is noted before going back, and each earlier one is put in front, so both
        // lists read in the same order.
        List<string> back = [Shown()];
        for (; editor.IsHavePrevValue(); back.Insert(0, Shown()))
            editor.OnPrevButtonClick();
        Assert.Equal(row, string.Join(' ', forth));
        Assert.Equal(forth, back);
    }
}
