/// <summary>What the player has to do next in the draft.</summary>
public enum DraftModeState
{
    /// <summary>The server has told of no draft.</summary>
    None = 0,
    DraftUnit = 1,
    LevelUp = 2,
    ChooseRelic = 3,
    ReadyToBattle = 4,
    /// <summary>Every battle is won, or the time is up.</summary>
    AllDone = 5,
}
