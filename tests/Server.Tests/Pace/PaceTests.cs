using Orvane.Zarkona.MatchCombat;

namespace Orvane.Server.Tests;

/// <summary>The tables of chests, levels and rivals meet only in play: a change to any of them, or to a hero, may spoil a beginner's week.</summary>
public sealed class PaceTests
{
    [Fact]
    public async Task The_first_hour_is_mostly_won_and_leads_to_the_third_arena()
    {
        var players = await Live(count: 10, days: 1);
        Assert.InRange(players.SelectMany(player => player.Battles).Average(battle => battle.IsWon ? 100 : 0), 65, 90);
        Assert.InRange(players.Average(player => player.Days[0].Trophies), 250, 370);
        // Nobody has grown before the first battle.
        Assert.InRange(players.Average(static player => player.Meetings[0].Theirs / player.Meetings[0].Mine), 0.95, 1.1);
    }

    [Fact]
    public async Task Sliding_at_random_loses_the_first_hour()
    {
        var players = await Live(count: 20, days: 1, lead: static battle => PlayerTrial.Record(battle, new(PlayerTrial.Slides.Random)));
        Assert.InRange(players.SelectMany(player => player.Battles).Average(battle => battle.IsWon ? 100 : 0), 20, 48);
    }

    [Fact]
    public async Task The_first_week_keeps_the_pace()
    {
        var players = await Live(Pace.Players, days: 7);
        // So few miss by luck now and then, and any change to the dice draws them anew. Then more players decide, by the same margins.
        if (Pace.Of(players).Any(figure => figure.IsMissed))
            players = [.. players, .. await Live(2 * Pace.Players, days: 7, firstSeed: Pace.Players)];
        if (Pace.Of(players).Where(figure => figure.IsMissed).ToList() is { Count: > 0 } misses)
            Assert.Fail(string.Join('\n', misses));
    }

    static Task<Regular[]> Live(int count, int days, int firstSeed = 0, Action<ValidatorRequest>? lead = null) =>
        Task.WhenAll(Enumerable.Range(firstSeed, count).Select(seed => Task.Run(async () =>
        {
            using var folder = new TestFolder();
            return await Regular.Live(folder.Settings, seed, days, lead: lead);
        })));
}
