/*
 * Stands in for the server's answers on events and leaderboards by building the game's own
 * managers, marking them initialized and adding them to the MetaManager. The constructor fills the
 * player, guild and season boards once and then calls Next, which can be called again to bring in
 * the following event. Board and Rows make the same thirty rows for each of these lists. Values
 * without a public way in are written through the accessors at the end.
 */
using System.Runtime.CompilerServices;
using Orvane.Leaderboard;
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.Gallery;

/// <summary>The services of events and boards for the sample player, filled as a server's lists would have filled them.</summary>
sealed class SampleEvent
{
    public const int OwnRank = 12;

    static readonly string[] firstNames = ["Ada", "Bram", "Cleo", "Dov", "Edda", "Fen"], lastNames = ["Apron", "Bucket", "Crumb", "Damson", "Ferry"];

    readonly BoardsData data = FullSerializerUtil.Deserialize<BoardsData>(File.ReadAllText(FileStore.StreamPath("server/BoardsData.json")))!;
    /// <summary>
    /// Taken once, so each event given by this instance ends at the same instant, two days after it
    /// was made.
    /// </summary>
    readonly DateTimeOffset end = ServerTime.Now.AddDays(2);
    readonly LiveEventsSubManager events = Listed<LiveEventsSubManager>();
    readonly LeaderboardSubManager everybody = Listed<LeaderboardSubManager>();
    /// <summary>
    /// Counts the events given so far. It picks the theme before it is raised and serves as the
    /// season's id after, so the first event has theme 0 and id 1.
    /// </summary>
    int number;

    /// <summary>Make it once the stage is awake and the sample player has joined.</summary>
    public SampleEvent()
    {
        var groups = Listed<DynamicLeaderboardSubManager>();
        // One instant goes to both the board and the player's season, 11 days from now. The season
        // must already be there, which SamplePlayer.Join sees to.
        groups.seasonsLeaderboardClientData = new() { end = CurrentPlayer.season!.seasonEnd = end.AddDays(9) };
        groups.UpdateSeasonsDynamicLeaderboardInfo(Board(dbLeaderboardGrp.Seasons));
        SetPlayers(everybody, Rows());
        // Points fall by 70 a place, from 900 for the first guild to 620 for the fifth.
        SetGuilds(everybody, [.. lastNames.Select(static (name, i) => new GuildLeaderboardEntry { uid = 9, name = name, guildPoints = (uint)(900 - 70 * i) })]);
        ListTime(everybody) = DateTimeOffset.MaxValue;
        // Profiles come from the server, so a row leads nowhere here.
        UI.MetaUI.UIOverlayManager.instance!.playerProfilePrefab = UI.MetaUI.UIOverlayManager.instance.guildProfilePrefab = null!;
        Next();
    }

    public static DynamicLeaderboardInfo Board(string kind) => new() { dbLeaderboardGrp = new() { leaderboardType = kind }, leaderboardEntries = Rows() };

    /// <summary>The events come round as they do week by week.</summary>
    public void Next()
    {
        // The remainder starts the themes over after the last one, while the season's id goes on
        // rising.
        var theme = data.events[number++ % data.events.Length];
        events.TakeSeason(new()
        {
            name = theme.name, challengeRules = theme.rules,
            leaderboardSeasonDataClient = new() { seasonId = number, end = end, leaderboardTiersClient = [new(0, 30, 0, 0, end, end, data.eventBrackets)] },
            spriteEventPoint = new(theme.art, "EventPoint"), spriteAccessBar = new(theme.art, "AccessBar"),
            spriteBannerL = new(theme.art, "BannerL"), spriteBannerR = new(theme.art, "BannerR"),
            pointTextSpriteAsset = new(theme.art, "EventPoint", null),
            eventPointIconText = TooltipConstants.ConvertToTag(EventPointText.Sheet, "EventPoint", 0),
        });
        events.UpdateLiveEventDynamicLeaderboardInfo(Board(dbLeaderboardGrp.LiveEvents));
    }

    /// <summary>
    /// Six first and five last names share no factor, so the 30 ranks get 30 different pairs: rank
    /// 1 is Bram Bucket, rank 30 Ada Apron. The player takes rank 12 with the real uid and name;
    /// the others have uids from 101 to 130. Ratings go from 1553 down to 190; with many more rows
    /// they would fall below zero, which the unsigned cast cannot hold.
    /// </summary>
    static SoloLeaderboardEntry[] Rows() => [.. Enumerable.Range(1, 30).Select(static rank => new SoloLeaderboardEntry
    {
        rank = (ushort)rank, mmr = (uint)(1600 - 47 * rank), isNameHighlighted = rank % 7 == 0, uid = rank == OwnRank ? CurrentPlayer.uid : (uint)(100 + rank),
        playerName = rank == OwnRank ? SamplePlayer.Data.playerName : $"{firstNames[rank % firstNames.Length]} {lastNames[rank % lastNames.Length]}",
    })];

    /// <summary>
    /// The state is set before the manager is added, so whoever finds it there finds it
    /// initialized.
    /// </summary>
    static T Listed<T>() where T : MetaSubManager, new()
    {
        var service = new T();
        StateOf(service) = MetaSubManager.InitState.Initialized;
        MetaManager.instance!.AddSubManager(service);
        return service;
    }

    // In the game only the server's answers write these.
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "m_initState")]
    static extern ref MetaSubManager.InitState StateOf(MetaSubManager service);

    /// <summary>
    /// The runtime looks the field up by this text, so a renamed field still compiles and fails at
    /// the first call. The type must match the field's too, including that it is nullable.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "m_listTime")]
    static extern ref DateTimeOffset? ListTime(LeaderboardSubManager service);

    /// <summary>
    /// A property's setter is a method called "set_" and the property's name; nameof lets that part
    /// follow a rename.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_" + nameof(LeaderboardSubManager.soloLeaderboard))]
    static extern void SetPlayers(LeaderboardSubManager service, SoloLeaderboardEntry[] rows);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_" + nameof(LeaderboardSubManager.guildLeaderboard))]
    static extern void SetGuilds(LeaderboardSubManager service, GuildLeaderboardEntry[] rows);
}
