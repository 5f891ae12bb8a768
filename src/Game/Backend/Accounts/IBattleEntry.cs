namespace Orvane.Zarkona;

/// <summary>
/// Asks the server to begin a battle with one of the player's teams. It always calls back; without data when the server
/// refused and the player has been told.
/// </summary>
public interface IBattleEntry
{
    void EnterGame(string dungeonAccessToken, int teamIndex, Action<MetaDungeonEnterResponse?> done);

    /// <summary>A battle against somebody who attacked before; its access token comes with the answer.</summary>
    void EnterRevengeGame(ulong historyId, int teamIndex, Action<MetaDungeonEnterResponse?, string?> done);
}
