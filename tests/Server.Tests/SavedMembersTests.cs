using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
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
    static readonly Dictionary<string, Type> records = typeof(LocalServer).Assembly.GetTypes().Append(typeof(PlayerData))
        .Where(static type => type == typeof(PlayerData) || type.IsDefined(typeof(RecordAttribute)))
        .ToDictionary(static type => type.GetCustomAttribute<RecordAttribute>()?.Name ?? type.Name);

    static readonly Dictionary<string, Type> tables = new()
    {
        ["guilds"] = typeof(Charter), ["requests"] = typeof(dbGuildDonation), ["chat"] = typeof(ChatMessage),
        ["history"] = typeof(PvPHistory), ["mail"] = typeof(Mail), ["scores"] = typeof(SoloLeaderboardEntry),
    };

    static string Here([CallerFilePath] string file = "") => file;

    [Fact]
    public void What_saved_games_hold_is_still_read()
    {
        string list = Path.Combine(Path.GetDirectoryName(Here())!, "SavedGames", "members.txt");
        var known = File.ReadAllLines(list);
        var present = Present();
        var lost = known.Except(present).ToList();
        Assert.True(lost.Count == 0, $"""
            Saved games hold these, and nothing reads them any more:

              {string.Join("\n  ", lost)}

            Renamed? Let the file keep the old name: [JsonPropertyName("old")] public int renamed;
            Moved, or of another type? Carry it along in a new file of src/Server/Storage/Steps, and delete its line from {list}.
            Not missed by any player, or read as well by its new type? Then delete its line, too.
            """);
        // What is new joins the list by itself, and is committed with it.
        if (!present.SetEquals(known))
            File.WriteAllLines(list, present);
    }

    [Fact]
    public void Nothing_of_a_save_with_something_of_everything_is_passed_over()
    {
        using var folder = new TestFolder();
        folder.TakeSave("version-4.sql");
        using var server = folder.Start();
        var store = server.Backend.Store;
        foreach (string kind in store.AskAll<string>("SELECT DISTINCT kind FROM records"))
            Assert.All(store.AskAll<string>("SELECT json FROM records WHERE kind = @0", kind), text => AssertKeeps(records[kind], text));
        foreach (var (name, type) in tables)
            Assert.All(store.AskAll<string>($"SELECT json FROM {name}"), text => AssertKeeps(type, text));
    }

    static void AssertKeeps(Type type, string text)
    {
        var again = JsonNode.Parse(FullSerializerUtil.Serialize(type, FullSerializerUtil.Deserialize(type, text)));
        AssertHolds(type.Name, JsonNode.Parse(text), again);
    }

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
        var lines = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var (name, type) in records.Concat(tables))
            Add(name, type, []);
        return lines;

        void Add(string way, Type type, Type[] above)
        {
            type = Nullable.GetUnderlyingType(type) ?? type;
            if (above.Contains(type))
                return;
            if (type.IsEnum)
                lines.UnionWith(Enum.GetNames(type).Select(value => $"{type.Name} = {value}"));
            if (type.HasElementType)
                Add(way + "[]", type.GetElementType()!, above);
            else if (type.IsGenericType)
                Array.ForEach(type.GetGenericArguments(), part => Add(way + "[]", part, above));
            else if (JsonForm.Of(type) is not RecordForm form)
                lines.Add($"{way}: {type.Name}");
            else
            {
                foreach (var (name, kind) in form.Members)
                    Add($"{way}.{name}", kind, [.. above, type]);
                foreach (var kind in type.Assembly.GetTypes().Where(kind => kind.IsSubclassOf(type) && !kind.IsAbstract))
                    Add($"{way}({kind.FullName})", kind, above);
            }
        }
    }
}
