/*
 * Builds the rich text that descriptions are made of: inline sprite tags for icons, and colour
 * around words. The fixed icon tags are composed once, when the class is initialised, and
 * ElementToTag picks among them; hero type tags are composed on each call from another sprite
 * asset. Colouring by element goes through TypeOf to a ColorType and through GetColor to a colour,
 * which StringUtil then puts around the text.
 */
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;

namespace Orvane.Mordrel.Constants;

/// <summary>The colours and inline icons that descriptions speak in.</summary>
public static class TooltipConstants
{
    public enum ColorType
    {
        Neutral = 0,
        Good = 1,
        Bad = 2,
        Alert = 3,
        Special = 4,
        ElementRed = 5,
        ElementGreen = 6,
        ElementBlue = 7,
        ElementYellow = 8,
        ElementPurple = 9,
    }

    public const string SpriteAssetName = "SpriteAsset_Icons";

    public static readonly string ElementRed = ConvertToTag("Element_R", 0);
    public static readonly string ElementGreen = ConvertToTag("Element_G", 0);
    public static readonly string ElementBlue = ConvertToTag("Element_B", 0);
    public static readonly string ElementYellow = ConvertToTag("Element_Y", 0);
    public static readonly string ElementPurple = ConvertToTag("Element_P", 0);
    public static readonly string Gem = ConvertToTag("Gem", 0);
    public static readonly string Gold = ConvertToTag("Gold", 0);
    /// <summary>
    /// Star passes tint 1, where the other icons here pass 0.
    /// </summary>
    public static readonly string Star = ConvertToTag("StarWhite", 1);

    /// <summary>
    /// GetColor returns these five for the element colour types, so a change here also recolours
    /// text that ToColorString marks by element.
    /// </summary>
    public static readonly Color ColorRed = new Color32(193, 14, 5);
    public static readonly Color ColorGreen = new Color32(6, 154, 0);
    public static readonly Color ColorBlue = new Color32(0, 103, 204);
    public static readonly Color ColorYellow = new Color32(204, 133, 0);
    public static readonly Color ColorPurple = new Color32(165, 0, 174);

    public static string ConvertToTag(string spriteName, int tint) => ConvertToTag(SpriteAssetName, spriteName, tint);

    /// <summary>
    /// Gem with tint 0 gives one self-closing tag holding sprite="SpriteAsset_Icons" name="Gem"
    /// tint=0. The names go in unescaped, so a double quote in one would end its attribute early.
    /// </summary>
    public static string ConvertToTag(string spriteAssetName, string spriteName, int tint) =>
        $"<sprite=\"{spriteAssetName}\" name=\"{spriteName}\" tint={tint}/>";

    /// <summary>The icon of a single element; nothing for none or several.</summary>
    public static string ElementToTag(TileElement element) => element switch
    {
        TileElement.Red => ElementRed,
        TileElement.Green => ElementGreen,
        TileElement.Blue => ElementBlue,
        TileElement.Yellow => ElementYellow,
        TileElement.Purple => ElementPurple,
        _ => "",
    };

    /// <summary>
    /// The sprite name joins the hero type as text with the element's suffix, so both must match
    /// the names used in that sprite asset.
    /// </summary>
    public static string HeroTypeToTag(StarUnitData.HeroType heroType, TileElement element) =>
        ConvertToTag("TooltipSprites_HeroTypes", $"HeroType_{heroType}_{element.GetSpriteNameSuffixFromElement()}", 0);

    /// <summary>
    /// Bad and Alert share one red. Neutral falls to the last arm and comes out clear, which is why
    /// ToColorString returns neutral text before asking for a colour.
    /// </summary>
    public static Color GetColor(ColorType colorType) => colorType switch
    {
        ColorType.Good => new Color32(19, 159, 49),
        ColorType.Bad or ColorType.Alert => new Color32(210, 64, 37),
        ColorType.Special => new Color32(204, 117, 0),
        ColorType.ElementRed => ColorRed,
        ColorType.ElementGreen => ColorGreen,
        ColorType.ElementBlue => ColorBlue,
        ColorType.ElementYellow => ColorYellow,
        ColorType.ElementPurple => ColorPurple,
        _ => Color.Clear,
    };

    public static string ToColorString(string text, ColorType colorType) =>
        colorType == ColorType.Neutral ? text : StringUtil.ToRichTextColor(text, GetColor(colorType));

    public static string ToColorString(string text, TileElement element) => ToColorString(text, TypeOf(element));

    /// <summary>Lighter shades, for the dark ground of a battle's introduction.</summary>
    public static string ToDungeonDescripColor(string text, ColorType colorType) => colorType switch
    {
        ColorType.Bad => StringUtil.ToRichTextColor(text, new Color32(243, 152, 150)),
        ColorType.Good => StringUtil.ToRichTextColor(text, new Color32(99, 244, 234)),
        _ => text,
    };

    /// <summary>
    /// No element, or several at once, becomes Neutral, so ToColorString hands such text back
    /// unchanged.
    /// </summary>
    static ColorType TypeOf(TileElement element) => element switch
    {
        TileElement.Red => ColorType.ElementRed,
        TileElement.Green => ColorType.ElementGreen,
        TileElement.Blue => ColorType.ElementBlue,
        TileElement.Yellow => ColorType.ElementYellow,
        TileElement.Purple => ColorType.ElementPurple,
        _ => ColorType.Neutral,
    };
}
