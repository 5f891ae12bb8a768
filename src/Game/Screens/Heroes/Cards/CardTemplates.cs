/*
 * Builds the pooled cards, faces, figures, stars and bars of heroes, each from a method that its
 * Template attributes tie to a bundle and an asset name. Card and Face lay out the shared parts
 * and end in a UIUnitInfo on the root, which passes a hero on to the parts. Holding and AsItem
 * then put a component on that root, UIUnit for heroes or UIUnitItem for loot and costumes,
 * through which a screen fills the object. Nothing here knows a hero yet: sprites, names and
 * levels start empty or with a sample value.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UnitCardCache;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The dress of heroes: cards, faces and figures. Each fills its anchor as far as its shape allows.</summary>
public static class CardTemplates
{
    /// <summary>The shape of a card, and of one with the bar of its cards below it.</summary>
    public const float Width = 300, Height = 392, HeightWithBar = 472;

    internal const string Bundle = UIObjectPoolManager.Bundle;

    const float FaceSize = 208;

    /// <summary>
    /// Bundle and name have to match a Template attribute below, which is what ties the reference
    /// to the method that builds it.
    /// </summary>
    public static OrvAssetPrefab PvPCard => new(Bundle, "UnitPvP");

    /// <summary>For where the name stands beside it.</summary>
    public static OrvAssetPrefab NamelessCard => new(Bundle, "UnitNameless");

    /// <summary>A hero's face in a square frame, and in the frame with cut corners that stands for its cards.</summary>
    public static OrvAssetPrefab UnitFace => new(Bundle, "UnitFace");
    public static OrvAssetPrefab ShardFace => new(Bundle, "ShardFace");

    [Template(Bundle, nameof(ObjectType.Unit)), Template(Bundle, nameof(ObjectType.UnitCache))]
    static GameObject MakeCard(string name) => Card(name, hasBar: false).Holding<UIUnit>().GameObject;

    // A collection gives it heroes, loot gives it their cards.
    [Template(Bundle, nameof(ObjectType.UnitShard)), Template(Bundle, nameof(ObjectType.UnitCard))]
    static GameObject MakeCardWithBar(string name)
    {
        // UIUnit and UIUnitShard share this one UIUnitInfo, so the card shows whatever was set
        // last through either of them.
        var info = Card(name, hasBar: true);
        info.GameObject.AddComponent<UIUnitShard>().unitInfo = info;
        return info.Holding<UIUnit>().GameObject;
    }

    /// <summary>The same for grids of many: once its picture has come, that is drawn in place of its parts.</summary>
    [Template(Bundle, nameof(ObjectType.UnitCardCache)), Template(Bundle, nameof(ObjectType.UnitShardCache))]
    static GameObject MakeKeptCard(string name)
    {
        // Negative insets make the picture larger than the card by the margins, which leaves room
        // for what reaches past the card's edge, such as its shadow.
        const float x = -UnitCardCacheSetup.MarginX, y = -UnitCardCacheSetup.MarginY;
        var parts = Card(name, hasBar: true);
        var card = parts.Holding<UIUnit>();
        // The picture hangs on the root beside Body, not within it, so that the live parts can be
        // hidden as one by the CanvasGroup on Body while the picture stays. It starts clear and
        // lets presses through to the card below.
        var picture = Build.Group(card, "Picture").Fill(x, y, x, y).GameObject
            .AddComponent<PixelImage>(static made => (made.RaycastTarget, made.Color) = (false, Color.Clear));
        // Needs card.grayscale, so Holding has to have run before. The name under which the pool
        // asks decides the kind: UnitCardCache is kept as UnitCard, the other name as UnitShard.
        card.cachedImage = picture.GameObject.AddComponent<UIUnitInfoCacheImage>(kept =>
        {
            (kept.cacheImage, kept.liveParts, kept.grayscale) = (picture, card.GameObject.Find("Body")!.AddComponent<CanvasGroup>(), card.grayscale);
            kept.cacheImageType = name == nameof(ObjectType.UnitCardCache) ? ObjectType.UnitCard : ObjectType.UnitShard;
        });
        // Card made the list before this component existed, so it is appended by hand; without
        // that the UIUnitInfo would not have it among its parts.
        parts.list = [.. parts.list, card.cachedImage];
        return card.GameObject;
    }

    [Template(Bundle, "UnitNameless")]
    static GameObject MakeNamelessCard(string name)
    {
        // Only the label is switched off. Its object, the UIUnitInfoName and the CardName that
        // sizes it stay, so the code that writes to them finds them as on other cards.
        var card = Card(name, hasBar: false).Holding<UIUnit>().GameObject;
        card.GetComponentInChildren<UIUnitInfoName>(includeInactive: true)!.nameText!.Enabled = false;
        return card;
    }

    [Template(Bundle, "UnitPvP")]
    static GameObject MakePvPCard(string name)
    {
        // UIUnitPvP is a UIUnit too, so code that asks an anchor for a UIUnit can fill this card.
        // Its anchor and its two labels stay null here, which its methods allow for.
        var card = Card(name, hasBar: false).Holding<UIUnitPvP>();
        card.tintGroup = card.GameObject.AddComponent<UIColorTintGroup>(static tint => (tint.recursive, tint.tintColor) = (true, Color.Hex(0x585070)));
        return card.GameObject;
    }

    /// <summary>
    /// A costume has no stars, gem or level of its own, so isSkin leaves them out.
    /// </summary>
    [Template(Bundle, nameof(ObjectType.UnitSkin))]
    static GameObject MakeSkin(string name) => Card(name, hasBar: false, isSkin: true).AsItem<UIUnitSkin>();

    [Template(Bundle, nameof(ObjectType.UnitSkinSmall)), Template(Bundle, nameof(ObjectType.UnitSkinSmallCache))]
    static GameObject MakeSkinFace(string name) => Face(name, "").AsItem<UIUnitSkin>();

    [Template(Bundle, "UnitFace")]
    static GameObject MakeUnitFace(string name) => Face(name, "").Holding<UIUnit>().GameObject;

    [Template(Bundle, "ShardFace")]
    static GameObject MakeShardFace(string name) => Face(name, "Shard").AsItem<UIUnitShard>();

    [Template(Bundle, nameof(ObjectType.HeroFullFigure))]
    static GameObject MakeFigure(string name)
    {
        // There is no card around the figure and no UIGrayscale in it, so the size of 100 gives
        // way to Fill and UIUnit.grayscale may be null.
        var root = GameObject.WithRect(name).Rect.Fill();
        Build.UnitImage(root, UIUnitImage.UiType.FullFigure, 100).Fill();
        return Build.UnitInfo(root).Holding<UIUnit>().GameObject;
    }

    /// <summary>The figure of every hero whose skin brings none of its own.</summary>
    [Template("matchboard/prefabs", "AnimatedUnitImage")]
    static GameObject MakeDefaultFigure(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill().GameObject;
        root.AddComponent<Image>(static image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        // UIUnitImage uses its spriteRenderer without a null check, so the renderer is made first
        // and handed over below. As takesTurns stays false, this figure does not wait for a turn
        // to load.
        var picture = root.AddComponent<OrvAssetSpriteRenderer>();
        root.AddComponent<UIUnitImage>(figure => (figure.uiType, figure.spriteRenderer) = (UIUnitImage.UiType.FullFigure, picture));
        return root;
    }

    [Template(Bundle, nameof(ObjectType.RarityPanel))]
    static GameObject MakeRarity(string name)
    {
        // Five stars of 60 fill the width of 300 exactly.
        const float star = 60;
        var (root, body) = ScaleToFit.Make(name, Width, star);
        body.GameObject.AddComponent<HorizontalGroup>(static row => row.ChildAlignment = ChildAlignment.MiddleCenter);
        return root.GameObject.AddComponent<UIRarity>(rarity =>
            (rarity.rarityRect, rarity.rarityImagePrefab, rarity.rarityEmptyPrefab) = (body, Pattern("Star"), Pattern("Star_Empty"))).GameObject;

        // Makes a star for UIRarity to use as its prefab. It lies in the row itself but is
        // inactive, so that the pattern is not seen as a star.
        RectTransform Pattern(string piece)
        {
            var pattern = Build.Icon(body, Look.Piece(piece), star);
            pattern.GameObject.SetActive(false);
            return pattern.Rect;
        }
    }

    [Template(Bundle, nameof(ObjectType.UnitShardProgress))]
    static GameObject MakeBar(string name)
    {
        // Only a UIUnitInfo goes on the root, no UIUnit, so whoever takes a bar from the pool
        // calls SetUnit on that.
        var (root, body) = ScaleToFit.Make(name, Width, Sizes.BarHeight);
        Build.ShardBar(body, Width);
        return Build.UnitInfo(root).GameObject;
    }

    [Template(Bundle, nameof(ObjectType.RarityStarFilled)), Template(Bundle, nameof(ObjectType.RarityStarEmpty))]
    static GameObject MakeStar(string name)
    {
        var star = GameObject.WithRect(name).Rect.Fill().GameObject;
        // One method serves both pools, and the name tells them apart: RarityStarFilled gets the
        // full star, any other name the empty one.
        star.AddComponent<Image>(image =>
            (image.Sprite, image.RaycastTarget) = (Look.Piece(name == nameof(ObjectType.RarityStarFilled) ? "Star" : "Star_Empty"), false));
        return star;
    }

    [Template(Bundle, "EnoughCards")]
    static GameObject MakeEnoughCards(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var badge = Build.Picture(root, Look.Piece("Badge_Green")).Fill();
        badge.Kind = ImageKind.Simple;
        // The insets add up to 32 both across (16 + 16) and down (19 + 13), so the arrow stays
        // square in a square badge and stands 3 off its middle in height.
        Build.Icon(badge, Look.Piece("Arrow_Up"), 100).Fill(16, 19, 16, 13);
        return root.GameObject;
    }

    /// <summary>
    /// Lays out the card that all the full-size templates share. Parts are added from back to
    /// front: shadow, ground, portrait, shade, frame, then the words and marks, so moving a line
    /// changes what covers what.
    /// </summary>
    static UIUnitInfoList Card(string name, bool hasBar, bool isSkin = false)
    {
        var (root, body) = ScaleToFit.Make(name, Width, hasBar ? HeightWithBar : Height);
        // The card keeps its 392 at the top of the body. With a bar the body is 472 high, which
        // leaves 80 below the card for it.
        var card = Build.Group(body, "Card").SetSize(Width, Height).FromTop(Height / 2);
        Build.Picture(card, Look.Piece("Shadow")).Fill(-36, -52, -36, -24).Tinted(Color.White.WithAlpha(0.8f)).IsMiddleCovered = true;
        Ground(card);
        // Inset by 8, the portrait gets 284 by 376 and is stretched to it, as its aspect is not
        // kept. It takes turns because grids bring many cards in one frame.
        var portrait = Build.UnitImage(card, UIUnitImage.UiType.Portrait, Width).Fill(8, 8, 8, 8).Named("Portrait");
        (portrait.GetComponent<Image>()!.PreserveAspect, portrait.unitImage!.takesTurns) = (false, true);
        // Holding looks for this component later and hands it to UIUnit, which greys the card
        // through it.
        portrait.GameObject.AddComponent<UIGrayscale>();
        Build.Picture(card, Look.Piece("Shade_Card")).Wide(0, 130, 12).Place(0, 12);
        Frame(card, "");
        // Name and level sit in a group of their own that the portrait fades along with itself.
        // Stars, gem and frame are outside it and do not wait for the picture.
        var words = Build.Group(card, "Words").Fill();
        portrait.unitImage.caption = words.GameObject.AddComponent<CanvasGroup>();
        // With no stars below it, a costume's name stands 28 lower, at 30 instead of 58.
        var title = Build.Title(words, "", CardName.Usual).Wide(0, 56, 26).Place(0, isSkin ? 30 : 58).Named("Name");
        title.GameObject.AddComponent<UIUnitInfoName>().nameText = title;
        // Sits on the root because CardName reads the width of its own object, and the root has
        // the size that the card is really given, while the body keeps its design size.
        root.GameObject.AddComponent<CardName>(name => name.title = title);
        if (!isSkin)
        {
            Build.UnitStars(card, 48).FromBottom(40);
            Build.UnitGem(card, 92).At(0, 1).Place(-14, 14);
            Level(words);
        }
        card.GameObject.AddComponent<UIUnitInfoTooltipButton>(press => (press.button, press.isSmallTooltip) = (card.Pressable(), true));
        // The bar goes on the body, below the card, and is 284 wide like the portrait.
        if (hasBar)
            Build.ShardBar(body, Width - 16).FromBottom(Sizes.BarHeight / 2, 6);
        // Stays last: a part made after this has to be appended to the list, as MakeKeptCard does.
        return Build.UnitInfo(root);
    }

    static UIUnitInfoList Face(string name, string frameKind)
    {
        // The picture takes nine tenths of the square, 187.2 of 208, and the frame lies over its
        // rim.
        var (root, body) = ScaleToFit.Make(name, FaceSize, FaceSize);
        Build.UnitImage(body, UIUnitImage.UiType.IconSquare, FaceSize * 0.9f);
        Frame(body, frameKind);
        return Build.UnitInfo(root);
    }

    /// <summary>What is seen until the portrait has come.</summary>
    static void Ground(Component card)
    {
        // Inset by 10 where the portrait has 8, so the portrait covers it wholly once it is there.
        var ground = Build.Inset(card, 100, 100, isLight: true).Fill(10, 10, 10, 10).Named("Ground");
        var colors = ground.GameObject.AddComponent<UIColorByElement>(tint =>
            (tint.graphic, tint.elementColors) = (ground, new TileElementColors().Filled(Elements.ColorOf)));
        ground.GameObject.AddComponent<UIUnitInfoElement>(info => (info.uiElement, info.displayElement) = (colors, ItemDisplayElement.Background));
    }

    internal static void Frame(Component parent, string kind)
    {
        // The frame has no sprite until a hero is set. Its sprites follow the order of the tier
        // values, so each tier needs a Look piece named Frame_ plus the tier, and one more with
        // Shard at the end.
        var border = Build.Group(parent, "Border").Fill();
        var frame = Build.Picture(border, new OrvAssetSprite(), 100, 100).Fill().Named("Frame");
        frame.IsHollow = true;
        var frames = frame.GameObject.AddComponent<UISpriteAssetByStarLevel>(swap => (swap.rndr, swap.sprites) = (frame.GetComponent<OrvAssetSpriteRenderer>(),
            [.. Enum.GetNames<StarUnitData.Tier>().Select(tier => new OrvAssetSprite(Look.Piece($"Frame_{tier}{kind}")))]));
        border.GameObject.AddComponent<UIUnitInfoRarity>(info => (info.uiStarLevel, info.displayElement) = (frames, ItemDisplayElement.Border));
    }

    static void Level(Component card)
    {
        // Card passes its words group here, so the level fades in with the name. The 1 is only a
        // sample until a hero is set.
        var level = Build.Number(card, 1, 54).Pin(1, 1, -68, -40).Size(100, 60).Named("Level");
        level.text.Alignment = TextAlignment.MiddleRight;
        level.GameObject.AddComponent<UIUnitInfoLevel>(info => (info.levelText, info.displayElement) = (level, ItemDisplayElement.Level));
    }

    /// <summary>
    /// Searches inactive children too. A face has no UIGrayscale from this class, so the field may
    /// stay null, and UIUnit checks for that.
    /// </summary>
    static T Holding<T>(this UIUnitInfo info) where T : UIUnit, new() =>
        info.GameObject.AddComponent<T>(card =>
            (card.uiInfo, card.grayscale) = (info, info.GameObject.GetComponentInChildren<UIGrayscale>(includeInactive: true)));

    static GameObject AsItem<T>(this UIUnitInfo info) where T : UIUnitItem, new() => info.GameObject.AddComponent<T>(item => item.unitInfo = info).GameObject;
}
