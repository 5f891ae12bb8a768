/*
 * Acts as a player's client for the tests: it sends requests to the local server and works out
 * battles from what the replies contain. Requests made through a Gamer pass through Call, which
 * builds the JSON and renews the login. A battle runs from Search and Enter through Play, which
 * computes it locally, to Report, which sends actions and outcome; Fight joins these steps. The
 * entry has to be kept until the report, because its token names the battle.
 */
using System.Text.Json.Nodes;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>Somebody who plays by bare calls, and fights with nothing but what the server's answers tell.</summary>
sealed class Gamer(LocalServer server, TestClient client, uint uid)
{
    public TestClient Client => client;
    public uint Uid => uid;

    /// <summary>Plays a battle and writes it down: as a careful player would, unless somebody else takes over.</summary>
    public Action<ValidatorRequest> Lead { get; set; } = static battle => BattleRecorder.Record(battle);

    /// <summary>
    /// The uid is asked of the server after the login, and only then can the preparation be applied
    /// to that player; null leaves the new player as it is.
    /// </summary>
    public static async Task<Gamer> Join(LocalServer server, Preparation? preparation = null)
    {
        var client = await TestClient.Join(server.Address);
        var gamer = new Gamer(server, client, (await client.Player()).uid);
        if (preparation != null)
            server.Prepare(gamer.Uid, preparation);
        return gamer;
    }

    /// <summary>Logs in again when the token has grown too old.</summary>
    /// <param name="keys">An object whose properties are the keys of the request.</param>
    public async Task<JsonObject> Call(string function, string action = "", object? keys = null, string? requestId = null)
    {
        var request = new JsonObject { ["action"] = action };
        // Each property becomes a key, written by its declared type: new { limit = 1000 } adds
        // "limit": 1000 beside the action.
        foreach (var key in keys?.GetType().GetProperties() ?? [])
            request[key.Name] = JsonNode.Parse(FullSerializerUtil.Serialize(key.PropertyType, key.GetValue(keys)));
        var reply = await client.Call(function, request, requestId);
        // A reply with any other error text goes back to the caller as it is; only an empty one
        // throws. After a new login the call is repeated with the same requestId.
        if (TestClient.Text(reply, "errorMessage") != "COGNITO_TOKEN_ERROR")
            return reply.Count > 0 ? reply : throw new InvalidOperationException($"{function} {action} broke.");
        await client.Login();
        return await Call(function, action, keys, requestId);
    }

    public async Task<PlayerData> Player() => (await Call("ReadOnlyPlayerData")).Read<PlayerData>("playerData");

    public async Task<int> Trophies() => (await Call("PvPEvent", "List")).Read<int>("mmr");

    public async Task<dbDungeonAccess> Search() => (await Call("Matchmake", "StartFindGame")).Read<dbDungeonAccess>("dungeonAccessData");

    /// <summary>Searches and enters; the answer is the entry.</summary>
    public async Task<JsonObject> Enter(string?[]? team = null) =>
        await Call("Matchmake", "EnterGame", new { dungeonAccessToken = (await Search()).token, unitIds = team ?? [] });

    public ValidatorRequest Play(JsonObject entry)
    {
        using var scope = new Orvane.Zarkona.Server.Call(server.Backend).Enter();
        HotfixLoader.instance.LoadUnlessThere(server.Backend.Settings.ShippedFolder);
        var teams = entry.Read<MetaDungeonManager.SimpleDungeonData>("dungeonData");
        // The player's team goes to the bottom and the opponent's to the top, led by the AI. Empty
        // places stay null, so the others keep their positions.
        var battle = new ValidatorRequest
        {
            boardSeed = entry.Read<int>("boardSeed"),
            gameSeed = entry.Read<int>("gameSeed"),
            aiSeed = entry.Read<int>("aiSeed"),
            botTeam = teams.pvpPlayerUnitDescs!.ConvertAll(hero => hero?.GetPlayerUnitData()),
            botTeamMmr = 3000,
            botTeamMatchAcc = 600,
            topTeam = teams.pvpUnitDescs!.ConvertAll(hero => hero?.GetPlayerUnitData()),
            playerBuffs = teams.playerBuffToAdd?.ToList(),
            topTeamIsAI = true,
            topTeamMmr = entry.Read<uint>("targetMmr"),
            topTeamMatchAcc = entry.Read<int>("matchAcc"),
        };
        // Must leave both the actions and the result in the battle, since Report reads them from
        // there.
        Lead(battle);
        return battle;
    }

    /// <summary>
    /// Only a top side win is reported as a defeat; every other result goes out as a victory.
    /// </summary>
    public Task<JsonObject> Report(JsonObject entry, ValidatorRequest battle, string? requestId = null) => Call("CompleteEvent", "", new
    {
        dungeonAccessToken = entry.Read<string>("token"),
        gameStats = new GameStatsManager { numKills = 99, playerActions = battle.actions! },
        isVictory = battle.result == GameEventGameEnd.Result.TopSideWin ? "false" : "true",
        isAbandoned = "false",
    }, requestId);

    /// <summary>A whole battle; the answer is that to its end.</summary>
    public async Task<JsonObject> Fight(JsonObject? entry = null)
    {
        // With an entry given, nothing is searched or entered, and that battle is played from its
        // seeds.
        entry ??= await Enter();
        return await Report(entry, Play(entry));
    }

    public async Task<List<PvPHistory>> History() => (await Call("PvPEvent", "GetMyHistory", new { limit = 1000 })).Read<List<PvPHistory>>("listPvPHistoryRow");
}

static class ReplyReading
{
    /// <summary>
    /// A key that is absent and one that holds JSON null both throw, with the whole reply in the
    /// message, so a refused request shows its reason in the failing test.
    /// </summary>
    public static T Read<T>(this JsonObject reply, string key) =>
        FullSerializerUtil.Deserialize<T>((reply[key] ?? throw new KeyNotFoundException($"No {key} in {reply.ToJsonString()}")).ToJsonString())!;
}
