namespace Orvane.Zarkona.MatchCombat;

/// <summary>What simulated battles add up to. Only sums of whole numbers, so it does not matter who adds them up in which order.</summary>
public sealed class SimulationTally
{
    public sealed class Hero
    {
        public int battles, wins, casts;
        public long tileDamage, skillDamage, otherDamage, healing;

        public void Add(Hero other)
        {
            battles += other.battles;
            wins += other.wins;
            casts += other.casts;
            tileDamage += other.tileDamage;
            skillDamage += other.skillDamage;
            otherDamage += other.otherDamage;
            healing += other.healing;
        }
    }

    /// <summary>By template id.</summary>
    public readonly SortedDictionary<string, Hero> heroes = new(StringComparer.Ordinal);
    public readonly int[] results = new int[Enum.GetValues<GameEventGameEnd.Result>().Length];
    /// <summary>Turns of both sides, one entry for each battle.</summary>
    public readonly List<int> lengths = [];
    /// <summary>Battles that came to no end, each with its number.</summary>
    public readonly SortedDictionary<int, string> failures = [];

    public Hero this[string hero]
    {
        get
        {
            if (!heroes.TryGetValue(hero, out var tally))
                heroes.Add(hero, tally = new());
            return tally;
        }
    }

    public void Add(SimulationTally other)
    {
        foreach (var (hero, tally) in other.heroes)
            this[hero].Add(tally);
        for (int i = 0; i < results.Length; i++)
            results[i] += other.results[i];
        lengths.AddRange(other.lengths);
        foreach (var (battle, failure) in other.failures)
            failures.Add(battle, failure);
    }
}
