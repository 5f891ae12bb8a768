/*
 * Gives the tests a player's client: it creates an account or logs in, then sends each call as a
 * JSON body by POST to the one address of the server. Join and Login fill in Id, Secret and Token,
 * which Send puts into every later body. Call, Rename and Player build on Send and return the
 * reply in parsed form.
 */
using System.Text;
using System.Text.Json.Nodes;
using Orvane.Zarkona;

namespace Orvane.Server.Tests;

/// <summary>Speaks to a server as the game does.</summary>
public sealed class TestClient(string address)
{
    /// <summary>
    /// Shared by all clients, so that connections are reused and many clients do not use up the
    /// ports.
    /// </summary>
    static readonly HttpClient http = new();

    public string Id { get; private set; } = "";
    public string Secret { get; private set; } = "";
    /// <summary>
    /// Can be set from outside, so that a test may send another token than the one it was given.
    /// </summary>
    public string Token { get; set; } = "";

    /// <summary>A client with an account of its own.</summary>
    public static async Task<TestClient> Join(string address, string language = "")
    {
        var client = new TestClient(address);
        // An account takes two calls: the first fetches a token, the second spends it. Both go out
        // with empty id and token, as there is no account yet.
        var invitation = await client.Call("OrvAuth", new() { ["action"] = "CreateAccountToken" });
        var account = await client.Call("OrvAuth", new() { ["action"] = "Create", ["token"] = Text(invitation, "token"), ["language"] = language });
        client.Id = Text(account, "accountId");
        client.Secret = Text(account, "password");
        client.Token = Text(account, "jwt");
        return client;
    }

    public static async Task<TestClient> Login(string address, string id, string secret)
    {
        var client = new TestClient(address) { Id = id, Secret = secret };
        await client.Login();
        return client;
    }

    /// <summary>
    /// A reply without a jwt leaves the token empty and throws nothing.
    /// </summary>
    public async Task Login() => Token = Text(await Call("OrvAuth", new() { ["action"] = "Login", ["accountId"] = Id, ["password"] = Secret }), "jwt");

    /// <summary>
    /// A copy with the same login for another address. Logging in again on one of the two does not
    /// renew the other's token.
    /// </summary>
    public TestClient At(string otherAddress) => new(otherAddress) { Id = Id, Secret = Secret, Token = Token };

    /// <summary>
    /// Does not look at the status code, so refusals are read like other replies. A body that is
    /// not a JSON object throws.
    /// </summary>
    public async Task<JsonObject> Call(string function, JsonObject? keys = null, string? requestId = null) =>
        JsonNode.Parse(await (await Send(function, keys, requestId)).Content.ReadAsStringAsync())!.AsObject();

    public Task<HttpResponseMessage> Send(string function, JsonObject? keys = null, string? requestId = null)
    {
        // Works on a copy: the caller's keys stay as they were and can be sent again. The fields
        // below are set last and replace keys of the same name.
        var body = (JsonObject?)keys?.DeepClone() ?? [];
        body["functionName"] = function;
        body["bundleVersion"] = "1";
        body["orvAuth"] = new JsonObject { ["accountID"] = Id, ["cognitoOpenIDToken"] = Token };
        // A new id for each call, unless the caller gives one in order to send the same request
        // twice.
        body["requestID"] = requestId ?? Guid.NewGuid().ToString();
        return Post(body.ToJsonString());
    }

    /// <summary>Asks first whether the server wants a long body, so that a refusal arrives.</summary>
    public Task<HttpResponseMessage> Post(string body) => http.SendAsync(new(HttpMethod.Post, address)
    {
        Content = new StringContent(body, Encoding.UTF8, "application/json"),
        Headers = { ExpectContinue = body.Length > 200_000 },
    });

    public Task<JsonObject> Rename(string name, string? requestId = null) => Call("NameChange", new() { ["newName"] = name }, requestId);

    public async Task<PlayerData> Player() =>
        PlayerData.FromJson((await Call("GetPlayerData", new() { ["playerID"] = Id }))["playerData"]!.ToJsonString(), null);

    /// <summary>
    /// A missing key and a null both give an empty string, so callers cannot tell them apart.
    /// </summary>
    public static string Text(JsonObject reply, string key) => reply[key]?.ToString() ?? "";
}
