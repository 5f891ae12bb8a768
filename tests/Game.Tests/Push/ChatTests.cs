/*
 * Drives the socket workers for chat and debugging, plus the epic donation timer, by calling their
 * handlers directly with no socket in between. The chat tests build JSON lines with Line, decode
 * them through Arguments and feed them to one ChatSubWorker, then read the guild room back as a
 * single string. The other tests check which forced backend addresses are accepted, what is masked
 * in a log, and how long an epic request has to wait. Settings, the developer switch and the
 * preferences are shared state, so values set here outlive a call unless they are put back.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.MetaServices;
using Orvane.SocketIO;
using Orvane.SocketIO.Chat;
using Orvane.SocketIO.Debugger;
using Orvane.Util;
using Orvane.Zarkona;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.Game.Tests.Push;

[Collection(SharedState.Name)]
public sealed class ChatTests : ServiceTest
{
    readonly ChatSubWorker chat = new();

    public override void Dispose()
    {
        Developer.IsOn = false;
        base.Dispose();
    }

    /// <summary>
    /// The brackets turn the text into one JSON array, so commas at its top level separate
    /// arguments: a list followed by "guild" decodes to two of them.
    /// </summary>
    static object?[] Arguments(string json) => [.. new SocketIOSubManager.JsonEncoder().Decode($"[{json}]")!];

    /// <summary>
    /// The words serve as message and as timepid alike, so two lines with equal words also carry
    /// the same id. Anything in more must begin with its own comma.
    /// </summary>
    static string Line(string words, string type = "Player", uint sender = 7, string more = "") =>
        $$"""{ "msg": "{{words}}", "timepid": "{{words}}", "type": "{{type}}", "playerId": {{sender}}, "roomType": "GUILD" {{more}} }""";

    void Hear(string line) => chat.OnNewMessage(null!, null!, Arguments(line));

    string Guild() => string.Join(' ', chat.GetChatHistory(ChatRoomType.GUILD)?.Select(chat.FilterMessage) ?? []);

    [Fact]
    public void Lines_come_once_above_the_mails_and_push_the_oldest_out()
    {
        MetaSettingsData.Settings.maxChatCount = 4;
        // The 5 and the null stand among the lines to show that entries of the wrong kind are
        // skipped without losing their neighbours.
        chat.OnMessageHistoryUpdated(null!, null!, Arguments($"[{Line("a")}, 5, null, {Line("b")}, {Line("M", "GuildMail")}], \"guild\""));
        Hear(Line("b"));
        Hear(Line("mine", sender: 42));
        Hear(Line("c", more: """, "filteredMsg": "smuggled" """));
        // The second b is dropped as a repeat and the line from sender 42 does not appear. The
        // filteredMsg that came with c is ignored, and M stays last although c arrived after it.
        Assert.Equal("a b c M", Guild());
        Hear(Line("shit"));
        // With a limit of 4, the room a, b, c, M is full, so the fifth line pushes out a, the
        // oldest. The mail keeps its place at the end.
        Assert.Equal("b c **** M", Guild());

        chat.OnGuildIdChanged(5, 0, null, null);
        Assert.Equal(("", 0), (Guild(), chat.GetUnreadMessages(ChatRoomType.GUILD)));
    }

    [Fact]
    public void A_line_from_a_clock_that_runs_ahead_is_read_like_any_other()
    {
        // Stamps are offsets from the server's clock; a positive number lies in its future.
        string At(int seconds) => $", \"time\": \"{TimeUtil.DateTimeToString(ServerTimeSubManager.serverTimeNow.AddSeconds(seconds))}\"";
        MetaSettingsData.Settings.maxChatCount = 9;
        Hear(Line("old", more: At(-5)));
        Hear(Line("ahead", more: At(2)));
        Assert.Equal(2, chat.GetUnreadMessages(ChatRoomType.GUILD));
        chat.UpdateLastReadTime(ChatRoomType.GUILD);
        Hear(Line("new", more: At(3)));
        // The line stamped two seconds ahead was read too, so it must not count again although its
        // time lies after the moment of reading. Only the line at three seconds is unread.
        Assert.Equal(1, chat.GetUnreadMessages(ChatRoomType.GUILD));
    }

    [Theory]
    [InlineData(true, "http://127.0.0.1:9000", true)]
    [InlineData(false, "http://127.0.0.1:9000", false)]
    [InlineData(true, "https://elsewhere.example", false)]
    [InlineData(true, "http://127.0.0.1:9000/;https://elsewhere.example", false)]
    public void Only_a_developers_game_can_be_steered_and_only_to_a_server_that_it_trusts(bool isDeveloper, string address, bool isTaken)
    {
        Developer.IsOn = isDeveloper;
        var order = Packet.Event("/debug", "DEBUGGER_ACTION", $$"""{ "action": "FORCE_BACKEND", "value": "{{address}}" }""");
        new SocketDebuggerSubWorker().OnDebuggerAction(null, order, null);
        // A refused order must leave neither a stored address nor a reload. The last row shows
        // that a good address does not carry a second one in behind a semicolon.
        Assert.Equal(isTaken ? (address, 1) : (null, 0), (OrvRestAPI.GetDebugForceBackendURL(), Client.Reloads.Count));
        // The forced address is kept in the shared preferences and would otherwise reach later
        // tests.
        Preferences.Shared.Delete("ORV_REST_API_FORCEDBACKEND");
    }

    [Fact]
    public void A_log_leaves_the_device_without_its_tokens()
    {
        Client.LogIn("a1", "hush-hush");
        // Three spots are covered: the word after "Completing dungeon:", the token of the login
        // wherever it stands, and the value of a JSON token field.
        string log = SocketDebuggerSubWorker.WithoutTokens("""Completing dungeon: battle1 with hush-hush {"dungeonAccessToken": "battle2"} done""");
        Assert.Equal("""Completing dungeon: *** with *** {"dungeonAccessToken": "***"} done""", log);
    }

    /// <summary>
    /// The rows describe a window from Sunday 08:00 to Monday 08:00 UTC. One second before it opens
    /// the wait is 1; once it has closed the wait is 172800 seconds, which is 48 hours, even though
    /// the next Sunday is further off. Inside it, a request made 100 seconds ago leaves 172800 -
    /// 100 = 172700.
    /// </summary>
    [Theory]
    [InlineData("2027-01-03T07:59:59Z", null, 1)]
    [InlineData("2027-01-03T08:00:00Z", null, 0)]
    [InlineData("2027-01-04T07:59:59Z", null, 0)]
    [InlineData("2027-01-04T08:00:00Z", null, 172800)]
    [InlineData("2027-01-06T12:00:00Z", null, 172800)]
    [InlineData("2027-01-03T12:00:00Z", 100, 172700)]
    public void Epic_cards_may_be_asked_for_once_in_a_weekly_window(string time, int? secondsSinceLast, int wait)
    {
        var now = DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture);
        using var then = new ServerScope(now, static _ => new GuildsDataModel());
        var state = new GuildDonationsManager { lastEpicRequestTime = secondsSinceLast is { } ago ? now.AddSeconds(-ago) : default };
        Assert.Equal(TimeSpan.FromSeconds(wait), state.GetTimeTillNextEpicRequest());
    }
}
