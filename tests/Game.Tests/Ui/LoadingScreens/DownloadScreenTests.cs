/*
 * Checks the rotation of pictures and words on the download screen. Show wires a screen to its
 * entries, an icon and a title; nothing rotates until Play is called.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.LoadingScreens;

public sealed class DownloadScreenTests : WidgetTest
{
    [Fact]
    public void EntriesTakeTurnsOnceItPlaysAndNoneComesTwiceInARow()
    {
        // The fourth entry has no mask sprite, and its name must be missing from the names seen at
        // the end.
        var screen = Show(Entry("Star"), Entry("Knob"), Entry("Clock"), Entry("Checkbox_On") with { maskSprite = new OrvAssetSprite((Sprite?)null) });
        string first = screen.displayText!.Text;
        Frames(120);
        Assert.Equal(first, screen.displayText.Text);

        screen.Play();
        List<string> seen = [first];
        for (int turn = 0; turn < 30; turn++)
        {
            double since = Time.Real;
            Finger.WaitUntil(() => screen.displayText.Text != seen[^1]);
            // An entry lasts 0.2 + 0.3 = 0.5 s, plus some slack for frames. Showing the same entry
            // twice in a row would take about 1 s and fail here.
            Assert.InRange(Time.Real - since, 0.5, 0.65);
            Assert.Equal(screen.displayText.Text, screen.unitImage.Sprite!.Name);
            seen.Add(screen.displayText.Text);
        }
        Assert.Equal(["Clock", "Knob", "Star"], seen.Distinct().Order());
    }

    [Fact]
    public void ASingleEntryWithoutWordsJustStays()
    {
        var screen = Show(Entry("Star") with { texts = [] });
        screen.Play();
        Frames(200);
        Assert.Equal("Star", screen.unitImage.Sprite!.Name);
    }

    /// <summary>
    /// Both texts carry the sprite's name, so the displayed words change only when the entry does
    /// and can be matched with the picture.
    /// </summary>
    static UIDownloadScreen.DisplayData Entry(string name) => new(new OrvAssetSprite(Look.Piece(name)), [new(name, 0.2f), new(name, 0.3f)]);

    UIDownloadScreen Show(params UIDownloadScreen.DisplayData[] entries) =>
        Add<UIDownloadScreen>(made => (made.displayDatas, made.unitImage, made.displayText) = (entries, Build.Icon(Root, null, 100), Build.Title(Root, "")));
}
