using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>Unseen until it is loaded.</summary>
    public static UIGuildIcon GuildIcon(Component parent, float size) => UIGuildIcon.Dress(Group(parent, "GuildIcon").SetSize(size, size));

    /// <summary>For a label that shows a player's name.</summary>
    public static UIPlayerNameHighlight Highlightable(this Label name) => name.GameObject.AddComponent<UIPlayerNameHighlight>(made => made.nameText = name);
}
