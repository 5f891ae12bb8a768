using Orvane.Zarkona.MatchCombat;

namespace Orvane.Util;

public enum GameStatsType
{
    Heal = 0,
    Shield = 1,
    Minion = 2,
    Spell = 3,
    AllyBuff = 4,
    EnemyDebuff = 5,
    SpecialTileMatched = 6,
    SpecialTileFormed = 7,
    MatchCombos = 8,
    Swap = 9,
    SpellKill = 10,
}

/// <summary>How often something happened in one turn.</summary>
public sealed class GameStats
{
    public int turn;
    public int count;
}

/// <summary>Counts things by kind and turn.</summary>
public class StatsTracker<T> where T : notnull
{
    public Dictionary<T, List<GameStats>> tracker = [];

    /// <summary>Makes the turn's entry even when there is nothing to add; a negative count adds nothing.</summary>
    public void TrackAction(T statType, int turn, int actionCount)
    {
        if (!tracker.TryGetValue(statType, out var turns))
            tracker[statType] = turns = [];
        int count = Math.Max(0, actionCount);
        foreach (var entry in turns)
        {
            if (entry.turn == turn)
            {
                entry.count += count;
                return;
            }
        }
        turns.Add(new GameStats { turn = turn, count = count });
    }

    public virtual void Reset() => tracker.Clear();
}

/// <summary>What the local player did in a battle, and who fell on either side. Sent with the result.</summary>
public sealed class GameStatsTracker : StatsTracker<GameStatsType>
{
    public List<string> botTeamUnitIdsDead = [];
    public List<string> topTeamUnitIdsDead = [];

    public void AddUnitDead(MatchCombatGame.TeamSide teamSide, string unitId) =>
        (teamSide == MatchCombatGame.TeamSide.BottomSide ? botTeamUnitIdsDead : topTeamUnitIdsDead).Add(unitId);

    public override void Reset()
    {
        base.Reset();
        botTeamUnitIdsDead.Clear();
        topTeamUnitIdsDead.Clear();
    }
}
