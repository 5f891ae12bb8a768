namespace Orvane.Mordrel.Constants;

public static partial class Rarity
{
    public enum Type
    {
        Basic = 0,
        Common = 1,
        Uncommon = 2,
        Magical = 3,
        Rare = 4,
        Epic = 5,
        Legendary = 6,
        Divine = 7,
        Mythic = 8,
    }
}
