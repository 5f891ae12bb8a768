/*
 * Numbers the kinds of chest; for None, ToZarkonaChest gives null without any lookup.
 */
namespace Orvane.Zarkona.Loot;

public enum ChestTypes
{
    None = 0,
    Wood = 1,
    Silver = 2,
    SilverStart = 3,
    Golden = 4,
    Crown = 5,
    Giant = 6,
    Magical = 7,
    Epic = 8,
    Legendary = 9,
    King = 10,
    SuperMagical = 11,
    LuckyDraw = 12,
    Rare = 13,
}
