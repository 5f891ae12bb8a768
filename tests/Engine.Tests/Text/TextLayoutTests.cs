/*
 * Tests TextLayout mostly by its numbers, with a font whose widths are known, so that expected
 * places can be worked out by hand. Layout makes a layout in a box whose origin is its lower left
 * corner, and Read turns its lines into one string. Several tests change a property after the text
 * was set and expect the next reading to follow, so results must be worked out anew after such a
 * change.
 */
using System.Numerics;
using Orvane.Engine.Text;

namespace Orvane.Engine.Tests.Text;

/// <summary>All letters are five units wide and lines ten units high.</summary>
public sealed class TextLayoutTests
{
    static readonly TextStyle style = new(TestFont.Latin, 10);

    static TextLayout Layout(string text, float width = 1000, float height = 1000)
    {
        var layout = new TextLayout { Style = style, Box = new(0, 0, width, height) };
        layout.SetText(text);
        return layout;
    }

    /// <summary>The lines as they are read, with a bar between them.</summary>
    static string Read(TextLayout layout)
    {
        var lines = new List<string>();
        for (int i = 0; i < layout.Lines.Length; i++)
        {
            // A line ends where the next begins. The last one ends at FittingCharacters, so text
            // cut off by overflow is left out.
            int end = i + 1 < layout.Lines.Length ? layout.Lines[i + 1].FirstCharacter : layout.FittingCharacters;
            lines.Add(layout.Characters[layout.Lines[i].FirstCharacter..end].ToString().TrimEnd('\n'));
        }
        return string.Join("|", lines);
    }

    [Theory]
    [InlineData("Gives <color=#FFD34A>120</color> gold", "Gives 120 gold")]
    [InlineData("<size=-5>a</size><size=80%>b</size><b><i>c</i></b>", "abc")]
    [InlineData("one<br>two", "one\ntwo")]
    [InlineData("a < b > c", "a < b > c")]
    [InlineData("<wave>unknown</wave> <color=gold>x", "<wave>unknown</wave> <color=gold>x")]
    [InlineData("<color=#12345>five digits", "<color=#12345>five digits")]
    [InlineData("</color>closed without a start", "closed without a start")]
    [InlineData("cut off <color=#FFF", "cut off <color=#FFF")]
    [InlineData("<<b>twice", "<twice")]
    [InlineData("<>", "<>")]
    [InlineData("no such picture <sprite=\"sheet\" name=\"x\" tint=0/>", "no such picture ")]
    public void TagsLeaveOnlyWhatIsRead(string source, string read) => Assert.Equal(read, Layout(source).Characters);

    [Fact]
    public void PlayersCannotUseMarkup()
    {
        var layout = Layout("<size=90>BIG");
        layout.IsMarkup = false;
        Assert.Equal("<size=90>BIG", layout.Characters);
        Assert.Equal(60, layout.Measure().X);
    }

    /// <summary>
    /// Signed sizes count from the layout's own size of 10, not from the tag around them: -4 inside
    /// +10 gives size 6, so the letter is 3 wide. An em is likewise 10.
    /// </summary>
    [Theory]
    [InlineData("a<size=20>b</size>c", "5 10 5")]
    [InlineData("a<size=+10>b<size=-4>c</size>d</size>e", "5 10 3 10 5")]
    [InlineData("<size=50%>a<size=2em>b", "2.5 10")]
    [InlineData("<mspace=0.80em>1</mspace>1<mspace=12>1", "8 5 12")]
    public void TagsChangeWidths(string source, string widths)
    {
        // Places holds one more entry than there are characters, for a cursor at the end; it is
        // dropped here.
        var places = Layout(source).Places[..^1];
        Assert.Equal(widths,
            string.Join(" ", places.ToArray().Select(p => MathF.Round(p.Width, 2).ToString(System.Globalization.CultureInfo.InvariantCulture))));
    }

    [Fact]
    public void DigitsCanShareAWidth()
    {
        var layout = Layout("1a2<mspace=1em>3");
        layout.Style = style with { DigitWidth = 0.6f };
        Assert.Equal([6, 5, 6, 10], layout.Places[..^1].ToArray().Select(p => p.Width));
    }

    /// <summary>
    /// The space at the end of a line does not count: the first two words need 45, so they fit at
    /// 45 and part at 44. A word wider than the box is broken between letters, and a newline at the
    /// end opens an empty last line.
    /// </summary>
    [Theory]
    [InlineData("the quick fox", 50, "the quick |fox")]
    [InlineData("the quick fox", 45, "the quick |fox")]
    [InlineData("the quick fox", 44, "the |quick |fox")]
    [InlineData("abcdefgh ij", 20, "abcd|efgh |ij")]
    [InlineData("a\n\nb\n", 50, "a||b|")]
    [InlineData("low-cost -4 of 3-4", 25, "low-|cost |-4 of |3-4")]
    [InlineData("", 50, "")]
    public void WrapsAtWords(string text, float width, string lines) => Assert.Equal(lines, Read(Layout(text, width)));

    [Fact]
    public void WrapsBetweenIdeographsButNotBeforeAFullStop()
    {
        var font = TestFont.Make("日本語。", 1000);
        // Three characters of ten units fit, but the full stop may not begin a line, so 語 moves
        // down with it.
        var layout = Layout("日本語。日本", 30);
        layout.Style = new(font, 10);
        Assert.Equal("日本|語。日|本", Read(layout));
    }

    [Theory]
    [InlineData("宝箱が開きました。", 80, "宝箱が|開きました。")]
    [InlineData("青いタイルをどうぞ", 40, "青い|タイルを|どうぞ")]
    [InlineData("はい、お財布に", 50, "はい、|お財布に")]
    public void WrapsJapaneseBetweenPhrasesWhereTheyFit(string text, float width, string lines)
    {
        var layout = Layout(text, width);
        layout.Style = new(TestFont.Make(string.Concat(text.Distinct()), 1000), 10);
        Assert.Equal(lines, Read(layout));
    }

    /// <summary>
    /// The box takes five letters and two lines. The ellipsis needs the room of one letter, so abcd
    /// and the sign make 25, while Read shows the letters alone.
    /// </summary>
    [Theory]
    [InlineData("abcdefgh", false, TextOverflow.Show, "abcdefgh", 40)]
    [InlineData("abcdefgh", false, TextOverflow.Truncate, "abcde", 25)]
    [InlineData("abcdefgh", false, TextOverflow.Ellipsis, "abcd", 25)]
    [InlineData("abcde", false, TextOverflow.Ellipsis, "abcde", 25)]
    [InlineData("ab cd ef gh", true, TextOverflow.Truncate, "ab cd |ef gh", 25)]
    [InlineData("ab cd ef gh ij", true, TextOverflow.Truncate, "ab cd |ef gh ", 25)]
    [InlineData("ab cd ef gh ij", true, TextOverflow.Ellipsis, "ab cd |ef g", 25)]
    public void OverflowIsCut(string text, bool wrap, TextOverflow overflow, string left, float lastWidth)
    {
        var layout = Layout(text, 26, 20);
        layout.Wrap = wrap;
        layout.Overflow = overflow;
        Assert.Equal(left, Read(layout));
        Assert.Equal(lastWidth, layout.Lines[^1].Width);
    }

    /// <summary>
    /// Eight letters at size 5 make just 20. Twenty letters would need size 2 and stop at MinSize.
    /// A word is not broken to stay large, hence 5 for the one with eight letters even when
    /// wrapping. The five pairs take three lines, and 3 * 7 is over 20, which leaves 6.
    /// </summary>
    [Theory]
    [InlineData("abcd", false, 10)]
    [InlineData("abcdefgh", false, 5)]
    [InlineData("abcdefghijklmnopqrst", false, 4)]
    [InlineData("abcd efgh", true, 10)]
    [InlineData("abcdefgh i", true, 5)]
    [InlineData("ab cd ef gh ij", true, 6)]
    public void ShrinksUntilItFits(string text, bool wrap, float size)
    {
        var layout = Layout(text, 20, 20);
        layout.Wrap = wrap;
        layout.MinSize = 4;
        _ = layout.Lines;
        Assert.Equal(size, layout.FittedSize);
        Assert.Equal(10, layout.Size);
    }

    /// <summary>
    /// The first line is 10 wide and both lines are 20 high in a box of 100. Centred, that gives x
    /// = (100 - 10) / 2 = 45 and top = (100 + 20) / 2 = 60.
    /// </summary>
    [Theory]
    [InlineData(TextAlignment.UpperLeft, 0, 100)]
    [InlineData(TextAlignment.UpperRight, 90, 100)]
    [InlineData(TextAlignment.MiddleCenter, 45, 60)]
    [InlineData(TextAlignment.LowerRight, 90, 20)]
    public void LiesWhereItIsAligned(TextAlignment alignment, float x, float top)
    {
        var layout = Layout("ab\nabc", 100, 100);
        layout.Alignment = alignment;
        Assert.Equal(x, layout.Lines[0].X);
        Assert.Equal(top, layout.Lines[0].Top);
        Assert.Equal(top - 10, layout.Lines[1].Top);
    }

    [Fact]
    public void MeasuresForAWidthAndFitsWhatItMeasured()
    {
        var layout = Layout("the quick brown fox");
        Assert.Equal(new Vector2(95, 10), layout.Measure());
        Assert.Equal(new Vector2(45, 20), layout.Measure(50));
        layout.Box = new(0, 0, layout.Measure().X, 10);
        Assert.Equal(1, layout.Lines.Length);
        Assert.Equal(Vector2.Zero, Layout("").Measure());
    }

    [Fact]
    public void TellsWhereACursorStands()
    {
        var layout = Layout("ab\nc");
        layout.Alignment = TextAlignment.UpperLeft;
        // One entry for each character and one for the end. The newline stands at 10 with no
        // width, and c starts again at 0.
        Assert.Equal([new(0, 5), new(5, 5), new(10, 0), new(0, 5), new(5, 0)], layout.Places.ToArray());
    }

    [Fact]
    public void RightToLeftWordsReadBackwardsWithNumbersForwards()
    {
        var layout = Layout("a אב 12 ג b");
        layout.Style = new(TestFont.Make("ab 12אבג"), 10);
        layout.Alignment = TextAlignment.UpperLeft;
        var places = layout.Places.ToArray();
        // Sorts the characters by x to get what is seen from left to right. The Hebrew words
        // change places and their letters turn round, but 12 keeps its order.
        var seen = string.Concat("a אב 12 ג b".Select((c, i) => (c, places[i].X)).OrderBy(p => p.X).Select(p => p.c));
        Assert.Equal("a ג 12 בא b", seen);
    }

    [Fact]
    public void FallbacksHelpOutAndTextsFollow()
    {
        var main = TestFont.Make("ab");
        var layout = Layout("aжb");
        layout.Style = new(main, 10);
        // The missing character takes the five units of glyph 0. The fallback then gives it nine,
        // so 5 + 9 + 5 = 19.
        Assert.Equal(15, layout.Measure().X);
        main.AddFallback(TestFont.Make("ж", 900));
        Assert.Equal(19, layout.Measure().X);
        Assert.False(main.Has('ж'));
        main.ClearFallbacks();
        Assert.Equal(15, layout.Measure().X);
    }

    [Fact]
    public void PicturesOfPlayersThatNoFontHasLeaveNoGap()
    {
        var layout = Layout("a\U0001F600\uFE0Fb");
        Assert.Equal(10, layout.Measure().X);
        // Index 2 is the second half of the surrogate pair. It stands right behind the first
        // letter with no width; taking off the first X makes the check independent of alignment.
        Assert.Equal(new(5, 0), layout.Places[2] with { X = layout.Places[2].X - layout.Places[0].X });
    }

    [Fact]
    public void SpriteSourcesComeAndGo()
    {
        using var bitmap = new SkiaSharp.SKBitmap(20, 10);
        var sprite = Sprite.Whole(new Texture("coin", SkiaSharp.SKImage.FromBitmap(bitmap)));
        var sheet = new InlineSpriteSheet("icons");
        sheet.Add("coin", new(sprite, Height: 1, Margin: 0));
        var layout = Layout("a<sprite name=\"coin\">b<sprite=\"icons\" name=\"coin\" tint=1/><sprite=\"other\" name=\"coin\">");
        // The picture is 20 by 10 and as high as the line, so each one that is found adds 20: 5 +
        // 20 + 5 + 20 = 50. No sheet is called other, so that tag adds nothing.
        Assert.Equal(10, layout.Measure().X);
        TextSources.Add(sheet);
        Assert.Equal(50, layout.Measure().X);
        TextSources.Remove(sheet);
        Assert.Equal(10, layout.Measure().X);
    }

    [Theory]
    [InlineData("of \uFFFC Ember", "of |\uFFFC Ember")]
    [InlineData("of \uFFFC, Ember", "of \uFFFC, |Ember")]
    public void APictureStaysWithTheWordAfterIt(string text, string lines) => Assert.Equal(lines, Read(Layout(text, 40)));

    [Fact]
    public void LinksAreFoundAtAPoint()
    {
        // The text wraps before its last word, so the link spans both lines. The points hit s, t
        // and r, and the last one lies below the box.
        var layout = Layout("see <link=\"rules\">the rules</link>", 40, 20);
        layout.Alignment = TextAlignment.UpperLeft;
        Assert.Null(layout.LinkAt(new(2, 15)));
        Assert.Equal("rules", layout.LinkAt(new(22, 15)));
        Assert.Equal("rules", layout.LinkAt(new(2, 5)));
        Assert.Null(layout.LinkAt(new(2, -5)));
    }

    [Fact]
    public void SteadyAndChangingTextsMakeNothingToCollect()
    {
        var steady = Layout("Steady <color=#FF0000>text</color>", 100, 100);
        steady.Style = style with { Gradient = new(Color.White, Color.Black), Material = TextMaterial.Outlined with { GlowColor = Color.White } };
        var changing = Layout("", 100, 100);
        changing.Style = style with { Material = TextMaterial.Outlined };
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(100, 100));
        Span<char> digits = stackalloc char[16];
        long before = 0;
        for (int i = 0; i < 300; i++)
        {
            // The first 200 rounds let caches fill and one-time work finish; the last 100 must
            // allocate nothing on this thread.
            if (i == 200)
                before = GC.GetAllocatedBytesForCurrentThread();
            (i * 997).TryFormat(digits, out int length);
            changing.SetText(digits[..length]);
            changing.Draw(surface.Canvas, Color.White, Color.White);
            steady.Draw(surface.Canvas, Color.White, Color.White);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
