/*
 * Checks the chat over real socket connections: who may speak, what becomes of a line, and what a
 * newcomer is shown. Line.OpenChat connects as a player, Chat sends a line, and Heard sorts what
 * has come back into single lines and histories by room. The history arrives on connecting, so
 * Enter reads it away first, and tests about the history itself open the line without Enter.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona.Localize;
using Orvane.SocketIO.Chat;
using Orvane.Util;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class ChatTests : WorldTest
{
    /// <summary>
    /// Level 5 is enough to speak; a case below shows that level 1 is not.
    /// </summary>
    static readonly Preparation talker = new() { TeamLevel = 5 };

    /// <summary>The lines that have come one by one, and those of each history.</summary>
    internal static async Task<(List<ChatMessage> Said, Dictionary<string, List<ChatMessage>> Histories)> Heard(Line line)
    {
        // The six characters of "/chat," are cut off, and a JSON array is left: the event's name,
        // its content and, for a history, the room. A name that never came gives an empty group
        // and not an error.
        var events = (await line.EachEvent()).Where(text => text.StartsWith("/chat,")).Select(text => JsonNode.Parse(text[6..])!)
            .ToLookup(each => (string)each[0]!);
        return ([.. events["message"].Select(each => Read<ChatMessage>(each[1]!))],
            events["message history"].ToDictionary(each => (string)each[2]!, each => Read<List<ChatMessage>>(each[1]!)));

        static T Read<T>(JsonNode node) => FullSerializerUtil.Deserialize<T>(node.ToJsonString())!;
    }

    async Task<Line> Enter(Gamer gamer)
    {
        var line = await Line.OpenChat(Server, gamer.Client);
        await line.Events();
        return line;
    }

    [Fact]
    public async Task A_line_reaches_everybody_under_the_name_and_time_that_the_server_gives_it()
    {
        var ann = await Join(talker with { Name = "Ann" });
        using var speaker = await Enter(ann);
        using var listener = await Enter(await Join(talker));
        // Connects to the chat without a player's login. It must neither hear the line nor be
        // heard.
        using var stranger = await Line.Open(Server, "40", "40/chat,");

        await speaker.Chat("GLOBAL", " Soup,\nshit! ");
        await stranger.Chat("GLOBAL", "Nobody");
        await speaker.Events();
        Assert.Empty(await stranger.EachEvent());
        var line = Assert.Single((await Heard(listener)).Said);
        // The text is trimmed, its line break becomes a space and the rude word is starred out.
        // Name and time come from the server.
        Assert.Equal((ann.Uid, "Ann", "Soup, ****!", ChatMessage.MessageType.Player, Clock.Now), (line.playerId, line.name, line.msg, line.type, line.time));
    }

    /// <summary>
    /// The first row stands on both limits, 200 letters and 1000 milliseconds, and passes. Each
    /// other row breaks a single rule: length, pause, level or room.
    /// </summary>
    [Theory]
    [InlineData("GLOBAL", 200, 5, 1000, true)]
    [InlineData("GLOBAL", 201, 5, 1000, false)]
    [InlineData("GLOBAL", 0, 5, 1000, false)]
    [InlineData("GLOBAL", 5, 5, 999, false)]
    [InlineData("GLOBAL", 5, 1, 1000, false)]
    [InlineData("GUILD", 5, 5, 1000, false)]
    [InlineData("DEBUG", 5, 5, 1000, false)]
    public async Task Lines_outside_the_limits_are_dropped(string room, int letters, int teamLevel, int millisecondsLater, bool isHeard)
    {
        var ann = await Join(talker);
        using var first = await Enter(ann);
        await first.Chat("GLOBAL", "First");
        await first.Events();
        // The level changes after the first line, so that line is accepted in each case and starts
        // the pause.
        Server.Prepare(ann.Uid, new() { TeamLevel = teamLevel });
        Clock.Now += TimeSpan.FromMilliseconds(millisecondsLater);

        // A second connection buys no second turn.
        using var second = await Enter(ann);
        await second.Chat(room, new('a', letters));
        Assert.Equal(isHeard, (await Heard(second)).Said.Any(line => line.playerId == ann.Uid));
    }

    /// <summary>
    /// A line with a sign that is not allowed, or with accents piled on one letter, is dropped
    /// whole and not shown in part.
    /// </summary>
    [Theory]
    [InlineData("Ça va, 山田\u3000さん?", true)]
    [InlineData("Soup \u2603", false)]
    [InlineData("So\u0301\u0301\u0301up", false)]
    public async Task A_line_shows_all_that_was_written_and_covers_no_other(string words, bool isHeard)
    {
        using var line = await Enter(await Join(talker));
        await line.Chat("GLOBAL", words);
        Assert.Equal(isHeard ? [words] : [], (await Heard(line)).Said.Select(said => said.msg));
    }

    [Fact]
    public async Task A_history_says_who_is_no_person_and_then_has_the_last_fifty_lines()
    {
        var ann = await Join(talker);
        using var first = await Line.OpenChat(Server, ann.Client);
        // The first line is the notice about who is no person, so the neighbours' talk starts
        // after it.
        var idle = (await Heard(first)).Histories["GLOBAL"][1..];
        Assert.InRange(idle.Count, 10, 45);
        Assert.All(idle, line => Assert.EndsWith("*", line.name));
        Assert.Distinct(idle.TakeLast(20).Select(line => line.locMsg?.term));

        // Count is there to run the lambda for each number, since a lazy sequence alone would say
        // nothing.
        InWorld(call => Enumerable.Range(1, 120).Count(number =>
        {
            new ChatRoom(ChatRoom.Everybody, call).Say(call.Visit(ann.Uid), $"{number}");
            return true;
        }));
        using var again = await Line.OpenChat(Server, ann.Client);
        var (said, histories) = await Heard(again);
        // Of 120 lines the last fifty, 71 to 120, follow the notice.
        Assert.Equal(["Chat/Honesty", .. Enumerable.Range(71, 50).Select(number => $"{number}")],
            histories["GLOBAL"].Select(line => line.locMsg?.term ?? line.msg));
        // The old lines come as history and not one by one, and the store keeps 100 of them, more
        // than it shows.
        Assert.Equal((0, 0, 100), (said.Count, histories["GUILD"].Count, Server.Backend.Store.Ask<int>("SELECT count(*) FROM chat")));
    }

    [Fact]
    public void Every_line_of_the_neighbours_has_its_words()
    {
        // Listed by hand: a new occasion has to be added here to be checked.
        SmallTalk.Occasion[] all = [SmallTalk.Idle, SmallTalk.Welcome, SmallTalk.Thanks, SmallTalk.Giving, SmallTalk.Answer, SmallTalk.Praise];
        Assert.All(all.SelectMany(occasion => occasion.Terms), term => Assert.True(LocalizationTable.Has(term), term));
    }
}
