using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Hosts one battle that nobody watches: turns pass at once, recorded moves are repeated, and what a computer player is
/// said to have done is compared with what it does now. Never used for a second battle.
/// </summary>
public sealed class MatchCombatValidationManager
{
    /// <summary>
    /// Every pass of the board, cast and turn asks for a context, so a battle that asks for so many will not end by itself.
    /// Ordinary ones ask for some hundred.
    /// </summary>
    public const int MostAbilityContexts = 10_000;

    /// <summary>
    /// Buffs that answer each other make one blow as costly as a whole battle, so their work is counted too. Counted, not
    /// timed: a busy machine must judge like an idle one.
    /// </summary>
    public const int MostBuffsAsked = 2_000_000;

    readonly MatchBoardManager boardManager = new();
    readonly MatchCombatGame matchCombatGame = new();
    readonly IMatchCombatGameView validationEmptyView = new ValidationEmptyView();
    RandomUtil.Generator boardRng = null!, gameRng = null!, aiRng = null!;
    ICombatAI? aiBot, aiTop;
    IBuffData[]? playerBuffs, enemyBuffs, gameBuffs;
    int abilityContextIndex = 1;
    GameEventGameEnd.Result result;

    public MatchCombatValidationManager()
    {
        MatchWiring.Connect(matchCombatGame, boardManager);
        matchCombatGame.OnGetNewAbilityContext = GetNewAbilityContext;
        matchCombatGame.OnGameEnd = HandleGameEnd;
        matchCombatGame.StartFirstTurnProcess = OnFirstTurnProcess;
        matchCombatGame.StartChangeTurnProcess = OnChangeTurnProcess;
    }

    /// <summary>For those who look on; the battle itself goes through the methods here.</summary>
    public MatchCombatGame Game => matchCombatGame;

    public MatchBoardManager Board => boardManager;

    /// <summary>How much of <see cref="MostBuffsAsked"/> the battle has used.</summary>
    public long BuffsAsked => CountBuffsAsked(matchCombatGame.TopSideTeam) + CountBuffsAsked(matchCombatGame.BottomSideTeam);

    /// <summary>Both computer players draw from one stream, in the order in which they are asked.</summary>
    public void CreatePlayers(int aiSeed, bool botTeamIsAI, uint botTeamMmr, int botMatchAcc, bool topTeamIsAI, uint topTeamMmr, int topMatchAcc)
    {
        aiRng = new RandomUtil.Generator(aiSeed);
        aiBot = botTeamIsAI ? CreatePlayer(MatchCombatGame.TeamSide.BottomSide, botTeamMmr, botMatchAcc) : null;
        aiTop = topTeamIsAI ? CreatePlayer(MatchCombatGame.TeamSide.TopSide, topTeamMmr, topMatchAcc) : null;
    }

    /// <summary>Sets the battle up and runs its first turn's beginning.</summary>
    public void InitializeGame(int boardSeed, int gameSeed, bool isTopAI, bool isBotAI,
        IReadOnlyList<PlayerUnitData?> playerUnits, IReadOnlyList<PlayerUnitData?> enemyUnits, uint topTeamMMR, uint botTeamMMR,
        IEnumerable<IBuffData>? playerBuffs, IEnumerable<IBuffData>? enemyBuffs, IEnumerable<IBuffData>? gameBuffs,
        bool isTopTeamMMRBuff, bool isBotTeamMMRBuff)
    {
        this.playerBuffs = playerBuffs?.ToArray();
        this.enemyBuffs = enemyBuffs?.ToArray();
        this.gameBuffs = gameBuffs?.ToArray();
        result = GameEventGameEnd.Result.Tie;
        boardRng = new RandomUtil.Generator(boardSeed);
        boardManager.InitializeBoard(boardRng);
        gameRng = new RandomUtil.Generator(gameSeed);
        matchCombatGame.Initialize(gameRng, isBotAI, isTopAI, playerUnits, enemyUnits,
            ToRating(topTeamMMR), isTopTeamMMRBuff, ToRating(botTeamMMR), isBotTeamMMRBuff);
        matchCombatGame.Start();
    }

    /// <summary>Notes the state after each move from now on.</summary>
    public StateFingerprints TakeFingerprints() =>
        matchCombatGame.Fingerprints = new StateFingerprints(("Board rolls", boardRng), ("AI rolls", aiRng));

    /// <summary>Repeats a recorded move.</summary>
    /// <exception cref="GameError">The battle would have gone another way.</exception>
    public void PushAction(PlayerAction? playerAction)
    {
        if (playerAction != null && IsControlledByAI(playerAction.teamSide))
        {
            var generated = GenerateAIAction(playerAction.teamSide);
            if (generated == null || !ActionEqual(playerAction, generated))
            {
                Log.Warning("Diverged Client Action: " + FullSerializerUtil.Serialize(playerAction));
                Log.Warning("Diverged Server Action: " + FullSerializerUtil.Serialize(generated));
                throw new GameError("AI Behavior Diverged!");
            }
        }
        PlayAction(playerAction);
    }

    /// <summary>What the side's computer player does next; none when a person leads the side.</summary>
    public PlayerAction? GenerateAIAction(MatchCombatGame.TeamSide teamSide)
    {
        if (GetPlayer(teamSide) is not { } player)
            return null;
        var action = player.GetNextAction();
        player.OnCompleteAction(action);
        return action;
    }

    /// <exception cref="GameError">The rules refuse the move.</exception>
    public void PlayAction(PlayerAction? playerAction)
    {
        bool isAccepted = playerAction switch
        {
            PlayerActionActivateTile activation => matchCombatGame.OnPlayerSubmitActivateTile(activation.teamSide, activation.position),
            PlayerActionSwapTile swap => matchCombatGame.OnPlayerSubmitSwapTile(swap.teamSide, swap.from, swap.to),
            PlayerActionUseSkill skill =>
                matchCombatGame.OnPlayerSubmitUseSkill(skill.teamSide, skill.casterId, skill.targetId, skill.originalTargetId),
            _ => true,
        };
        if (!isAccepted)
            throw new GameError("Diverged!");
    }

    public PlayerAction? GenerateAndPlayAIAction(MatchCombatGame.TeamSide teamSide)
    {
        var action = GenerateAIAction(teamSide);
        PlayAction(action);
        return action;
    }

    public bool IsGameOver() => matchCombatGame.IsGameOver();

    public GameEventGameEnd.Result GetGameResult() => result;

    /// <summary>The statistics with the fallen of both sides.</summary>
    public GameStatsTracker GetFinalGameStatsTracker() => matchCombatGame.GetFinalStatsTracker();

    public bool IsControlledByAI(MatchCombatGame.TeamSide teamSide) => GetPlayer(teamSide) != null;

    /// <summary>The same kind of move with the same details; how many draws had been made does not count.</summary>
    public static bool ActionEqual(PlayerAction? lhs, PlayerAction? rhs) => lhs?.GetType() == rhs?.GetType() && Equals(lhs, rhs);

    ICombatAI? GetPlayer(MatchCombatGame.TeamSide teamSide) => teamSide == MatchCombatGame.TeamSide.BottomSide ? aiBot : aiTop;

    CombatAI CreatePlayer(MatchCombatGame.TeamSide teamSide, uint mmr, int matchAcc)
    {
        var player = new CombatAI();
        player.Init(aiRng, mmr, matchAcc, matchCombatGame, boardManager, teamSide);
        return player;
    }

    AbilityContext GetNewAbilityContext()
    {
        if (abilityContextIndex > MostAbilityContexts || BuffsAsked > MostBuffsAsked)
            throw new GameError("The battle does not end!");
        return new AbilityContext(abilityContextIndex++, matchCombatGame, validationEmptyView, gameRng);
    }

    void HandleGameEnd(GameEventGameEnd gameEnd) => result = gameEnd.result;

    void OnFirstTurnProcess(MatchCombatGame.TeamSide nextTurn)
    {
        matchCombatGame.SetCurrentBoardTurn(nextTurn);
        matchCombatGame.AddInitialBuffs(playerBuffs, enemyBuffs, gameBuffs);
        matchCombatGame.CastPassivesOnGameStart();
        MatchWiring.StartTurn(matchCombatGame, boardManager);
    }

    void OnChangeTurnProcess(MatchCombatGame.TeamSide nextTurn)
    {
        matchCombatGame.EndTurn();
        if (matchCombatGame.IsGameOver())
            return;
        matchCombatGame.SetCurrentBoardTurn(nextTurn);
        MatchWiring.StartTurn(matchCombatGame, boardManager);
    }

    static long CountBuffsAsked(Team team)
    {
        long count = 0;
        foreach (var place in team.teamFormation)
            count += place.unit.buffManager.TimesAsked;
        return count;
    }

    static int ToRating(uint mmr) => (int)Math.Min(mmr, int.MaxValue);
}
