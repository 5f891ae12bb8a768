using Orvane.Zarkona;

namespace Orvane.Leaderboard;

/// <summary>The boards of all players and all guilds. They are fetched only when a screen asks, and are good for ten minutes.</summary>
public sealed class LeaderboardSubManager : MetaSubManager
{
    const string Calls = "ServerList";
    static readonly TimeSpan life = TimeSpan.FromMinutes(10);

    DateTimeOffset? m_listTime;

    public static LeaderboardSubManager? instance => MetaManager.instance?.GetSubManager<LeaderboardSubManager>();

    public SoloLeaderboardEntry[]? soloLeaderboard { get; private set; }
    public SoloLeaderboardEntry[]? prevSoloLeaderboard { get; private set; }
    public GuildLeaderboardEntry[]? guildLeaderboard { get; private set; }

    /// <summary>The callback gets this season's players, last season's, and the guilds; after a failure they are empty.</summary>
    public void GetLeaderboardAsync(Action<SoloLeaderboardEntry[]?, SoloLeaderboardEntry[]?, GuildLeaderboardEntry[]?>? doneCallback)
    {
        void Answer(bool isListed)
        {
            if (isListed)
                doneCallback?.Invoke(soloLeaderboard, prevSoloLeaderboard, guildLeaderboard);
            else
                doneCallback?.Invoke([], [], []);
        }

        if (m_listTime != null)
            Answer(true);
        else
            ServerList(Answer);
    }

    /// <summary>A board that the answer leaves out stays as it was.</summary>
    public void ServerList(Action<bool>? doneCallback)
    {
        NumApiCallsInc(Calls);
        ServerAction.Send("Leaderboard", "list", [], (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            if (error == null)
            {
                soloLeaderboard = Reply.Record<SoloLeaderboardEntry[]>(reply, "soloLeaderboard") ?? soloLeaderboard;
                prevSoloLeaderboard = Reply.Record<SoloLeaderboardEntry[]>(reply, "soloPrevLeaderboard") ?? prevSoloLeaderboard;
                guildLeaderboard = Reply.Record<GuildLeaderboardEntry[]>(reply, "guildLeaderboard") ?? guildLeaderboard;
                m_listTime = ServerTime.Now;
            }
            doneCallback?.Invoke(error == null);
        });
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (ServerTime.Now - m_listTime >= life)
            m_listTime = null;
    }
}
