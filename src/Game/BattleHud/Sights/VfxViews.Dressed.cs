using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Skins;
using Orvane.Zarkona.View.Effects;

namespace Orvane.Zarkona.MatchCombat;

public sealed class VfxViewElementUI : VfxView
{
    public UIByElement? uiByElement;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is VfxDataElementUI record)
            uiByElement?.SetElement(record.element);
    }
}

public sealed class VfxViewProjectileFlyover : VfxView
{
    public ProjectileFlyover? projectile;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is VfxDataProjectileFlyover record)
            projectile?.moveTime = record.moveTime;
    }
}

public sealed class VfxViewRelicInfo : VfxView
{
    public UIAnchor? anchorItemIcon;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataRelicInfo record)
            return;
        anchorItemIcon?.SetPrefab(record.buffRelic?.GetRelicIcon());
        anchorItemIcon?.AddOrRemoveChild(record.buffRelic != null);
    }
}

public sealed class VfxViewUnitUI : VfxView
{
    public Image? figure, skillIcon, castSign;
    public Label? heroName, skillName;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataUnitUI record || StarUnitData.GetByTemplateID(record.unitTemplateId) is not { } hero)
            return;
        string id = hero.assetName["Hero_".Length..], bundle = $"matchcombat/abilities/{(id == "Assassin" ? "seeker" : id.ToLowerInvariant())}/textures.hd";
        figure?.Show(hero.GetSpriteAsset());
        skillIcon?.Show(new(bundle, id + "_Active"));
        castSign?.Show(new(bundle, id + "_Cast"));
        heroName?.Text = hero.GetUnitName();
        skillName?.Text = PlayerAbility.GetPlayerAbility(hero.abilityID)?.GetName() ?? "";
    }
}
