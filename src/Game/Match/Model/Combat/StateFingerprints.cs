using System.Numerics;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The state of a battle after each accepted move: a hash to store with the move, and the values behind it, so that a replay
/// that leaves the record names the first move and the first value that differ. A battle that nobody checks has none of these.
/// </summary>
public sealed class StateFingerprints(params (string name, RandomUtil.Generator stream)[] streams)
{
    /// <summary>One number of the state: the life of unit 3, the tile of cell 12.</summary>
    readonly record struct StateValue(string Name, int Id, long Value)
    {
        public override string ToString() => $"{Name} {Id}: {Value}";
    }

    readonly List<StateValue> values = [];
    readonly List<int> ends = [];
    readonly List<ulong> hashes = [];

    /// <summary>One for each move.</summary>
    public IReadOnlyList<ulong> Hashes => hashes;

    public void Add(MatchCombatGame game)
    {
        int start = values.Count;
        Note("Turn", 0, game.turnNum);
        Note("Side", 0, (long)game.currentBoardTurn);
        Note("Moves left", 0, game.playerMovesRemaining);
        Note("Game rolls", 0, game.RandomGenerator.numRolls);
        foreach (var (name, stream) in streams)
            Note(name, 0, stream.numRolls);
        AddBoard(game);
        AddTeam(game.BottomSideTeam);
        AddTeam(game.TopSideTeam);

        ulong hash = 14695981039346656037;
        for (int i = start; i < values.Count; i++)
            hash = BitOperations.RotateLeft((hash ^ (ulong)values[i].Value) * 0x9E3779B97F4A7C15, 31);
        hashes.Add(hash);
        ends.Add(values.Count);
    }

    /// <summary>Where another course of the same battle first differs from this one; none when they are the same.</summary>
    public string? FindDifference(StateFingerprints other)
    {
        int value = 0;
        for (int move = 0; move < hashes.Count && move < other.hashes.Count; move++)
        {
            for (; value < ends[move]; value++)
            {
                if (value >= other.ends[move] || values[value] != other.values[value])
                    return $"Move {move + 1}: {values[value]}, not {(value < other.ends[move] ? other.values[value] : "there")}";
            }
            if (other.ends[move] > value)
                return $"Move {move + 1}: {other.values[value]} is too much";
        }
        return hashes.Count == other.hashes.Count ? null : $"{hashes.Count} moves, not {other.hashes.Count}";
    }

    /// <summary>All values after a move, counted from 0, for readers in another process.</summary>
    public string[] Describe(int move)
    {
        int start = move == 0 ? 0 : ends[move - 1];
        return values.GetRange(start, ends[move] - start).ConvertAll(value => value.ToString()).ToArray();
    }

    void AddBoard(MatchCombatGame game)
    {
        if (game.GetBoardSize == null || game.GetBoardTileInfo == null)
            return;
        var size = game.GetBoardSize();
        for (int x = 0; x < size.x; x++)
        {
            for (int y = 0; y < size.y; y++)
            {
                var tile = game.GetBoardTileInfo(new VecInt2(x, y));
                Note("Tile", x + y * size.x, (long)tile.tileId << 16 | (long)tile.tileType << 8 | (long)tile.element);
            }
        }
    }

    void AddTeam(Team team)
    {
        foreach (var location in team.teamFormation)
        {
            var unit = location.unit;
            int id = unit.unitCombatId;
            Note("Place of unit", id, location.index);
            if (unit is UnitMarker)
                continue;
            Note("Life of unit", id, unit.life);
            Note("Greatest life of unit", id, unit.lifeMax);
            Note("Mana of unit", id, unit.mana);
            Note("Attack of unit", id, unit.attack.value);
            Note("Defence of unit", id, unit.defense.value);
            Note("Hit chance of unit", id, unit.hitChance.value);
            Note("Dodge chance of unit", id, unit.dodgeChance.value);
            Note("Critical chance of unit", id, unit.critChance.value);
            Note("Mana speed of unit", id, unit.manaChargeSpeed.value);
            foreach (var buff in unit.buffManager.BuffList)
            {
                Note("Turns left of buff", (int)buff.uuid, buff.remainingTurns);
                Note("Enabling of buff", (int)buff.uuid, buff.enableCount);
            }
        }
    }

    void Note(string name, int id, long value) => values.Add(new StateValue(name, id, value));
}
