using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>Unseen until it is loaded.</summary>
    public static UIGuildIcon GuildIcon(Component parent, float size) => UIGuildIcon.Dress(Group(parent, "GuildIcon").SetSize(size, size));

    /// <summary>For a label that shows a player's name.</summary>
    public static UIPlayerNameHighlight Highlightable(this Label name) => name.GameObject.AddComponent<UIPlayerNameHighlight>(made => made.nameText = name);

    /// <summary>For the player's own name on a Cream row, until its highlight is initialized again.</summary>
    public static void InkName(this Label name) => (name.Color, name.Gradient, name.FontMaterial) = (Look.InkTitle.Color, null, TextMaterial.Plain);

    /// <summary>A team level in its star, as the status bar has it.</summary>
    public static UITextInt LevelStar(Component parent, float size) =>
        Number(Picture(parent, Look.Piece("Star"), size), 1, size > Sizes.Regular ? Letters.Heading : Letters.Label)
            .Size(size * 0.6f, size / 2).Place(0, -size / 28);

    /// <summary>A guild's sign in the light, for a message about it. It goes when the message has closed.</summary>
    public static RectTransform GuildStage(string? iconID)
    {
        var root = GameObject.WithRect("GuildStage").Rect.SetSize(Sizes.DialogRoom, 400);
        root.GameObject.AddComponent<UIAnchorChild>().destroyOnRemove = true;
        var stage = Panel(root, Tone.Blue, root.Size.X, root.Size.Y);
        Rays(Window(stage), Color.White.WithAlpha(0.35f), 1400);
        GuildIcon(stage, Sizes.GridCard).Arriving(4, from: 0.4f).Load(iconID);
        return root;
    }
}
