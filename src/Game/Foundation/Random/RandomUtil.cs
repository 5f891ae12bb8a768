using Orvane.Engine;

namespace Orvane.Util;

public static class RandomUtil
{
    /// <summary>
    /// One of a battle's random streams. Equal seeds give equal draws everywhere, whatever other streams do in between;
    /// the number of draws is recorded with every action, so that a replay that goes astray is noticed.
    /// </summary>
    public sealed class Generator
    {
        readonly RandomSource source;

        public Generator(int seed) => source = new RandomSource(seed);

        /// <summary>Goes on from a state that another generator was in.</summary>
        public Generator(RandomState state) => source = new RandomSource(0) { State = state };

        public RandomState state => source.State;

        /// <summary>Every draw counts one, whatever its arguments.</summary>
        public int numRolls { get; set; }

        /// <summary>A whole number from <paramref name="min"/> up to, but not including, <paramref name="max"/>.</summary>
        public int Range(int min, int max)
        {
            numRolls++;
            return source.Range(min, max);
        }

        /// <summary>A number between the two, both of them possible.</summary>
        public float Range(float min, float max)
        {
            numRolls++;
            return source.Range(min, max);
        }
    }
}
