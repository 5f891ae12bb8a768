using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The sign of one of the hero's abilities: on the plate of its element, or as the ghost of light that shows in a cast.</summary>
public sealed class UIUnitInfoSkillSign : UIUnitInfo
{
    public enum Kind { Active, Passive, Cast }

    public Kind kind;
    public Image image = null!;

    public static UIUnitInfoSkillSign Make(Component parent, Kind kind, float size)
    {
        var image = Build.Picture(parent, new OrvAssetSprite(), size, size).Named("Skill");
        return image.GameObject.AddComponent<UIUnitInfoSkillSign>(sign => (sign.kind, sign.image) = (kind, image));
    }

    protected override void OnUnitChanged()
    {
        if (Hero is not { } hero || kind == Kind.Passive && string.IsNullOrEmpty(hero.passiveAbilityID))
            return;
        // The assassin's pictures kept the folder of her first draft.
        string name = hero.assetName["Hero_".Length..], folder = name == "Assassin" ? "seeker" : name.ToLowerInvariant();
        image.Show(new($"matchcombat/abilities/{folder}/textures.hd", $"{name}_{kind}"));
    }
}
