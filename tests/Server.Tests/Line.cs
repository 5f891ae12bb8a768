/*
 * Speaks Socket.IO by hand over a WebSocket, so that a test can send any text and see the raw
 * replies. Open connects, waits for the greeting and sends the opening words; after that Say
 * writes one message and Hear reads one. EachEvent collects what has arrived by provoking a
 * refusal that marks the end.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>A client that says exactly what the test says, in the protocol's own letters.</summary>
sealed class Line : IDisposable
{
    /// <summary>
    /// Limits each single wait for data, so a silent server fails the test instead of hanging it.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly ClientWebSocket socket = new();
    /// <summary>
    /// Hear fills this from the start for every message, so only one Hear may run at a time.
    /// </summary>
    readonly byte[] room = new byte[1 << 16];

    /// <summary>
    /// With three dollar signs only triple braces insert a value; the single and double ones stay
    /// JSON.
    /// </summary>
    public static string LogIn(string id, string token) =>
        $$$"""42["authentication",{"orvAuth":{"accountID":"{{{id}}}","cognitoOpenIDToken":"{{{token}}}"}}]""";

    public static async Task<Line> Open(LocalServer server, params string[] words)
    {
        var line = new Line();
        // Cutting "http" off the address leaves "://" and the host, to which "ws" is put.
        await line.socket.ConnectAsync(new("ws" + server.Address[4..] + "/socket.io/?EIO=4&transport=websocket"), default);
        if ((await line.Hear())?.StartsWith("0{\"sid\":") != true)
            throw new InvalidDataException("The server did not greet.");
        foreach (string word in words)
            await line.Say(word);
        return line;
    }

    /// <summary>
    /// The main namespace is joined and logged in to before the chat and the updates are asked for.
    /// </summary>
    public static Task<Line> OpenChat(LocalServer server, TestClient player) => Open(server, "40", LogIn(player.Id, player.Token), "40/chat,", "40/updates,");

    /// <summary>The sender claims to be somebody else, long ago.</summary>
    public Task Chat(string room, string words) => Say("42/chat," + JsonSerializer.Serialize(
        new object[] { "message", new { roomType = room, msg = words, playerId = 77, name = "Mallory", type = "Sys", time = "2001-01-01T00:00:00+00:00" } }));

    public Task Say(string text) => socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);

    /// <summary>None when the server has hung up.</summary>
    public async Task<string?> Hear()
    {
        // A message may come in several pieces; each is appended behind the last until one is
        // marked as the end.
        for (int length = 0; ;)
        {
            var part = await socket.ReceiveAsync(new ArraySegment<byte>(room, length, room.Length - length), default).WaitAsync(patience);
            length += part.Count;
            if (part.EndOfMessage)
                return part.MessageType == WebSocketMessageType.Close ? null : Encoding.UTF8.GetString(room, 0, length);
        }
    }

    /// <summary>The events until the server has dealt with all that was said, or has hung up.</summary>
    public async Task<string> Events() => string.Join(' ', await EachEvent());

    public async Task<List<string>> EachEvent()
    {
        // No such namespace exists, so the server answers with a "44" refusal. All that came
        // before that answer belongs to what was said earlier.
        await Say("40/nowhere,");
        var heard = new List<string>();
        for (string? text; (text = await Hear())?.StartsWith("44/nowhere,") != true;)
        {
            // A hang-up keeps the events heard so far and adds "end", so a test can tell it from a
            // quiet line.
            if (text == null)
                return [.. heard, "end"];
            // Only events count, and they lose the "42": "42/chat,[…]" becomes "/chat,[…]".
            if (text.StartsWith("42"))
                heard.Add(text[2..]);
        }
        return heard;
    }

    public void Dispose() => socket.Dispose();
}
