/*
 * Collects the seeds, settings and player actions of the current battle in one shared instance.
 * LogPlayerAction adds to the list, CrashReporter copies the fields and the joined actions into
 * its reports, and ClearLogs resets everything. The list is locked at each use.
 */
using System.Text;
using Orvane.Util;

namespace Orvane;

/// <summary>What a report needs so that the battle it happened in can be played again.</summary>
public sealed class BugsnagCombatLogs
{
    readonly List<string> playerActions = [];

    /// <summary>
    /// Runs before the first use of the class, so the reset at a restart is in place before
    /// anything can be logged.
    /// </summary>
    static BugsnagCombatLogs() => RestartHelper.AtEveryRestart(static () => instance.ClearLogs());

    public static BugsnagCombatLogs instance { get; } = new();

    /// <summary>
    /// ClearLogs puts back -1 here, while the seeds go back to 0.
    /// </summary>
    public int targetMMR = -1;
    public string? dungeonToken;
    public int aiSeed;
    public int boardSeed;
    public int gameSeed;
    public int matchAcc;

    /// <summary>True from the first action of a battle to its end.</summary>
    public bool IsHasContext()
    {
        lock (playerActions)
            return playerActions.Count > 0;
    }

    public string ConstructDebugContext()
    {
        var text = new StringBuilder();
        lock (playerActions)
            foreach (var action in playerActions)
                text.Append(action).Append('\n');
        return text.ToString();
    }

    public void LogPlayerAction(string playerActionStringified, int aiRolls, int gameRolls, int boardRolls)
    {
        // One entry prints as two lines: the action, then its roll counts behind a tab.
        lock (playerActions)
            playerActions.Add($"{playerActionStringified}\n\tAI Rolls: {aiRolls}, Game Rolls: {gameRolls}, Board Rolls: {boardRolls}");
    }

    public void ClearLogs()
    {
        lock (playerActions)
            playerActions.Clear();
        aiSeed = boardSeed = gameSeed = matchAcc = 0;
        targetMMR = -1;
        dungeonToken = null;
    }
}
