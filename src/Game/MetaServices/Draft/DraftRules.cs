using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.DraftMode;

/// <summary>What the server makes each week's draft from.</summary>
public sealed class DraftRules
{
    /// <summary>A draft's name, and whose heroes come to it.</summary>
    public sealed class Theme
    {
        public string name = "";
        public TileElement[] elements = [];
    }

    /// <summary>They take turns.</summary>
    public Theme[] themes = [];
    /// <summary>The rarity of each pick.</summary>
    public StarUnitData.Tier[] picks = [];
    /// <summary>How many heroes or relics are offered at a time.</summary>
    public int offered;
    public int heroLevel;
    public string[] relics = [];
    /// <summary>The wins, from 1, that bring a relic. Every other lifts heroes.</summary>
    public int[] relicWins = [];
    public short liftedHeroes;
    public short keys;
    public int[] maxWinsByDays = [];
    public int gemsForKeys, gemsForPaidTrack;
    /// <summary>The free track. The paid one gives each so many times over.</summary>
    public LootData.Chest[] rewards = [];
    public int paidFactor;
    public int opponentRating;
    /// <summary>The strength of the first opponent, and the factor that each win puts on it.</summary>
    public float opponentStrength, opponentGrowth;
}
