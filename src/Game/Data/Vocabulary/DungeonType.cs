namespace Orvane.Zarkona;

/// <summary>The kinds of events that battles belong to.</summary>
public enum DungeonType
{
    None = 0,
    PvP = 1,
}
