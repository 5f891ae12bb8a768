using Orvane.Zarkona;
using Orvane.Zarkona.Model;

namespace Orvane.Mordrel.Constants;

/// <summary>Pictures that are found by what they stand for.</summary>
public static class SpriteAssets
{
    public static class HeroTypes
    {
        public static OrvAssetSprite? GetAssetSprite(StarUnitData.HeroType heroType, TileElement element) =>
            SpriteDatabase.GetAsset(SpriteDatabase.PATH_HERO_TYPES, $"{heroType}{element.GetSpriteNameSuffixFromElement()}");
    }
}
