/*
 * Runs a complete match for tests without showing anything. The constructor joins board and game,
 * sets the callbacks and starts the first turn; after that, moves go in through Submit, and the
 * game calls back into StartTurn whenever the side changes. Fight chooses moves by itself until
 * the game is over and returns them, so that they can be submitted to a second battle built from
 * the same seed. Board and game draw from separate random streams, both derived from that seed.
 */
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

/// <summary>A battle without a display: board and game connected as every host connects them, turns passing at once.</summary>
sealed class Battle
{
    public readonly MatchBoardManager board = new();
    public readonly MatchCombatGame game = new();
    public readonly SilentView view = new();
    public readonly List<GameEventUnitKill> kills = [];
    public readonly List<GameEventTileAttack> tileAttacks = [];
    public GameEventGameEnd? end;
    int nextCastIndex = 1;

    public Battle(int seed, PlayerUnitData?[] bottom, PlayerUnitData?[] top, bool isWatched = false, int? topMmr = null, bool isStarted = true)
    {
        // Only a watched battle gets the recording view. The choice should not affect the outcome,
        // which the replay test uses by watching one battle and not the other.
        IMatchCombatGameView watched = isWatched ? view : new ValidationEmptyView();
        var boardStream = new RandomUtil.Generator(seed);
        // A stream of its own, so that rolls made in combat do not shift which tiles the board
        // deals.
        var gameStream = new RandomUtil.Generator(seed + 1);
        MatchWiring.Connect(game, board);
        // Contexts are numbered in the order they are made and share the game's stream, so their
        // rolls count in its number of rolls.
        game.OnGetNewAbilityContext = () => new AbilityContext(nextCastIndex++, game, watched, gameStream);
        game.StartFirstTurnProcess = side => StartTurn(side, true);
        game.StartChangeTurnProcess = side => StartTurn(side, false);
        game.EventUnitKill = kills.Add;
        if (isWatched)
            game.EventTileAttack = tileAttacks.Add;
        game.OnGameEnd = ended => end = ended;
        board.InitializeBoard(boardStream);
        game.Initialize(gameStream, false, true, bottom, top, topMmr ?? 0, topMmr != null);
        // Set before the start, so that the first turn is already covered, and with the board's
        // stream added to what is compared.
        game.Fingerprints = new StateFingerprints(("Board rolls", boardStream));
        if (isStarted)
            game.Start();
    }

    public Unit Bottom(int slot) => game.BottomSideTeam.teamFormation[slot].unit;

    public Unit Top(int slot) => game.TopSideTeam.teamFormation[slot].unit;

    /// <summary>Lets both sides cast what is ready and swap at random until somebody wins; answers the moves made.</summary>
    public List<PlayerAction> Fight(int seed, int maxMoves = 1000)
    {
        var choice = new RandomUtil.Generator(seed);
        var actions = new List<PlayerAction>();
        while (!game.IsGameOver() && actions.Count < maxMoves)
        {
            var action = Choose(choice);
            // A refused move would leave the turn where it is, so it fails at once instead of
            // repeating until the limit.
            Assert.True(Submit(action), $"{action} was refused");
            actions.Add(action);
        }
        return actions;
    }

    public bool Submit(PlayerAction action) => action switch
    {
        PlayerActionSwapTile swap => game.OnPlayerSubmitSwapTile(swap.teamSide, swap.from, swap.to),
        PlayerActionUseSkill skill => game.OnPlayerSubmitUseSkill(skill.teamSide, skill.casterId, skill.targetId, skill.originalTargetId),
        PlayerActionActivateTile activation => game.OnPlayerSubmitActivateTile(activation.teamSide, activation.position),
        _ => false,
    };

    /// <summary>
    /// Takes the first ready caster that has a permitted target, and otherwise swaps at random.
    /// Only the swap draws from the stream, which belongs to the chooser and leaves the battle's
    /// own rolls alone.
    /// </summary>
    PlayerAction Choose(RandomUtil.Generator choice)
    {
        var side = game.currentBoardTurn;
        foreach (var caster in game.GetTeam(side).GetHeroes(true))
        {
            if (!caster.IsSkillReady())
                continue;
            foreach (var target in game.GetOtherTeam(side).GetHeroes(true))
            {
                if (game.GetOtherTeam(side).CanBePrimaryTarget(target.unitCombatId))
                    return new PlayerActionUseSkill(side, caster.unitCombatId, target.unitCombatId, target.unitCombatId, 0, 0, 0);
            }
        }
        var (from, to) = ArrayUtil.RandomSelect(board.GetAllPossibleMoves(), choice);
        return new PlayerActionSwapTile(side, from, to, 0, 0, 0);
    }

    void StartTurn(MatchCombatGame.TeamSide side, bool isFirst)
    {
        if (!isFirst)
        {
            // The old turn is closed before the side changes. Its end effects can decide the game,
            // and then no new turn may begin.
            game.EndTurn();
            if (game.IsGameOver())
                return;
        }
        game.SetCurrentBoardTurn(side);
        if (isFirst)
        {
            // Initial buffs and passives belong to the first turn alone and come before it starts.
            game.AddInitialBuffs(null, null, null);
            game.CastPassivesOnGameStart();
        }
        board.SetGravityDirection(side == MatchCombatGame.TeamSide.BottomSide
            ? MatchBoardData.GravityDirection.BottomToTop : MatchBoardData.GravityDirection.TopToBottom);
        game.StartTurn();
    }
}
