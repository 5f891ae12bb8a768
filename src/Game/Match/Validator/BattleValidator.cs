using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Judges recorded battles by playing them again, and lets the computer play whole ones.</summary>
public class BattleValidator
{
    /// <summary>Every buff is asked at every blow, so a record with thousands of them would be judged for hours.</summary>
    const int MostBuffs = 100;

    /// <summary>Whether the recorded moves lead to the claimed result.</summary>
    /// <param name="onReady">Called before the first move, for those who want to look on.</param>
    public ValidatorResponse Validate(ValidatorRequest req, Action<MatchCombatValidationManager>? onReady = null)
    {
        var actions = req.actions ?? throw new ArgumentException("The request has no actions.");
        var manager = new MatchCombatValidationManager();
        var response = new ValidatorResponse();
        int actionIndex = 0;
        try
        {
            Begin(manager, req);
            onReady?.Invoke(manager);
            for (; actionIndex < actions.Count; actionIndex++)
            {
                // Moves after the end would only swell the statistics.
                if (manager.IsGameOver())
                    throw new GameError("Diverged!");
                manager.PushAction(actions[actionIndex]);
            }
            response.gameStatsTracker = manager.GetFinalGameStatsTracker();
            if (!manager.IsGameOver() || manager.GetGameResult() != req.result)
                throw new GameError("Game Result DIVERGED!");
            response.success = true;
        }
        catch (GameError error)
        {
            Log.Warning($"[ValidatorServer].Validate Action {actionIndex} Failed");
            Log.Warning(error.Message);
        }
        return response;
    }

    /// <summary>Plays the set-up to its end with the computer on both sides. Neither side's rating strengthens it.</summary>
    public ValidatorResponse SimulateGame(ValidatorRequest req)
    {
        var manager = new MatchCombatValidationManager();
        try
        {
            BeginSimulation(manager, req);
            while (!manager.IsGameOver())
                PlayNext(manager);
            return new ValidatorResponse { success = true, gameStatsTracker = manager.GetFinalGameStatsTracker() };
        }
        catch (GameError error)
        {
            Log.Warning(error.StackTrace ?? "");
            Log.Warning("[ValidatorServer].Validate Action 0 Failed");
            Log.Warning(error.Message);
            return new ValidatorResponse();
        }
    }

    /// <summary>Sets a recorded battle up, ready for its first move.</summary>
    public static void Begin(MatchCombatValidationManager manager, ValidatorRequest req)
    {
        manager.CreatePlayers(req.aiSeed, req.botTeamIsAI, req.botTeamMmr, req.botTeamMatchAcc, req.topTeamIsAI, req.topTeamMmr, req.topTeamMatchAcc);
        Initialize(manager, req, req.topTeamIsAI, req.botTeamIsAI, isTopTeamMMRBuff: true);
    }

    /// <summary>Sets a battle of the computer against itself up, ready for its first move.</summary>
    public static void BeginSimulation(MatchCombatValidationManager manager, ValidatorRequest req)
    {
        manager.CreatePlayers(req.aiSeed, true, req.botTeamMmr, req.botTeamMatchAcc, true, req.topTeamMmr, req.topTeamMatchAcc);
        Initialize(manager, req, isTopAI: true, isBotAI: true, isTopTeamMMRBuff: false);
    }

    /// <summary>Lets the computer player whose turn it is make its move.</summary>
    /// <exception cref="GameError">It finds none.</exception>
    public static PlayerAction PlayNext(MatchCombatValidationManager manager) =>
        manager.GenerateAndPlayAIAction(manager.Game.currentBoardTurn) ?? throw new GameError("The computer player finds no move!");

    static void Initialize(MatchCombatValidationManager manager, ValidatorRequest req, bool isTopAI, bool isBotAI, bool isTopTeamMMRBuff) =>
        manager.InitializeGame(req.boardSeed, req.gameSeed, isTopAI, isBotAI,
            req.botTeam ?? throw new ArgumentException("The request has no bottom team."),
            req.topTeam ?? throw new ArgumentException("The request has no top team."),
            req.topTeamMmr, req.botTeamMmr, Checked(req.playerBuffs), Checked(req.enemyBuffs), Checked(req.gameBuffs),
            isTopTeamMMRBuff, isBotTeamMMRBuff: false);

    static List<PersistBuffData>? Checked(List<PersistBuffData>? buffs) =>
        buffs is { Count: > MostBuffs } ? throw new ArgumentException("The request has too many buffs.") : buffs;
}
