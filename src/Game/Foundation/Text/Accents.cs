using System.Globalization;

namespace Orvane.Util;

/// <summary>The accents on a letter. A heap of them covers the lines above and below, which may be somebody else's.</summary>
public static class Accents
{
    /// <summary>Vietnamese needs two.</summary>
    const int Most = 2;

    public static bool AreHeaped(string text)
    {
        int heap = 0;
        foreach (char sign in text)
        {
            heap = char.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? heap + 1 : 0;
            if (heap > Most)
                return true;
        }
        return false;
    }
}
