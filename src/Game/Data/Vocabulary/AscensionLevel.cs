namespace Orvane.Mordrel.Constants;

/// <summary>The steps a hero climbs beyond its stars. Every odd step is the "Plus" of the one below.</summary>
public static partial class AscensionLevel
{
    public enum Type
    {
        Amateur = 0,
        AmateurPlus = 1,
        Common = 2,
        CommonPlus = 3,
        Rare = 4,
        RarePlus = 5,
        Epic = 6,
        EpicPlus = 7,
        Master = 8,
        MasterPlus = 9,
        Legendary = 10,
        LegendaryPlus = 11,
        Mythic = 12,
        MythicPlus = 13,
        Celestial = 14,
        CelestialPlus = 15,
    }
}
