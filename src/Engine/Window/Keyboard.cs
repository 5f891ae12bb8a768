using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>A key that went down or repeats, or the text that typing gave; never both.</summary>
public readonly record struct KeyStroke(Key Key, string? Text = null, bool Shift = false, bool Command = false);

/// <summary>Typing, for text fields: in the order in which it happened, with repeats and foreign scripts.</summary>
public static class Keyboard
{
    static readonly List<KeyStroke> strokes = [], pending = [];

    /// <summary>What was typed for this frame.</summary>
    public static IReadOnlyList<KeyStroke> Strokes => strokes;

    /// <summary>Letters that are still being put together, to be shown at the cursor but not yet part of the text.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>Where the cursor stands within <see cref="Composition"/>.</summary>
    public static int CompositionCursor { get; private set; }

    /// <summary>The place in the world where somebody types now; none switches typing off.</summary>
    public static Rect? TypingArea { get; set; }

    public static void Report(KeyStroke stroke) => pending.Add(stroke);

    public static void ReportComposition(string text, int cursor) => (Composition, CompositionCursor) = (text, Math.Clamp(cursor, 0, text.Length));

    internal static void NextFrame()
    {
        strokes.Clear();
        strokes.AddRange(pending);
        pending.Clear();
    }
}

/// <summary>The system's clipboard; without a window, one of the program's own.</summary>
public static class Clipboard
{
    static string own = "";

    internal static bool HasWindow { get; set; }

    public static string Text
    {
        get => HasWindow ? SDL_GetClipboardText() ?? "" : own;
        set
        {
            own = value;
            if (HasWindow)
                SDL_SetClipboardText(value);
        }
    }
}
