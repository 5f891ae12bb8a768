using System.Numerics;
using Orvane.Zarkona;

namespace Orvane.UI;

/// <summary>Tells the counters on the screen of one gain of one kind of loot.</summary>
public struct LootGainEvent(SpecType specType, int gainAmount, int finalTotal, DateTimeOffset updatedAt, bool isFlyBy, Vector2? displayStart)
{
    static int UUID = 1;

    /// <summary>No other gain of this run has the same.</summary>
    public int uuid { get; set; } = UUID++;

    public SpecType specType { get; set; } = specType;

    public int gainAmount { get; set; } = gainAmount;

    /// <summary>What the player has after it.</summary>
    public int finalTotal { get; set; } = finalTotal;

    /// <summary>The point of the screen that it flies from.</summary>
    public Vector2? displayStart { get; set; } = displayStart;

    public bool isFlyBy { get; set; } = isFlyBy;

    /// <summary>The time of the player data that holds it; counters put gains in this order.</summary>
    public DateTimeOffset updatedAt { get; set; } = updatedAt;
}
