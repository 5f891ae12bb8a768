using System.Globalization;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>Where the window lies on the desktop. It comes back as it was left, unless that screen is gone or has become smaller.</summary>
static unsafe class WindowPlace
{
    const string Key = "WindowPlace";

    /// <summary>The system's frame needs room too, and a first window is no larger than the game is drawn for.</summary>
    const int Frame = 60, Lowest = 480, Highest = 1280;

    public static SKRectI Recall()
    {
        var screens = Screens();
        return Fit(Parse(Preferences.Shared.GetString(Key)), screens, Math.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay())));
    }

    public static void Keep(SDL_Window* window)
    {
        const SDL_WindowFlags unusual = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        int x, y, width, height;
        if ((SDL_GetWindowFlags(window) & unusual) != 0 || !SDL_GetWindowPosition(window, &x, &y) || !SDL_GetWindowSize(window, &width, &height))
            return;
        // Wayland tells no place, and calls it 0, 0. From one that is on no screen the window comes back to the middle.
        if (SDL_GetCurrentVideoDriver() == "wayland")
            (x, y) = (short.MinValue, short.MinValue);
        Preferences.Shared.SetString(Key, FormattableString.Invariant($"{x} {y} {width} {height}"));
    }

    /// <param name="screens">What windows may use of each; the main one first.</param>
    /// <param name="scale">How much larger than usual the main screen shows everything.</param>
    public static SKRectI Fit(SKRectI? left, SKRectI[] screens, float scale = 1)
    {
        if (left is not { Width: > 0, Height: > 0 } place)
        {
            int height = Math.Clamp(screens[0].Height - (int)(Frame * scale), Lowest, (int)(Highest * scale));
            return Centred(new(height * 9 / 16, height), screens[0]);
        }
        var screen = screens.MaxBy(screen => Area(SKRectI.Intersect(screen, place)));
        float shrink = Math.Min(1, Math.Min((float)screen.Width / place.Width, (float)screen.Height / place.Height));
        var size = new SKSizeI((int)(place.Width * shrink), (int)(place.Height * shrink));
        return !screen.IntersectsWith(place) ? Centred(size, screen) : SKRectI.Create(
            new(Math.Clamp(place.Left, screen.Left, screen.Right - size.Width), Math.Clamp(place.Top, screen.Top, screen.Bottom - size.Height)), size);

        static long Area(SKRectI rect) => (long)rect.Width * rect.Height;
    }

    static SKRectI Centred(SKSizeI size, SKRectI screen) =>
        SKRectI.Create(new(screen.MidX - size.Width / 2, Math.Max(screen.Top, screen.MidY - size.Height / 2)), size);

    static SKRectI? Parse(string? text)
    {
        int?[] numbers = [.. (text ?? "").Split(' ').Select(static word => short.TryParse(word, CultureInfo.InvariantCulture, out short n) ? n : (int?)null)];
        return numbers is [{ } x, { } y, { } width, { } height] ? SKRectI.Create(x, y, width, height) : null;
    }

    static SKRectI[] Screens()
    {
        List<SKRectI> screens = [];
        using var displays = SDL_GetDisplays();
        for (int i = 0; i < displays?.Count; i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(displays[i], &room))
                screens.Insert(displays[i] == SDL_GetPrimaryDisplay() ? 0 : screens.Count, SKRectI.Create(room.x, room.y, room.w, room.h));
        }
        return screens.Count > 0 ? [.. screens] : [SKRectI.Create(Highest, Highest + Frame)];
    }
}
