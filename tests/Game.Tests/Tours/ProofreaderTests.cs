/*
 * Tests the tools that the tours look at a screen with: Proofreader, which lists faults, and Sight
 * with Eye, which find things by words or picture. Each test builds its controls on the main
 * canvas, lets them settle so that the layout is done, and then asks. The faulty screens stand in
 * a table by name, and a theory says which fault, if any, each must give.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Tours;

namespace Orvane.Game.Tests.Tours;

/// <summary>The tours are only worth as much as what they notice.</summary>
public sealed class ProofreaderTests : StageTest
{
    const string Long = "A sentence that is a good deal longer than the room that it was given";

    /// <summary>
    /// Every key needs a row in the theory below, or its screen is not built. Some entries are
    /// pairs: content 9000 high in a list passes because it can be scrolled to, while a button
    /// beyond the side of a list cannot be reached. A long text passes when it is marked as written
    /// by players and has a greatest width.
    /// </summary>
    static readonly Dictionary<string, Action<Component>> screens = new()
    {
        ["sound"] = static room => Build.Button(room, Tone.Gold, "Word/Battle"),
        ["truncated"] = static room => Build.Body(room, Long, 400).Size(400, 60).Overflow = TextOverflow.Truncate,
        ["too high"] = static room => Build.Body(room, Long, 400).Size(400, 60),
        ["over the edge"] = static room => Build.Title(room, Long).Place(400, 0),
        ["blank"] = static room => Build.Title(room, "").Text = "Level {0}",
        ["outside"] = static room => Build.SignButton(room, Tone.Red, "Close").Place(790, 0),
        ["a long name"] = static room => Build.Title(room, "", maxWidth: 300).ForPlayers().Text = Long,
        ["down a list"] = static room => Build.Button(Build.Group(Build.List(room, 0)).Size(1000, 9000), Tone.Gold, "Word/Battle"),
        ["beside a list"] = static room => Build.SignButton(Build.Group(Build.List(room, 0)).Size(1000, 400), Tone.Red, "Close").Place(790, 0),
        ["over the top"] = static room => Build.Title(room, "Word/Battle").FromTop(0),
        ["untranslated"] = static room => Build.Title(room, "").Text = "Word/Ok",
    };

    [Theory]
    [InlineData("sound", null)]
    [InlineData("truncated", "is cut off")]
    [InlineData("too high", "overflows its box")]
    [InlineData("over the edge", "runs off the screen")]
    [InlineData("blank", "lacks a value")]
    [InlineData("outside", "outside the screen")]
    [InlineData("a long name", null)]
    [InlineData("down a list", null)]
    [InlineData("beside a list", "outside the screen")]
    [InlineData("over the top", "runs off the screen")]
    [InlineData("untranslated", "is a term")]
    public void Faults_of_a_screen_are_found_and_no_others(string screen, string? fault)
    {
        screens[screen](UIUtil.mainCanvas!);
        Settle();
        // Null stands for a screen without faults. Otherwise Single demands that the one flaw is
        // not reported twice or under a second name.
        if (fault == null)
            Assert.Empty(Proofreader.Faults());
        else
            Assert.Contains(fault, Assert.Single(Proofreader.Faults()));
    }

    [Fact]
    public void Things_are_found_by_their_words_and_neighbours_but_not_behind_a_dialog()
    {
        var room = UIUtil.mainCanvas!;
        Build.Title(room, new("Common/LevelNumFull", (object?[])[3, 20])).Place(-400, 600);
        // The title stands at (-400, 600), so the second button is 300 away from it and the first
        // over 900. The first was built earlier and comes first as long as no neighbour is named.
        var (far, near) = (Build.SignButton(room, Tone.Green, "Plus").Place(500, 900), Build.SignButton(room, Tone.Green, "Plus").Place(-100, 600));
        Settle();
        Assert.Equal(far.GameObject, Sight.Picture("Sign_Plus").Among(Eye.View()).First().Control);
        Assert.Equal(near.GameObject, Sight.Picture("Sign_*").Near("Common/LevelNumFull").Among(Eye.View()).First().Control);
        // The dialog covers the room, so the title must no longer be found, while the dialog's own
        // button must be.
        PopupMessageManager.PopupMessage("Word/Error", "Error/Login", "Word/Ok");
        Settle();
        Assert.Empty(Sight.Words("Common/LevelNumFull").Among(Eye.View()));
        Assert.NotNull(Assert.Single(Sight.Words("Word/Ok").Among(Eye.View())).Control);
    }
}
