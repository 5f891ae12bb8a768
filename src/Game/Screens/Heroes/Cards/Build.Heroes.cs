using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Kit;

/// <summary>The parts that heroes are shown with. <see cref="UnitInfo"/> ties all below one object together.</summary>
public static partial class Build
{
    /// <summary>The place for one card of this width; <c>AddOrGetChild&lt;UIUnit&gt;()</c> fetches it.</summary>
    public static UIAnchor CardAnchor(Component parent, float width = Sizes.TeamCard, bool hasBar = false) => Anchor(parent,
        hasBar ? ObjectType.UnitShard : ObjectType.Unit, width, width * (hasBar ? CardTemplates.HeightWithBar : CardTemplates.Height) / CardTemplates.Width);

    /// <summary>Gives a hero to everything that has been built below this object and shows something of one.</summary>
    public static UIUnitInfoList UnitInfo(Component top)
    {
        var parts = new List<UIUnitInfo>();
        top.GameObject.GetComponentsInChildren(parts, includeInactive: true);
        return top.GameObject.AddComponent<UIUnitInfoList>(list => list.list = [.. parts]);
    }

    /// <summary>A picture of the hero that keeps its shape inside a square.</summary>
    public static UIUnitInfoImage UnitImage(Component parent, UIUnitImage.UiType type, float size)
    {
        var picture = Picture(parent, new OrvAssetSprite(), size, size).Named(type.ToString());
        picture.PreserveAspect = true;
        var image = picture.GameObject.AddComponent<UIUnitImage>(made =>
            (made.uiType, made.spriteRenderer) = (type, picture.GetComponent<OrvAssetSpriteRenderer>()!));
        return picture.GameObject.AddComponent<UIUnitInfoImage>(info => info.unitImage = image);
    }

    /// <summary>The sign of the hero's element.</summary>
    public static UIUnitInfoElement UnitGem(Component parent, float size)
    {
        var gem = Icon(parent, null, size).Named("Gem");
        var signs = gem.GameObject.AddComponent<UISpriteByElement>(swap =>
            (swap.image, swap.elementSprites) = (gem, ElementTables.Of(static element => Elements.Picture("Element", element))));
        return gem.GameObject.AddComponent<UIUnitInfoElement>(info => (info.uiElement, info.displayElement) = (signs, ItemDisplayElement.Element));
    }

    public static UIUnitInfoStars UnitStars(Component parent, float size)
    {
        var stars = StarRow<UIStarsMultiTiers>(parent, size);
        return stars.GameObject.AddComponent<UIUnitInfoStars>(info => (info.uiStars, info.displayElement) = (stars, ItemDisplayElement.Stars));
    }

    /// <summary>A centred row, empty until it is told its stars.</summary>
    public static T StarRow<T>(Component parent, float size) where T : UIStars, new()
    {
        var row = Group(parent, "Stars").SetSize(size * StarStatsByLevel.MAX_STARS, size).Abreast(size * -0.08f);
        var places = Pool(row, () => GameObject.WithRect("Star").Rect.SetSize(size, size).GameObject.AddComponent<UIAnchor>());
        places.useCanvasGroup = false;
        return row.GameObject.AddComponent<T>(stars => stars.anchorPool = places);
    }

    /// <summary>The player's cards of the hero: blue, and green with an arrow when they are enough for a level.</summary>
    public static UIUnitInfoShardProgress ShardBar(Component parent, float width, float height = Sizes.BarHeight)
    {
        var bar = Bar(parent, "Blue", width, height).Numbered();
        var sign = Picture(bar, new OrvAssetSprite(), height * 1.45f, height * 1.45f).FromLeft(height * 0.4f, 2);
        sign.PreserveAspect = true;
        var badge = Anchor(bar, ObjectType.None, height * 1.45f, height * 1.45f).FromLeft(height * 0.4f);
        badge.prefab = new(CardTemplates.Bundle, "EnoughCards");
        // In the middle of what the sign leaves free. Long numbers need all of that, and no commas.
        var count = bar.fillBarData[0].valueText!.Fill(height * 1.15f, -4, Sizes.DenseGap / 2, -4);
        count.format = "{0:d}/{1:d}";
        var most = Title(bar, "Common/Max", Letters.Caption, width / 2).Place(0, 1);
        return bar.GameObject.AddComponent<UIUnitInfoShardProgress>(info =>
        {
            (info.progressBar, info.anchorIsFull, info.displayElement) = (bar, badge, ItemDisplayElement.OwnedCount);
            (info.shardCountText, info.maxText) = (bar.fillBarData[0].valueText!.GameObject, most.GameObject);
            (info.isFullFillSprite, info.notFullFillSprite) = (new(Look.Piece("Bar_Green")), new(Look.Piece("Bar_Blue")));
            (info.isFullBgSprite, info.notFullBgSprite) = (new(Look.Piece("Arrow_Up")), new(Look.Thing("Card")));
            (info.fillImage, info.bgImage) =
                (bar.fillBarData[0].imageFill!.GameObject.AddComponent<OrvAssetSpriteRenderer>(), sign.GetComponent<OrvAssetSpriteRenderer>());
        });
    }
}
