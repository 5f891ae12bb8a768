/*
 * Checks where WindowPlace.Fit puts a window, given its last rectangle and the screens present
 * now: whole on one screen, shrunk in proportion if it is too tall, and sized by the screen if
 * there is no last rectangle.
 */
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class WindowPlaceTests
{
    static readonly SKRectI main = SKRectI.Create(0, 30, 1920, 1050), second = SKRectI.Create(1920, 0, 2560, 1440);

    /// <summary>
    /// In the last row 1400 is too tall for 1050, so both sides shrink by 0.75 to 675 × 1050, and x
    /// is centred: (1920 − 675) / 2 = 622.5, rounded to 623. In the third row 330 of the 450
    /// columns lie on the second screen, so that one wins.
    /// </summary>
    [Theory]
    [InlineData("as it was left", 2000, 100, 720, 1280, true, 2000, 100, 720, 1280)]
    [InlineData("pulled in from the edge", -200, 0, 450, 800, true, 0, 30, 450, 800)]
    [InlineData("on the screen that has most of it", 1800, 50, 450, 800, true, 1920, 50, 450, 800)]
    [InlineData("its screen is gone, and the other one lower", 2000, 20, 900, 1400, false, 623, 30, 675, 1050)]
    public void The_window_comes_back_whole_on_a_screen_that_is_there(string how, int x, int y, int width, int height, bool hasSecond,
        int newX, int newY, int newWidth, int newHeight)
    {
        var place = WindowPlace.Fit(SKRectI.Create(x, y, width, height), hasSecond ? [main, second] : [main]);
        Assert.True(place == SKRectI.Create(newX, newY, newWidth, newHeight), $"{how}: {place}");
    }

    [Fact]
    public void A_first_window_grows_with_a_screen_that_shows_everything_larger()
    {
        SKRectI[] screens = [SKRectI.Create(5120, 2880)];
        Assert.Equal(new SKSizeI(720, 1280), WindowPlace.Fit(null, screens).Size);
        Assert.Equal(new SKSizeI(1440, 2560), WindowPlace.Fit(null, screens, scale: 2).Size);
    }
}
