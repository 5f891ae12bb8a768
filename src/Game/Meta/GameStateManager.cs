using Orvane.Util;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>Which state the game is in. Whoever loads the scenes of a state listens.</summary>
public static class GameStateManager
{
    static GameState current = GameState.Invalid;

    static GameStateManager() => RestartHelper.AtEveryRestart(static () => current = GameState.Invalid);

    /// <summary>Gets the old and the new state.</summary>
    public static event Action<GameState, GameState>? onGameStateChanged;

    public static GameState GetGameState() => current;

    public static void SetGameState(GameState newGameState)
    {
        var old = current;
        if (old == newGameState)
            return;
        current = newGameState;
        onGameStateChanged?.Invoke(old, newGameState);
    }
}
