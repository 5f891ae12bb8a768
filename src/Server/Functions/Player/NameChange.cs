using System.Globalization;
using System.Text;

namespace Orvane.Zarkona.Server.Functions;

[Answers("NameChange")]
sealed class NameChange : PlayerFunction
{
    static readonly OrvNameUtil rules = OrvNameUtil.Load();

    public string newName = "";

    /// <summary>For anything that a player writes for others to read in a list.</summary>
    public static OrvNameUtil.NameStatus Judge(string text, int minLength, int maxLength, int maxSpaces, bool isFreeText = false)
    {
        lock (rules)
            return text.EnumerateRunes().All(CanBeSeen) && (isFreeText || CanBeAName(text))
                ? rules.IsNameOk(text, minLength, maxLength, maxSpaces, isFreeText) : OrvNameUtil.NameStatus.HAS_SPECIAL_CHAR;
    }

    /// <summary>The one function whose errors clients show as they are: this name is no good.</summary>
    protected override void Run()
    {
        string name = newName.Trim();
        var status = Judge(name, OrvNameUtil.DefaultMinLength, OrvNameUtil.DefaultMaxLength, OrvNameUtil.DefaultMaxSpaces);
        if (status != OrvNameUtil.NameStatus.OK)
            throw new CallError("INVALID_NAME_" + status);
        Player.playerName = name;
    }

    /// <summary>Accents alone show nothing, and a star of any make is the neighbours' mark.</summary>
    static bool CanBeAName(string text) => !text.AsSpan().ContainsAny("＊﹡∗⁎✱")
        && (text.Length == 0 || CharUnicodeInfo.GetUnicodeCategory(text, 0) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark));

    /// <summary>Names stand in other players' lists, where they must neither be blank nor turn the line around. Some blanks count as letters.</summary>
    static bool CanBeSeen(Rune sign) => sign.Value == ' '
        || (sign.Value is not (0x034F or 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFD) && !Rune.IsWhiteSpace(sign)
            && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse));
}
