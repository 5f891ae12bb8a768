using System.Globalization;
using System.Text;

namespace Orvane.Zarkona.Server.Functions;

[Answers("NameChange")]
sealed class NameChange : PlayerFunction
{
    static readonly OrvNameUtil rules = OrvNameUtil.Load();

    public string newName = "";

    /// <summary>The one function whose errors clients show as they are: this name is no good.</summary>
    protected override void Run()
    {
        string name = newName.Trim();
        OrvNameUtil.NameStatus status;
        lock (rules)
            status = name.EnumerateRunes().All(CanBeSeen) ? rules.IsNameOk(name) : OrvNameUtil.NameStatus.HAS_SPECIAL_CHAR;
        if (status != OrvNameUtil.NameStatus.OK)
            throw new CallError("INVALID_NAME_" + status);
        Player.playerName = name;
    }

    /// <summary>Names stand in other players' lists, where they must neither be blank nor turn the line around. Some blanks count as letters.</summary>
    static bool CanBeSeen(Rune sign) => sign.Value == ' '
        || (sign.Value is not (0x034F or 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFD) && !Rune.IsWhiteSpace(sign)
            && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse));
}
