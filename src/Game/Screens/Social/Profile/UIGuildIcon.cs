using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's sign by its id: the emblem on its cloth, or the picture of those who have no guild.</summary>
public sealed class UIGuildIcon : Component
{
    public OrvAssetSprite? noGuildSprite;
    public OrvAssetSpriteRenderer? bgRenderer, fgRenderer;

    GuildIcon? m_icon;

    public void Load(string? iconID)
    {
        bool hasGuild = !string.IsNullOrEmpty(iconID);
        if (hasGuild && m_icon?.iconID != iconID)
            m_icon = new(iconID);
        Show(bgRenderer, hasGuild ? m_icon!.GetSprite(GuildsData.GuildIconType.Background) : noGuildSprite);
        Show(fgRenderer, hasGuild ? m_icon!.GetSprite(GuildsData.GuildIconType.Foreground) : null);
    }

    static void Show(OrvAssetSpriteRenderer? renderer, OrvAssetSprite? picture)
    {
        renderer?.SetAndUpdateSprite(picture is null ? null : new OrvAssetSprite(picture));
        renderer?.GameObject.SetActive(picture is not null);
    }

    [Template(UIObjectPoolManager.Bundle, nameof(UIObjectPoolManager.ObjectType.GuildIcon))]
    static GameObject Make() => Dress(GameObject.WithRect("GuildIcon").Rect.Fill()).GameObject;

    internal static UIGuildIcon Dress(RectTransform root)
    {
        return root.GameObject.AddComponent<UIGuildIcon>(icon =>
            (icon.bgRenderer, icon.fgRenderer, icon.noGuildSprite) = (Layer("Cloth"), Layer("Emblem"), new("ui/guild/textures.hd", "None")));

        OrvAssetSpriteRenderer Layer(string name)
        {
            var layer = Build.Icon(root, null, 100).Fill().Named(name).GameObject;
            layer.SetActive(false);
            return layer.AddComponent<OrvAssetSpriteRenderer>();
        }
    }
}
