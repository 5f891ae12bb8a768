using System.Globalization;

namespace Orvane.Zarkona.Server.Functions;

[Answers("NameChange")]
sealed class NameChange : PlayerFunction
{
    static readonly OrvNameUtil rules = OrvNameUtil.Load();

    public string newName = "";

    /// <summary>For anything that a player writes for others to read in a list.</summary>
    public static OrvNameUtil.NameStatus Judge(Call call, string text, int minLength, int maxLength, int maxSpaces, bool isFreeText = false)
    {
        // To look at every letter of a long text takes long.
        if (text.Length > maxLength)
            return OrvNameUtil.NameStatus.TOO_LONG;
        lock (rules)
            return call.World.CanBeRead(text) && text.All(CanBeSeen) && (isFreeText || CanBeAName(text))
                ? rules.IsNameOk(text, minLength, maxLength, maxSpaces, isFreeText) : OrvNameUtil.NameStatus.HAS_SPECIAL_CHAR;
    }

    /// <summary>The one function whose errors clients show as they are: this name is no good.</summary>
    protected override void Run()
    {
        string name = newName.Trim();
        var status = Judge(Call, name, OrvNameUtil.DefaultMinLength, OrvNameUtil.DefaultMaxLength, OrvNameUtil.DefaultMaxSpaces);
        if (status != OrvNameUtil.NameStatus.OK)
            throw new CallError("INVALID_NAME_" + status);
        Player.playerName = name;
    }

    /// <summary>Accents alone show nothing, and a star of any make is the neighbours' mark.</summary>
    static bool CanBeAName(string text) => !text.AsSpan().ContainsAny("＊﹡∗⁎✱")
        && (text.Length == 0 || CharUnicodeInfo.GetUnicodeCategory(text, 0) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark));

    /// <summary>Names stand in other players' lists, where they must neither be blank nor look like another's. Fonts have many kinds of blanks.</summary>
    static bool CanBeSeen(char sign) => sign == ' ' || (!char.IsWhiteSpace(sign) && char.GetUnicodeCategory(sign) != UnicodeCategory.Format);
}
