using System.Collections.Frozen;
using System.Text.RegularExpressions;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>A plain label: it drops the markup of richer texts instead of showing it, and ends a line that is too long with "…".</summary>
public partial class UIText : Label
{
    static readonly FrozenSet<string> droppedTags =
    [
        "/a", "alpha", "margin-left", "margin-right", "page", "space", "sprite",
        .. ("align allcaps action cspace font font-weight indent line-height line-indent link lowercase margin mspace nobr "
            + "noparse pos s size smallcaps style sub sup u uppercase voffset width")
            .Split(' ').SelectMany(name => (string[])[name, "/" + name]),
    ];

    string source = "";
    bool m_stripRichText;

    public UIText() => Overflow = TextOverflow.Ellipsis;

    public string text
    {
        get => source;
        set => Text = IsMarkup ? Plain(source = value ?? "") : source = value ?? "";
    }

    /// <summary>As it is drawn.</summary>
    public string displayText => Text;

    public bool horizontalOverflowEllipsis
    {
        get => Overflow == TextOverflow.Ellipsis;
        set => Overflow = value ? TextOverflow.Ellipsis : TextOverflow.Show;
    }

    /// <summary>Drops whatever looks like a tag, bold and colour too.</summary>
    public bool stripRichText
    {
        get => m_stripRichText;
        set => (m_stripRichText, text) = (value, source);
    }

    public float preferredWidth => PreferredWidth;

    public float preferredHeight => PreferredHeight;

    string Plain(string rich)
    {
        bool isLiteral = false;
        return Tag().Replace(rich.Split('\0')[0], tag =>
        {
            string name = tag.Groups["name"].Value;
            bool isKnown = isLiteral ? name == "/noparse" : droppedTags.Contains(name) && !tag.Groups["words"].Success;
            if (isKnown && name.EndsWith("noparse", StringComparison.Ordinal))
                isLiteral = name == "noparse";
            return isKnown || m_stripRichText ? "" : tag.Value;
        });
    }

    // Two bare words after the name make it a sentence in brackets.
    [GeneratedRegex("<(?=[^<>]{0,128}>)(?<name>[^ =>]*)(?<words> [^ =>]+ )?[^>]*>")]
    private static partial Regex Tag();
}
