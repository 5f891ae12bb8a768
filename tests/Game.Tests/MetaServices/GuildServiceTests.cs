/*
 * Checks the guild services: who is offered the lead of a guild, which chat messages count as
 * news, and how lists follow each other. SitIn prepares the server's next listAll answer with the
 * player as the only member, and a GuildsSubManager picks it up when it starts or is marked dirty.
 * The clock is moved by hand to let days pass.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Social;
using Orvane.SocketIO;
using Orvane.SocketIO.Chat;
using Orvane.Util;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class GuildServiceTests : ServiceTest
{
    readonly GuildsDataModel rules = StaticDataService.GetInstanceModel<GuildsDataModel>()!;
    readonly GuildsData before;

    public GuildServiceTests()
    {
        before = rules.data;
        // The roles in an answer are numbers, and this table gives them their meaning. It replaces
        // data shared with other tests, so Dispose puts the old data back.
        rules.data = new() { intToGuildRoles = Enum.GetValues<GuildRoles>().ToDictionary(role => (int)role) };
    }

    public override void Dispose()
    {
        base.Dispose();
        rules.data = before;
    }

    /// <summary>
    /// A co-leader is offered the lead from the 14th day of the leader's absence, even when just
    /// seated. An initiate needs 28 days and a seat held for three. Whoever leads already gets no
    /// offer, however long the time.
    /// </summary>
    [Theory]
    [InlineData(GuildRoles.GuildLeader, 99, 99, false)]
    [InlineData(GuildRoles.GuildColeader, 13, 99, false)]
    [InlineData(GuildRoles.GuildColeader, 14, 0, true)]
    [InlineData(GuildRoles.GuildInitiate, 28, 2, false)]
    [InlineData(GuildRoles.GuildInitiate, 28, 3, true)]
    public void The_lead_is_offered_by_rank_and_time(GuildRoles role, int daysAway, int daysSeated, bool isOffered)
    {
        SitIn(7, role, daysAway, daysSeated);
        Assert.Equal(isOffered ? 1 : 0, Start<GuildsSubManager>().mails?.Count ?? 0);
    }

    [Fact]
    public void What_others_say_is_news_and_ones_own_words_are_none()
    {
        SitIn(7, GuildRoles.GuildInitiate, daysAway: 0, daysSeated: 0);
        var chat = Start<SocketIOSubManager>().GetWorker<ChatSubWorker>()!;
        var guilds = Start<GuildsSubManager>();
        MetaSettingsData.Settings.maxChatCount = 9;
        foreach (uint speaker in (uint[])[42, 7, 42])
            chat.AppendMessageToHistory(new() { playerId = speaker, roomType = ChatSubWorker.ChatRoomType.GUILD, time = Clock.Now });
        // Three messages count as one. The player is 42, who spoke twice, so only the message of 7
        // is news.
        Assert.Equal((1, 1), (guilds.GetNumNewMessagesSince(Clock.Now.AddSeconds(-1)), chat.GetUnreadMessages(ChatSubWorker.ChatRoomType.GUILD)));
    }

    [Fact]
    public void An_offer_is_news_once_and_when_put_off_stays_away_for_five_days_in_that_guild()
    {
        SitIn(7);
        var guilds = Start<GuildsSubManager>();
        var read = Clock.Now;
        Clock.Now += TimeSpan.FromHours(1);
        ListAgain(guilds);
        // Listing the same offer again an hour later must not make it new.
        Assert.Equal(0, guilds.GetNumNewMessagesSince(read));

        // Reading Asked also empties it, so the check below sees only what the rejection sent,
        // which is nothing.
        Asked();
        guilds.RejectGuildMail(Assert.Single(guilds.mails!));
        Settle();
        Assert.Equal(("", 0), (Asked(), guilds.mails!.Count));
        // The days add up. Guild 7 is silent after 4 days, guild 8 makes its offer on that same
        // day, and guild 7 is still silent until one more day makes it 5.
        foreach (var (gid, days, offers) in new[] { (7u, 4, 0), (8u, 0, 1), (7u, 0, 0), (7u, 1, 1) })
        {
            Clock.Now += TimeSpan.FromDays(days);
            SitIn(gid);
            ListAgain(guilds);
            Assert.Equal(offers, guilds.mails?.Count ?? 0);
        }
    }

    [Fact]
    public void News_during_a_list_brings_another_and_whoever_was_sent_away_hears_it_once()
    {
        SitIn(7);
        var guilds = Start<GuildsSubManager>();
        List<(uint, uint)> changes = [];
        guilds.onGuildIdChanged += (from, to, _, _) => changes.Add((from, to));
        Asked();

        guilds.Initialize(MetaManager.instance!, CurrentPlayer.data);
        // The news comes while the list from Initialize is under way, so a second list must follow
        // it. The last two waits leave time for a third list or a repeated event, and neither may
        // come.
        guilds.OnDataUpdateGuildInfo();
        Settle();
        Answers("listAll", "{}");
        Settle(4);
        Settle(4);
        Assert.Equal("listAll listAll", Asked());
        Assert.Equal([(7u, 0u)], changes);
    }

    static void ListAgain(GuildsSubManager guilds)
    {
        guilds.SetDirty();
        Settle();
    }

    /// <summary>
    /// Changes only what the server will answer, so a manager that is already running needs
    /// ListAgain to notice. The defaults describe a co-leader who is due an offer.
    /// </summary>
    void SitIn(uint gid, GuildRoles role = GuildRoles.GuildColeader, int daysAway = 20, int daysSeated = 20)
    {
        var guild = new GuildInfo
        {
            profile = new() { uid = gid },
            leaderLastOnlineAt = Clock.Now.AddDays(-daysAway),
            members = [new() { pid = CurrentPlayer.uid, gRank = (ushort)role, createdAt = Clock.Now.AddDays(-daysSeated) }],
        };
        Answers("listAll", $$"""{ "guildInfo": {{FullSerializerUtil.Serialize(guild)}} }""");
    }
}
