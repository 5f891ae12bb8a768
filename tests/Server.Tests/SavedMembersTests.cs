/*
 * Guards what players have saved against changes of the code. Reflection walks all types that are
 * kept and writes each value as a way with its type, such as PlayerData.createdAt: DateTimeOffset;
 * these lines are compared with the list in members.txt. A second test reads an old save and
 * writes it again to see that no value gets lost. A third takes the times from the same list and
 * checks that, once a fast clock is set back, they no longer lie far ahead unless they are
 * excepted by name.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Orvane.Leaderboard;
using Orvane.SocketIO.Chat;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>
/// Saved games know every member by its name, and one that they know and the code does not is lost without a word.
/// So <c>SavedGames/members.txt</c> lists all that was ever kept.
/// </summary>
public sealed class SavedMembersTests
{
    /// <summary>
    /// Finds the type for each kind of record in the store, under the name in its attribute or else
    /// its own. Two types with one name make ToDictionary throw, and then no test of this class
    /// runs.
    /// </summary>
    static readonly Dictionary<string, Type> records = typeof(LocalServer).Assembly.GetTypes().Append(typeof(PlayerData))
        .Where(static type => type == typeof(PlayerData) || type.IsDefined(typeof(RecordAttribute)))
        .ToDictionary(static type => type.GetCustomAttribute<RecordAttribute>()?.Name ?? type.Name);

    /// <summary>
    /// These have tables of their own with a json column. The keys serve both as table names in the
    /// queries and as the first part of a way.
    /// </summary>
    static readonly Dictionary<string, Type> tables = new()
    {
        ["guilds"] = typeof(Charter), ["requests"] = typeof(dbGuildDonation), ["chat"] = typeof(ChatMessage),
        ["history"] = typeof(PvPHistory), ["mail"] = typeof(Mail), ["scores"] = typeof(SoloLeaderboardEntry),
    };

    /// <summary>
    /// Compared letter by letter with the ways in members.txt, so an entry must be spelt as Present
    /// writes it: [] for the items of a collection, and a full class name in brackets where a
    /// subclass stands.
    /// </summary>
    static readonly string[] mayLieAhead =
    [
        // Whoever asks for these knows that they may, by Call.PeriodOf, Call.Since or a guard of their own.
        "Deals.market.end", "Offers.sets[].start", "Offers.sets[].end", "PlayerData.resources[].cdTime", "Standing.attacked", "Standing.shieldBefore",
        "Talk.lastLine", "chat.time", "guilds.nextVisitor", "history.timestamp", "requests.createdAt",
        // Waits moves it back; the save has none.
        "PlayerData.storeState.itemStates[].pruneAt",
        // What was bought only holds for longer.
        "InstantSilver.until", "PlayerData.cosmetics.nameHighlightExpireAt", "Treasury.passes.instantSilverExpireAt",
        // Another request can be made, and a letter without a gift is only to be read.
        "requests.history[].cycleStart", "mail.ttl",
        // Never waited for: they are only shown, or not even that.
        "Giving.state.lastGuildPtsResetAt", "Pass.before.createdAt", "Pass.before.updatedAt", "Pass.record.createdAt", "Pass.record.updatedAt",
        "PlayerData.arenaProgress.rewardsClaimed[].claimedAt", "PlayerData.createdAt", "PlayerData.tosAcceptAt", "PlayerData.updatedAt",
        "Standing.before.claims[].claimedAt", "Tickets.open.entered", "Tickets.waiting.entered", "Treasury.passes.nextInstantSilverChest",
        "Tickets.open.opponent.guild(Orvane.Zarkona.DbGuild).createdAt", "Tickets.open.opponent.guild(Orvane.Zarkona.DbGuild).updatedAt",
        "Tickets.waiting.opponent.guild(Orvane.Zarkona.DbGuild).createdAt", "Tickets.waiting.opponent.guild(Orvane.Zarkona.DbGuild).updatedAt",
        "guilds.profile.createdAt", "guilds.profile.updatedAt", "mail.createdAt", "requests.updatedAt",
    ];

    /// <summary>
    /// Lies beside the sources, not beside the built tests, so that a rewritten list can be
    /// committed.
    /// </summary>
    static string List => Path.Combine(Path.GetDirectoryName(Here())!, "SavedGames", "members.txt");

    /// <summary>
    /// The compiler fills in the path of this source file where the argument is left out, so it is
    /// to be called without one.
    /// </summary>
    static string Here([CallerFilePath] string file = "") => file;

    [Fact]
    public void What_saved_games_hold_is_still_read()
    {
        var known = File.ReadAllLines(List);
        var present = Present();
        // Only names that the code has lost count here. This has to fail before the file is
        // written below, or the lost lines would vanish from the list and the next run would pass.
        var lost = known.Except(present).ToList();
        Assert.True(lost.Count == 0, $"""
            Saved games hold these, and nothing reads them any more:

              {string.Join("\n  ", lost)}

            Renamed? Let the file keep the old name: [JsonPropertyName("old")] public int renamed;
            Moved, or of another type? Carry it along in a new file of src/Server/Storage/Steps, and delete its line from {List}.
            Not missed by any player, or read as well by its new type? Then delete its line, too.
            """);
        // What is new joins the list by itself, and is committed with it.
        if (!present.SetEquals(known))
            File.WriteAllLines(List, present);
    }

    [Fact]
    public void Nothing_of_a_save_with_something_of_everything_is_passed_over()
    {
        using var folder = new TestFolder();
        folder.TakeSave("version-4.sql");
        using var server = folder.Start();
        var store = server.Backend.Store;
        // A kind in the save for which no type is left makes the lookup in records throw, which
        // fails the test as well.
        foreach (string kind in store.AskAll<string>("SELECT DISTINCT kind FROM records"))
            Assert.All(store.AskAll<string>("SELECT json FROM records WHERE kind = @0", kind), text => AssertKeeps(records[kind], text));
        foreach (var (name, type) in tables)
            Assert.All(store.AskAll<string>($"SELECT json FROM {name}"), text => AssertKeeps(type, text));
    }

    /// <summary>A clock that was ahead and is set back must cost nobody more than what they did then.</summary>
    [Fact]
    public async Task Nobody_waits_for_a_time_that_was_kept_while_the_clock_was_ahead()
    {
        using var folder = new TestFolder();
        folder.TakeSave("version-4.sql");
        // Puts every time ahead: those of 2025 move on a year, and the year 1 of a time that was
        // never set becomes 2026, too. With the clock at 26 February 2025, even the earliest of
        // them is 309 days away.
        folder.ChangePlayers("""UPDATE records SET json = replace(replace(json, '"2025-', '"2026-'), '"0001-', '"2026-')""");
        var clock = new StandingClock { Now = new(2025, 2, 26, 12, 0, 0, TimeSpan.Zero) };
        using var server = LocalServer.Start(folder.Settings with { Clock = clock });
        // The visit loads the player and gives the server the occasion to move times back. What
        // follows looks only at what the store holds afterwards.
        server.Backend.Work(call => call.Visit(1));

        var times = File.ReadAllLines(List).Where(static line => line.EndsWith(": " + nameof(DateTimeOffset))).Select(static line => line.Split(':')[0]);
        // A time passes if it is excepted above or was found moved back in the store.
        var waiting = times.Except(mayLieAhead).Where(way => !IsMovedBack(way)).ToList();
        Assert.True(waiting.Count == 0, $"""
            These still lie ahead when a clock that was ahead has been set back:

              {string.Join("\n  ", waiting)}

            Does anybody wait for them? Then let Waits move them back, or ask Call.Since or Call.PeriodOf.
            Whoever has done so, or waits for nothing, adds them to the list above.
            """);

        bool IsMovedBack(string way)
        {
            // The first part of a way is the kind of record, as in PlayerData.resources[].cdTime.
            var found = server.Backend.Store.AskAll<string>("SELECT json FROM records WHERE kind = @0", way.Split('.')[0])
                .Select(static json => JsonNode.Parse(json));
            // Goes down one step at a time, here .resources, [] and .cdTime, and carries along all
            // nodes reached so far. The step [] opens an array or takes all values of an object,
            // since dictionaries are written as objects. A missing member gives null, which the
            // next step drops.
            foreach (Match step in Regex.Matches(way, @"\.(\w+)|\[\]"))
                found = found.SelectMany(node => node is JsonArray items ? items
                    : node is not JsonObject members ? []
                    : step.Value == "[]" ? members.Select(static member => member.Value) : [members[step.Groups[1].Value]]);
            // A way that leads to no value counts as not moved, so a time that the save lacks has
            // to be excepted above. The others must all lie before 29 March 2025, 31 days after
            // the clock.
            return found.OfType<JsonValue>().ToList() is { Count: > 0 } values
                && values.TrueForAll(time => time.GetValue<DateTimeOffset>() < clock.Now.AddDays(31));
        }
    }

    /// <summary>
    /// Reads the text into its type and writes it again: a member that the type does not know is
    /// missing from the second text.
    /// </summary>
    static void AssertKeeps(Type type, string text)
    {
        var again = JsonNode.Parse(FullSerializerUtil.Serialize(type, FullSerializerUtil.Deserialize(type, text)));
        AssertHolds(type.Name, JsonNode.Parse(text), again);
    }

    /// <summary>
    /// Looks only for what the old text holds, so members that are new in the code do no harm. A
    /// missing value arrives as null and fails unless the old one was null, too. The way grows with
    /// each step, so that a failure names the exact place.
    /// </summary>
    static void AssertHolds(string way, JsonNode? old, JsonNode? now)
    {
        if (old is JsonObject members)
            foreach (var (name, value) in members)
                AssertHolds($"{way}.{name}", value, (now as JsonObject)?[name]);
        else if (old is JsonArray items)
            foreach (var (index, item) in items.Index())
                AssertHolds($"{way}[{index}]", item, (now as JsonArray)?.ElementAtOrDefault(index));
        else
            Assert.True(JsonNode.DeepEquals(old, now), $"{way} was {old}, and is read as {now?.ToJsonString() ?? "nothing"}.");
    }

    /// <summary>Each value by the way to it, as it stands in the file. Only there do the names of classes count where several may stand.</summary>
    static SortedSet<string> Present()
    {
        // Ordinal order is the same under every culture, so the file does not get reshuffled from
        // one machine to another.
        var lines = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var (name, type) in records.Concat(tables))
            Add(name, type, []);
        return lines;

        // The types in above are those opened on the way down to here. One that comes up again
        // inside itself is not opened a second time, which ends the recursion.
        void Add(string way, Type type, Type[] above)
        {
            // Int32 stands for int and int? alike, so making a member nullable changes no line.
            type = Nullable.GetUnderlyingType(type) ?? type;
            if (above.Contains(type))
                return;
            // The names of the values are listed as well, so that a renamed value shows up as
            // lost.
            if (type.IsEnum)
                lines.UnionWith(Enum.GetNames(type).Select(value => $"{type.Name} = {value}"));
            // Items get [] after the way. A dictionary does so for both its arguments: one from
            // strings to numbers gives a line with String and one with Int32.
            if (type.HasElementType)
                Add(way + "[]", type.GetElementType()!, above);
            else if (type.IsGenericType)
                Array.ForEach(type.GetGenericArguments(), part => Add(way + "[]", part, above));
            else if (JsonForm.Of(type) is not RecordForm form)
                lines.Add($"{way}: {type.Name}");
            else
            {
                // Each branch gets an array of its own, so a type may still appear in two members
                // side by side.
                foreach (var (name, kind) in form.Members)
                    Add($"{way}.{name}", kind, [.. above, type]);
                // A member may hold any subclass of its type, whose further members are kept too.
                // The class name in the way tells them apart.
                foreach (var kind in type.Assembly.GetTypes().Where(kind => kind.IsSubclassOf(type) && !kind.IsAbstract))
                    Add($"{way}({kind.FullName})", kind, above);
            }
        }
    }
}
