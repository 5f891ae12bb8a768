using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>From the characters of a label to places in its own space, and back.</summary>
static class LabelPlaces
{
    public static int LineOf(this Label label, int index)
    {
        var lines = label.Lines;
        int line = lines.Length - 1;
        while (line > 0 && lines[line].FirstCharacter > index)
            line--;
        return line;
    }

    /// <summary>Below all lines, their number.</summary>
    public static int LineAt(this Label label, float y)
    {
        var lines = label.Lines;
        int line = 0;
        while (line < lines.Length && y < lines[line].Top - lines[line].Height)
            line++;
        return line;
    }

    /// <summary>The gap on a line that is nearest to x; before the first line the start of the text, after the last its end.</summary>
    public static int IndexAt(this Label label, int line, float x)
    {
        var places = label.Places;
        if (line < 0 || line >= label.Lines.Length)
            return line < 0 ? 0 : places.Length - 1;
        int nearest = label.Lines[line].FirstCharacter;
        for (int i = nearest + 1; i <= label.EndOf(line); i++)
            if (Math.Abs(places[i].X - x) <= Math.Abs(places[nearest].X - x))
                nearest = i;
        return nearest;
    }

    /// <summary>What the characters between two places cover of one line; between a place and itself, a caret without width.</summary>
    public static Rect Between(this Label label, int line, int start, int end)
    {
        var (places, row) = (label.Places.Length, label.Lines[line]);
        start = Math.Clamp(start, row.FirstCharacter, places - 1);
        float left = label.Places[start].X, right = left;
        for (int i = start; i < Math.Min(end, label.EndOf(line) + 1); i++)
            (left, right) = (Math.Min(left, label.Places[i].X), Math.Max(right, label.Places[i].X + label.Places[i].Width));
        return new(left, row.Top - row.Height, right - left, row.Height);
    }

    static int EndOf(this Label label, int line) => (line + 1 < label.Lines.Length ? label.Lines[line + 1].FirstCharacter : label.Places.Length) - 1;
}
