using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>How far a player has come by the end of a day.</summary>
sealed record Reached(int Trophies, int TeamLevel, int Heroes, double Strength);

/// <summary>
/// A player with a habit, alone in a world of their own: an hour on the first day, then forty minutes on six days of seven.
/// The draft's battles come on top.
/// </summary>
sealed class Regular(LocalServer server, StandingClock clock, Gamer gamer)
{
    /// <summary>What an hour has room for after the lessons, and what forty minutes have.</summary>
    const int FirstBattles = 14, DailyBattles = 11;
    /// <summary>More rounds of errands than this before one battle mean that the server refuses one of them.</summary>
    const int MostRounds = 500;
    const int DayOff = 5;

    static readonly TimeSpan battleTime = TimeSpan.FromMinutes(3.5);

    public List<Reached> Days { get; } = [];
    public List<(int Arena, bool IsWon)> Battles { get; } = [];

    /// <param name="seed">Also says on which day of week and season the player begins.</param>
    public static async Task<Regular> Live(ServerSettings settings, int seed, int days)
    {
        var clock = new StandingClock();
        var first = clock.Now += TimeSpan.FromDays(seed * 5);
        using var server = LocalServer.Start(settings with { Clock = clock, Random = new(seed), SkipTutorial = true });
        var player = new Regular(server, clock, await Gamer.Join(server));
        for (int day = 0; day < days; day++)
        {
            clock.Now = first.AddDays(day);
            player.Days.Add(day % 7 == DayOff ? player.Days[^1] : await player.SitDown(day == 0 ? FirstBattles : DailyBattles));
        }
        return player;
    }

    async Task<Reached> SitDown(int battles)
    {
        for (; battles > 0; battles--)
        {
            await RunErrands();
            var (arena, team) = Look((me, errands) => (me.Arena.tier, Errands.Place(errands.Five)));
            var end = await gamer.Fight(await gamer.Enter(team));
            Battles.Add((arena, end.Read<PvPResult>("pvpResult").isVictory));
            clock.Now += battleTime;
        }
        await RunErrands();
        while (Look((_, errands) => errands.IsDraftBattleDue()))
        {
            await gamer.Fight(await gamer.Call("DraftMode", "enterBattle"));
            clock.Now += battleTime;
            await RunErrands();
        }
        return Look((me, errands) => new Reached(me.Standing.highest, me.Data.teamLvl, me.Data.GetPlayerUnits().Count(), Lineups.StrengthOf(errands.Five)));
    }

    async Task RunErrands()
    {
        for (int round = 0; Look((_, errands) => errands.Next()) is { Count: > 0 } due; round++)
            foreach (var errand in due)
                if ((await gamer.Call(errand.Function, errand.Action, errand.Keys))["errorMessage"] is var error && (error != null || round > MostRounds))
                    throw new InvalidOperationException($"{errand} leads nowhere. {error}");
    }

    T Look<T>(Func<Person, Errands, T> look) => server.Backend.Work(call =>
    {
        var me = call.Visit(gamer.Uid);
        return look(me, new(me, call));
    });
}
