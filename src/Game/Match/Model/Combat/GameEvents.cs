using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>A result that the game or its host hands to the combat view, which plays it later.</summary>
public interface IGameEvent;

public sealed class GameEventNewTurn(MatchCombatGame.TeamSide turn, bool isFirstTurn) : IGameEvent
{
    public readonly MatchCombatGame.TeamSide turn = turn;
    public readonly bool isFirstTurn = isFirstTurn;
}

public sealed class GameEventExtraMove : IGameEvent
{
    /// <summary>Where on the board to show it: the first matched tile.</summary>
    public readonly VecInt2 extraMoveDisplayPosition;

    public GameEventExtraMove(IReadOnlyList<MatchBoardTile> matchedTiles)
    {
        if (matchedTiles.Count > 0)
            extraMoveDisplayPosition = matchedTiles[0].position;
    }
}

public sealed class GameEventTileAttack : IGameEvent
{
    public struct AttackData
    {
        public int tileId;
        public VecInt2 tile;
        public TileElement element;
        /// <summary>Row of the last unit hit; -1 when the tile hit nobody.</summary>
        public int targetRow;
        /// <summary>That of the last unit hit, and what became of the hit.</summary>
        public TileElement targetElement;
        public DamageFlags damageFlags;
        public CombatEffect? attackEffect;
    }

    public int abilityCastIndex;
    public int resolveIndex;
    public MatchCombatGame.TeamSide targetTeam;
    public int comboCount;
    public int highestMatchCount;
    public required List<AttackData> attacks;
}

public sealed class GameEventUnitKill(int abilityCastIndex, List<Unit> unitKilledList) : IGameEvent
{
    public readonly int abilityCastIndex = abilityCastIndex;
    public readonly List<Unit> unitKilledList = unitKilledList;
}

public sealed class GameEventUnitRevive(int abilityCastIndex, List<Unit> unitReviveList) : IGameEvent
{
    public readonly int abilityCastIndex = abilityCastIndex;
    public readonly List<Unit> unitReviveList = unitReviveList;
}

public sealed class GameEventAbilityCast(CombatEffect? precastEffects, CombatEffect? castEffects) : IGameEvent
{
    public readonly CombatEffect? precastEffects = precastEffects;
    public readonly CombatEffect? castEffects = castEffects;
}

public sealed class GameEventGameEnd : IGameEvent
{
    public enum Result
    {
        Tie = 0,
        TopSideWin = 1,
        BottomSideWin = 2,
    }

    public Result result;
    /// <summary>Dead heroes of the top team.</summary>
    public int playerKills;
    /// <summary>Dead heroes of the bottom team.</summary>
    public int enemyKills;
}
