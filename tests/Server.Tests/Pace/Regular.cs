using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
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
    public const int FirstBattles = 14;
    const int DailyBattles = 11;
    /// <summary>More rounds of errands than this before one battle mean that the server refuses one of them.</summary>
    const int MostRounds = 500;
    const int DayOff = 5;

    static readonly TimeSpan battleTime = TimeSpan.FromMinutes(3.5);

    Sitting sitting = new();

    public List<Reached> Days { get; } = [];
    public List<(int Arena, bool IsWon)> Battles { get; } = [];
    /// <summary>Before each battle in the arena, when all errands are run.</summary>
    public List<Means> Purses { get; } = [];
    public List<Meeting> Meetings { get; } = [];
    /// <summary>At the end of each day on which they played.</summary>
    public Dictionary<int, Means> Evenings { get; } = [];
    /// <summary>What was there on coming back, before the first battle, and what came after.</summary>
    public Dictionary<int, Sitting> Mornings { get; } = [];
    public Dictionary<int, Sitting> Sittings { get; } = [];

    /// <param name="seed">Also says on which day of week and season the player begins.</param>
    /// <param name="lead">Fights the battles, see <see cref="Gamer.Lead"/>.</param>
    public static async Task<Regular> Live(ServerSettings settings, int seed, int days, int firstBattles = FirstBattles,
        Action<ValidatorRequest>? lead = null)
    {
        var clock = new StandingClock();
        var first = clock.Now += TimeSpan.FromDays(seed * 5);
        using var server = LocalServer.Start(settings with { Clock = clock, Random = new(seed), SkipTutorial = true });
        var gamer = await Gamer.Join(server);
        gamer.Lead = lead ?? gamer.Lead;
        var player = new Regular(server, clock, gamer);
        for (int day = 0; day < days; day++)
        {
            clock.Now = first.AddDays(day);
            player.Days.Add(day % 7 == DayOff ? player.Days[^1] : await player.SitDown(day == 0 ? firstBattles : DailyBattles));
        }
        return player;
    }

    async Task<Reached> SitDown(int battles)
    {
        int day = Days.Count + 1;
        Sittings[day] = sitting = Mornings[day] = new();
        for (; battles > 0; battles--)
        {
            // The first battle comes straight after the lessons: with the team that they leave, and nobody raised.
            bool isFirst = Battles.Count == 0;
            if (!isFirst)
                await RunErrands();
            if (sitting == Mornings[day])
                Sittings[day] = sitting = new();
            Purses.Add(Look((me, errands) => Means.Of(me, errands.Five)));
            var (arena, team) = Look((me, errands) => (me.Arena.tier, isFirst ? me.Teams.lastFielded : Errands.Place(errands.Five)));
            var entry = await gamer.Enter(team);
            Meetings.Add(Look((_, _) => Meeting.Of(entry)));
            var end = await Note("win", () => gamer.Fight(entry));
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
        Evenings[day] = Look((me, errands) => Means.Of(me, errands.Five));
        return Look((me, errands) => new Reached(me.Standing.highest, me.Data.teamLvl, me.Data.GetPlayerUnits().Count(), Lineups.StrengthOf(errands.Five)));
    }

    async Task RunErrands()
    {
        for (int round = 0; Look((_, errands) => errands.Next()) is { Count: > 0 } due; round++)
            foreach (var errand in due)
            {
                string name = errand.Action is "" ? errand.Function : errand.Action;
                var reply = await Note(name, () => gamer.Call(errand.Function, errand.Action, errand.Keys));
                if (reply["errorMessage"] is var error && (error != null || round > MostRounds))
                    throw new InvalidOperationException($"{errand} leads nowhere. {error}");
            }
    }

    async Task<T> Note<T>(string what, Func<Task<T>> act)
    {
        var before = Look((me, _) => Owned(me.Data));
        var result = await act();
        var after = Look((me, _) => Owned(me.Data));
        sitting.Note(what, after.Gold - before.Gold, after.Cards - before.Cards);
        return result;
    }

    static (int Gold, int Cards) Owned(PlayerData player) =>
        (player.GetResourceCount(SpecType.GOLD), player.inventory!.shards.items!.Sum(stack => stack.Count));

    T Look<T>(Func<Person, Errands, T> look) => server.Backend.Work(call =>
    {
        var me = call.Visit(gamer.Uid);
        return look(me, new(me, call));
    });
}
