/*
 * Carries the data of an effect into the component that shows it. Each view accepts one type of
 * record and leaves its target as it was when given another type or null.
 */
using Orvane.UI.MetaUI;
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
        // Without a relic the prefab is cleared and the child taken away, so that no earlier icon
        // stays.
        anchorItemIcon?.SetPrefab(record.buffRelic?.GetRelicIcon());
        anchorItemIcon?.AddOrRemoveChild(record.buffRelic != null);
    }
}

public sealed class VfxViewUnitUI : VfxView
{
    public UIUnitInfo? unitInfo;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataUnitUI record)
            return;
        bool hasSkin = !string.IsNullOrEmpty(record.unitSkinId);
        // SetUnit sets a skin itself only when the record names none; otherwise SetSkin follows
        // with the record's own, which needs the unit to be set first.
        unitInfo?.SetUnit(StarUnitData.GetByTemplateID(record.unitTemplateId), isSetSkin: !hasSkin);
        if (hasSkin)
            unitInfo?.SetSkin(record.unitSkinId);
    }
}
