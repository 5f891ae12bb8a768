using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona;

/// <summary>What the server learns of a battle: the counts, and every move, so that it can play the battle again.</summary>
public sealed class GameStatsManager
{
    public int numKills;
    public int numKilled;
    public GameStatsTracker? gameStatsTracker;
    public List<PlayerAction> playerActions = [];
}
