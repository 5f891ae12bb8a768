using Orvane.Util;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server;

/// <summary>Something that a player has brought about, for every feature that counts such things: see <see cref="IHears"/>.</summary>
abstract record Deed;

/// <summary>A battle is over and its trophies have moved.</summary>
/// <param name="Stats">From the replay; empty for a battle that was abandoned.</param>
/// <param name="TrophiesBefore">What the player had when it ended.</param>
sealed record Fought(Ticket Ticket, PvPResult Result, GameStatsTracker Stats, bool IsAbandoned, int TrophiesBefore) : Deed
{
    public BattleKind Kind => Ticket.kind;
    public bool IsWon => Result.isVictory;
    public int Kills => Result.defenderUnitsLost;
    public IEnumerable<PlayerUnitData> Team => Ticket.battle.botTeam?.OfType<PlayerUnitData>() ?? [];
    public bool HadRoom => Ticket.hadRoom;
    public int EventId => Ticket.eventId;

    /// <summary>Against somebody's defence, for trophies.</summary>
    public bool IsInArena => Kind is BattleKind.Arena or BattleKind.Revenge;
}

/// <summary>A battle has earned points in the live event.</summary>
sealed record ScoredInEvent(Fought Fight, int Points) : Deed;

/// <summary>A chest has just been put into a slot.</summary>
sealed record WonChest(ChestUnlockManager.ChestUnlock Slot) : Deed;

/// <summary>A chest from a slot.</summary>
sealed record OpenedChest(Loot.ChestTypes Type) : Deed;

sealed record ClaimedQuest(int Points) : Deed;

/// <summary>A reward on the way through an arena.</summary>
sealed record ClaimedStep(int Tier, int SubTier) : Deed;

/// <summary>For the first time.</summary>
sealed record ReachedArena(int Tier) : Deed;

/// <param name="Swept">Of the trophies, those that are lost with its end.</param>
sealed record EndedSeason(int Number, int Trophies, int Swept) : Deed;

sealed record Donated(StarUnitData Hero, int Count) : Deed;

sealed record AskedForCards : Deed;

sealed record Bought : Deed;
