namespace Orvane.Zarkona.Server;

/// <summary>
/// Rolls that depend on nothing but where they began, on every machine and in every version: what is made from them
/// need not be saved.
/// </summary>
sealed class Dice(long seed)
{
    ulong state = (ulong)seed;

    public Dice(long seed, string purpose, params ReadOnlySpan<long> numbers) : this(seed)
    {
        foreach (char letter in purpose)
            state = Roll() ^ letter;
        foreach (long number in numbers)
            state = Roll() ^ (ulong)number;
    }

    /// <summary>From 0 to one less than <paramref name="count"/>.</summary>
    public int Below(int count) => (int)((Roll() >> 32) * (ulong)count >> 32);

    /// <summary>Both ends included.</summary>
    public int Between(int least, int most) => least + Below(most - least + 1);

    public bool Chance(double probability) => (Roll() >> 11) < probability * (1L << 53);

    /// <summary>For the random streams of a battle.</summary>
    public int Seed() => Below(int.MaxValue);

    public T Pick<T>(IReadOnlyList<T> choice) => choice[Below(choice.Count)];

    public T Pick<T>(IReadOnlyList<T> choice, Func<T, int> weigh)
    {
        int roll = Below(choice.Sum(weigh));
        return choice.First(each => (roll -= weigh(each)) < 0);
    }

    ulong Roll()
    {
        ulong bits = state += 0x9E3779B97F4A7C15;
        bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }
}
