/*
 * Checks how the table of backend addresses rates them by their answers and spreads its draws over
 * them, with two made-up addresses and no network.
 */
namespace Orvane.Game.Tests.Backend;

public class BackendTableTests
{
    const string A = "https://a.example", B = "https://b.example";

    [Fact]
    public void Addresses_gain_with_answers_and_lose_with_silence()
    {
        var table = new BackendWeightedPaths($"{A};{B}");
        float[] After(Action<string?> report, int times) => [.. Enumerable.Range(0, times).Select(_ =>
        {
            report(A + "/some/file");
            return MathF.Round(table.weightedBackends[0].weight, 4);
        })];
        // The weight starts at 1 and each answer multiplies it by 5 up to 100, so 125 becomes 100.
        // Each timeout multiplies it by 0.2 down to 0.01, so 0.008 becomes 0.01.
        Assert.Equal([5, 25, 100, 100], After(table.OnSuccess, 4));
        table = new(A);
        Assert.Equal([0.2f, 0.04f, 0.01f, 0.01f], After(table.OnTimeout, 4));
    }

    [Fact]
    public void Draws_spread_over_all_and_keep_the_path()
    {
        var table = new BackendWeightedPaths($"{A};{B}");
        string first = table.GetBackendUrl(false, null, false);
        var (drawn, other) = first == A ? (table.weightedBackends[0], table.weightedBackends[1]) : (table.weightedBackends[1], table.weightedBackends[0]);
        // A draw lowers the chance of the drawn address and raises that of the other, so repeated
        // draws even out.
        Assert.Equal((0.66f, 1.5f), (drawn.selectionWeight, other.selectionWeight));

        int stayed = 0;
        for (int i = 0; i < 200; i++)
        {
            string next = table.GetNewBackendPath(A + "/gamedata/x.json", false);
            Assert.EndsWith("/gamedata/x.json", next);
            stayed += next.StartsWith(A) ? 1 : 0;
        }
        // A new path should leave the address it was given, so hardly any of the 200 may stay.
        Assert.InRange(stayed, 0, 3);
        Assert.Equal("gamedata/x.json", table.GetRelativePath(B + "/gamedata/x.json"));
        Assert.All(table.weightedBackends, backend => Assert.InRange(backend.selectionWeight, 0.25f, 2));
    }
}
