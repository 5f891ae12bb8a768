/*
 * Compares two sequences and reports the changed runs as Items. DiffText turns words into numbers
 * and passes them to DiffInt, which wraps both arrays in DiffData, lets MarkChanges flag what was
 * deleted or inserted, and has CreateDiffs gather the flags into runs. MarkChanges is recursive:
 * it strips equal ends, asks FindMiddle for a split point and treats both halves alike. The flags
 * and the two search arrays are shared by the whole recursion.
 */
using System.Text.RegularExpressions;

namespace Orvane.Util;

/// <summary>The differences between two texts, word by word, or between two rows of numbers, by Myers' O(ND) algorithm in linear space.</summary>
public static partial class StringDiff
{
    /// <summary>One changed run: so many items gone from the first sequence, so many new ones in the second.</summary>
    public record struct Item(int StartA, int StartB, int deletedA, int insertedB);

    sealed class DiffData(int[] data)
    {
        public readonly int[] data = data;
        public readonly bool[] modified = new bool[data.Length + 2];
        public int Length => data.Length;
    }

    public static Item[] DiffText(string TextA, string TextB, bool trimSpace = false, bool ignoreSpace = false, bool ignoreCase = false)
    {
        var codes = new Dictionary<string, int>();
        // Both texts use one dictionary, so equal words get equal numbers: "a b a" against "a c"
        // becomes 1, 2, 1 against 1, 3. With ignoreSpace, the tokens for \r and \n both turn into
        // one space and compare as equal.
        int[] Codes(string text) => [.. GetLines(text).Select(token =>
        {
            if (trimSpace)
                token = token.Trim();
            if (ignoreSpace)
                token = WhiteSpace().Replace(token, " ");
            if (ignoreCase)
                token = token.ToLowerInvariant();
            return codes.TryGetValue(token, out int code) ? code : codes[token] = codes.Count + 1;
        })];
        return DiffInt(Codes(TextA), Codes(TextB));
    }

    public static Item[] DiffInt(int[] ArrayA, int[] ArrayB)
    {
        DiffData a = new(ArrayA), b = new(ArrayB);
        // Room for every diagonal that FindMiddle can index around its centre, max. One pair of
        // arrays serves all levels, because FindMiddle has finished with them before the recursion
        // goes deeper.
        int size = 2 * (a.Length + b.Length + 1) + 2;
        MarkChanges(a, 0, a.Length, b, 0, b.Length, new int[size], new int[size]);
        return CreateDiffs(a, b);
    }

    /// <summary>The words of a text; each line break counts as one.</summary>
    public static string[] GetLines(string text) =>
        text.Replace("\r", " \r ").Replace("\n", " \n ").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Not an exact inverse of GetLines: runs of spaces come back as one, and "a\nb" returns with a
    /// space before the break. Null gives null.
    /// </summary>
    public static string? JoinLines(string[]? lines)
    {
        if (lines == null)
            return null;
        using var text = StringBuild.Get();
        for (int i = 0; i < lines.Length; i++)
        {
            text.Append(lines[i]);
            if (i < lines.Length - 1 && lines[i] is not ("\r" or "\n"))
                text.Append(' ');
        }
        return text.ToString();
    }

    /// <summary>Marks what is no part of the longest common subsequence.</summary>
    static void MarkChanges(DiffData a, int lowerA, int upperA, DiffData b, int lowerB, int upperB, int[] down, int[] up)
    {
        // Equal items at both ends stay unmarked. What remains is either empty on one side, and so
        // a pure insertion or deletion, or differs at its first and last items.
        while (lowerA < upperA && lowerB < upperB && a.data[lowerA] == b.data[lowerB])
            (lowerA, lowerB) = (lowerA + 1, lowerB + 1);
        while (lowerA < upperA && lowerB < upperB && a.data[upperA - 1] == b.data[upperB - 1])
            (upperA, upperB) = (upperA - 1, upperB - 1);
        if (lowerA == upperA)
        {
            b.modified.AsSpan(lowerB..upperB).Fill(true);
        }
        else if (lowerB == upperB)
        {
            a.modified.AsSpan(lowerA..upperA).Fill(true);
        }
        else
        {
            // For 1, 2, 3 against 1, 4, 3 the stripped box runs from (1, 1) to (2, 2) and the
            // split is (1, 2). The first half then marks the 4 as inserted, the second the 2 as
            // deleted.
            var (x, y) = FindMiddle(a, lowerA, upperA, b, lowerB, upperB, down, up);
            MarkChanges(a, lowerA, x, b, lowerB, y, down, up);
            MarkChanges(a, x, upperA, b, y, upperB, down, up);
        }
    }

    /// <summary>A point that a shortest way from one corner to the other passes, found by searching from both ends at once.</summary>
    static (int X, int Y) FindMiddle(DiffData a, int lowerA, int upperA, DiffData b, int lowerB, int upperB, int[] down, int[] up)
    {
        int max = a.Length + b.Length + 1;
        // A diagonal k holds the points where x - y = k; these two pass through the start and end
        // corners.
        int downK = lowerA - lowerB, upK = upperA - upperB;
        int delta = (upperA - lowerA) - (upperB - lowerB);
        // A path's number of edits is odd or even as delta is. An odd one is therefore met in the
        // forward pass, against the reverse pass of d - 1, and an even one in the reverse pass of
        // the same d.
        bool isOdd = (delta & 1) != 0;
        // The offsets put each search's first diagonal at index max, so negative diagonals still
        // land inside the arrays.
        int downOffset = max - downK, upOffset = max - upK;
        down[downOffset + downK + 1] = lowerA;
        up[upOffset + upK - 1] = upperA;
        for (int d = 0; d <= (upperA - lowerA + upperB - lowerB) / 2 + 1; d++)
        {
            for (int k = downK - d; k <= downK + d; k += 2)
            {
                // Reaches k either from k + 1, an insertion that keeps x, or from k - 1, a
                // deletion that adds 1 to x. The farther point wins, then runs on over equal
                // items.
                int x = k == downK - d ? down[downOffset + k + 1] : down[downOffset + k - 1] + 1;
                if (k < downK + d && down[downOffset + k + 1] >= x)
                    x = down[downOffset + k + 1];
                for (int y = x - k; x < upperA && y < upperB && a.data[x] == b.data[y]; y++)
                    x++;
                down[downOffset + k] = x;
                if (isOdd && upK - d < k && k < upK + d && up[upOffset + k] <= x)
                    return (x, x - k);
            }
            for (int k = upK - d; k <= upK + d; k += 2)
            {
                int x = k == upK + d ? up[upOffset + k - 1] : up[upOffset + k + 1] - 1;
                if (k > upK - d && up[upOffset + k - 1] < x)
                    x = up[upOffset + k - 1];
                for (int y = x - k; x > lowerA && y > lowerB && a.data[x - 1] == b.data[y - 1]; y--)
                    x--;
                up[upOffset + k] = x;
                if (!isOdd && downK - d <= k && k <= downK + d && x <= down[downOffset + k])
                    return (down[downOffset + k], down[downOffset + k] - k);
            }
        }
        throw new InvalidOperationException("the algorithm should never come here.");
    }

    static Item[] CreateDiffs(DiffData a, DiffData b)
    {
        var items = new List<Item>();
        int atA = 0, atB = 0;
        while (atA < a.Length || atB < b.Length)
        {
            // Unmarked items pair up one to one, so both cursors move together. Otherwise the
            // marked items on both sides form one run: 1, 2, 3 against 1, 4, 3 gives the single
            // Item (1, 1, 1, 1).
            if (atA < a.Length && !a.modified[atA] && atB < b.Length && !b.modified[atB])
            {
                (atA, atB) = (atA + 1, atB + 1);
                continue;
            }
            int startA = atA, startB = atB;
            while (atA < a.Length && (atB >= b.Length || a.modified[atA]))
                atA++;
            while (atB < b.Length && (atA >= a.Length || b.modified[atB]))
                atB++;
            if (startA < atA || startB < atB)
                items.Add(new(startA, startB, atA - startA, atB - startB));
        }
        return [.. items];
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex WhiteSpace();
}
