namespace Orvane.Mordrel.GameStateManagement;

/// <summary>What the game as a whole is showing.</summary>
[Flags]
public enum GameState
{
    Invalid = 1,
    ChooseAccount = 2,

    /// <summary>The lobby.</summary>
    Main = 4,

    Battle = 8,
}
