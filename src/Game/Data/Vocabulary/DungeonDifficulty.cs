namespace Orvane.Zarkona;

public enum DungeonDifficulty
{
    Basic = 0,
    Novice = 1,
    Journeyman = 2,
    Adventurer = 3,
    Expert = 4,
    Master = 5,
    MasterPlus = 6,
    Legend = 7,
    NightmarePlus = 8,
    Hell = 9,
}

public static class DungeonDifficultyExt
{
    /// <summary>The next easier one; none below the easiest.</summary>
    public static DungeonDifficulty? GetPrev(this DungeonDifficulty difficulty) => difficulty > DungeonDifficulty.Basic ? difficulty - 1 : null;

    /// <summary>Picks from a table that has an entry for every difficulty.</summary>
    public static T IndexOn<T>(this DungeonDifficulty difficulty, T[] values) => values[(int)difficulty];
}
