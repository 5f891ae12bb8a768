/*
 * Pins the numbers that RandomSource draws from a given seed, so that a change to its arithmetic
 * shows up, and checks that State can be put back and that the full int range is covered.
 */
using Orvane.Engine;

namespace Orvane.Engine.Tests;

public class RandomSourceTests
{
    [Fact]
    public void Draws_are_the_same_on_every_machine()
    {
        var random = new RandomSource(12345);
        Assert.Equal([167034620, 1249160507, 47, 7], new[]
        {
            random.Range(int.MinValue, int.MaxValue), random.Range(0, int.MaxValue), random.Range(0, 100), random.Range(7, 7),
        });
    }

    [Fact]
    public void A_state_put_back_goes_on_from_there()
    {
        var random = new RandomSource(1);
        random.NextUInt();
        var state = random.State;
        int first = random.Range(0, 1000000);
        random.State = state;
        Assert.Equal(first, random.Range(0, 1000000));
    }

    [Fact]
    public void The_widest_range_reaches_both_halves()
    {
        var random = new RandomSource(9);
        int negative = 0;
        // About 5000 of the 10000 draws should be negative. The seed is fixed, so the count
        // repeats and cannot fail by chance.
        for (int i = 0; i < 10000; i++)
            negative += random.Range(int.MinValue, int.MaxValue) < 0 ? 1 : 0;
        Assert.InRange(negative, 4800, 5200);
    }
}
