/*
 * Keeps the guild, its mail and its donations, and decides when to fetch them again. Pushes, a
 * return to the main state, a resume and a restored connection only set flags, which
 * OnUpdateFourFPS turns into calls with a gap between them. A full renewal goes through SetDirty
 * to OnInit, which gets everything from one ServerListAll, stores it and then raises the events.
 * Follow ties the manager to the game state, the pushes and the chat: OnStart attaches it and
 * OnDestroy lets go.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.SocketIO;
using Orvane.SocketIO.Chat;
using Orvane.SocketIO.DataUpdates;
using Orvane.Zarkona;

namespace Orvane.Social;

/// <summary>
/// The player's guild and its mail, as the server last listed them. Nothing is guessed here: a push marks them as stale,
/// and the slow tick lists again.
/// </summary>
public sealed partial class GuildsSubManager : MetaSubManager
{
    public delegate void GuildEventsDelegate();

    /// <summary>0 and no record stand for no guild.</summary>
    public delegate void GuildIDChangedDelegate(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo);

    const string Calls = "DEFAULT";
    /// <summary>
    /// The least time between two lists of the same kind, on the clock of Time.Now. The full list
    /// and the mail list each have their own next time.
    /// </summary>
    const double ListGap = 3;

    readonly GuildSubWorker[] m_subworkers = [new GuildDonationSubWorker()];
    /// <summary>
    /// Begun by a failed full list and reset by a good one; until it is over, IsReadyToInit holds
    /// back the next try.
    /// </summary>
    readonly GrowingPause afterFailure = new(1, 30);
    double m_nextListTime, m_nextGuildMailListTime;
    /// <summary>
    /// The first two are requests that wait for the tick; isDeaf remembers that the connection was
    /// down when its status last changed.
    /// </summary>
    bool m_isPauseNeedList, m_isNeedGuildMailList, isDeaf;
    GuildInfo? m_guildInfo;
    List<Mail>? m_mails;
    GameStateManager? states;
    DataUpdatesSubWorker? pushes;
    ChatSubWorker? chat;

    public event GuildEventsDelegate? onGuildInfoChanged, onGuildMailChanged;
    public event GuildIDChangedDelegate? onGuildIdChanged;

    public static GuildsSubManager? instance => MetaManager.instance?.GetSubManager<GuildsSubManager>();

    /// <summary>None while the player has no guild.</summary>
    public GuildInfo? guildInfo
    {
        get => m_guildInfo;
        // The new record is stored before the events, so listeners that read guildInfo already see
        // it. Only a change of id raises onGuildIdChanged: from none to guild 7 it tells 0 and 7,
        // while a fresh record of guild 7 raises onGuildInfoChanged alone.
        set
        {
            var old = m_guildInfo;
            m_guildInfo = value;
            if (IdOf(old) != IdOf(value))
                OnGuildIdChanged(IdOf(old), IdOf(value), old, value);
            OnGuildInfoChanged();
        }
    }

    /// <summary>The oldest first.</summary>
    public List<Mail>? mails
    {
        get => m_mails;
        set
        {
            // The offer is added to the given list itself; null stays null unless there is an
            // offer to hold.
            m_mails = CheckAndInsertClaimGuildLeaderMail(value);
            OnGuildMailChanged();
        }
    }

    public GuildDonationsManager donationManager
    {
        get => Donations.donationManager;
        set => Donations.donationManager = value;
    }

    public List<dbGuildDonation>? donations
    {
        get => Donations.donations;
        set => Donations.donations = value;
    }

    /// <summary>
    /// Never null as long as m_subworkers holds a GuildDonationSubWorker.
    /// </summary>
    GuildDonationSubWorker Donations => GetSubWorker<GuildDonationSubWorker>()!;

    public T? GetSubWorker<T>() where T : GuildSubWorker => Array.Find(m_subworkers, static worker => worker is T) as T;

    public void OnGuildInfoChanged() => onGuildInfoChanged?.Invoke();
    public void OnGuildMailChanged() => onGuildMailChanged?.Invoke();

    public void OnGuildIdChanged(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo)
    {
        // The mail and donations at hand belong to the old guild, so a full list must follow.
        m_isPauseNeedList = true;
        onGuildIdChanged?.Invoke(oldID, newID, oldGuildInfo, newGuildInfo);
    }

    /// <summary>
    /// Only a flag is set, so several pushes before the next list cost one call.
    /// </summary>
    public void OnDataUpdateGuildInfo() => m_isPauseNeedList = true;

    // News that come while a list is on its way may be missing from it, so they count then too.
    public void OnDataUpdateGuildMail() => m_isNeedGuildMailList |= HasOngoingApi() || IsActionAvailable(GuildsData.GuildActions.UseGuildMailbox);
    /// <summary>
    /// Before the first list, with no call under way, the news can be dropped: OnInit fetches the
    /// donations anyway.
    /// </summary>
    public void OnDataUpdateGuildDonation() => Donations.isNeedDonationList |= HasOngoingApi() || IsInit();

    public void OnGameStateChanged(GameState oldState, GameState newState) => m_isPauseNeedList |= newState == GameState.Main;

    public override void OnStart()
    {
        base.OnStart();
        Follow(GameStateManager.instance, DataUpdatesSubWorker.GetInstance(), ChatSubWorker.GetInstance());
        foreach (var worker in m_subworkers)
            worker.OnStart(this);
    }

    public override void OnApplicationResume()
    {
        base.OnApplicationResume();
        m_isPauseNeedList = true;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Takes the handlers off the old sources, which may outlive this manager. TellSockets
        // remains on its own event but then has nobody to tell.
        Follow(null, null, null);
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        // A request inside the gap keeps its flag and waits: after a list at 10, a push at 11 is
        // served at the first tick from 13 on. The return skips the smaller lists for this tick,
        // as the full one brings mail and donations too.
        if (m_isPauseNeedList && Time.Now >= m_nextListTime)
        {
            (m_isPauseNeedList, m_nextListTime) = (false, Time.Now + ListGap);
            SetDirty();
            return;
        }
        if (m_isNeedGuildMailList && Time.Now >= m_nextGuildMailListTime)
        {
            (m_isNeedGuildMailList, m_nextGuildMailListTime) = (false, Time.Now + ListGap);
            // The answer's mail is stored on its way in.
            ServerListGuildMail(null);
        }
        foreach (var worker in m_subworkers)
            worker.OnUpdateFourFPS(this);
    }

    /// <summary>
    /// Also holds for a list that was asked for during a battle: it waits until the battle is over.
    /// A missing GameStateManager does not hold it back.
    /// </summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && afterFailure.IsOver && GameStateManager.instance?.GetGameState() != GameState.Battle;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        // Cleared before the call, not in its answer: a push that comes meanwhile sets its flag
        // again and leads to another list, where clearing later would lose it.
        m_isPauseNeedList = m_isNeedGuildMailList = Donations.isNeedDonationList = false;
        ServerListAll((error, listed, giving, letters, requests) =>
        {
            if (error != null)
            {
                // The old guild and mail stay as they are, and m_initState is not set here.
                afterFailure.Begin();
                return;
            }
            afterFailure.Reset();
            var old = m_guildInfo;
            // Written to the field, not the property, whose events would go out while mail and
            // donations are still the old ones.
            m_guildInfo = listed;
            m_mails = CheckAndInsertClaimGuildLeaderMail(letters);
            (donationManager, donations) = (giving ?? new(), requests);
            // Started before anybody hears of the news: screens ask at once what the player may do.
            m_initState = InitState.Initialized;
            OnGuildInfoChanged();
            OnGuildMailChanged();
            // Raised directly, because OnGuildIdChanged would set m_isPauseNeedList and fetch
            // again what has just come.
            if (IdOf(old) != IdOf(listed))
                onGuildIdChanged?.Invoke(IdOf(old), IdOf(listed), old, listed);
            base.OnInit(metaManager, playerData);
        });
    }

    static uint IdOf(GuildInfo? guild) => guild?.GetGuildUID() ?? 0;

    /// <summary>
    /// Leaves the old sources before it joins the new, so a repeated call does not attach a handler
    /// twice; removing one that was not attached does nothing. Null sources are skipped.
    /// </summary>
    void Follow(GameStateManager? newStates, DataUpdatesSubWorker? newPushes, ChatSubWorker? newChat)
    {
        states?.onGameStateChanged -= OnGameStateChanged;
        pushes?.onGuildInfoUpdated -= OnDataUpdateGuildInfo;
        pushes?.onGuildMailboxUpdated -= OnDataUpdateGuildMail;
        pushes?.onGuildDonationUpdated -= OnDataUpdateGuildDonation;
        pushes?.onConnectionStatusChanged -= OnConnectionChanged;
        onGuildIdChanged -= TellSockets;
        (states, pushes, chat) = (newStates, newPushes, newChat);
        states?.onGameStateChanged += OnGameStateChanged;
        pushes?.onGuildInfoUpdated += OnDataUpdateGuildInfo;
        pushes?.onGuildMailboxUpdated += OnDataUpdateGuildMail;
        pushes?.onGuildDonationUpdated += OnDataUpdateGuildDonation;
        pushes?.onConnectionStatusChanged += OnConnectionChanged;
        onGuildIdChanged += TellSockets;
    }

    void TellSockets(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo)
    {
        // Reached from the guildInfo setter and from OnInit alike, so both sockets learn of a new
        // guild either way.
        pushes?.OnGuildIdChanged(oldID, newID, oldGuildInfo, newGuildInfo);
        chat?.OnGuildIdChanged(oldID, newID, oldGuildInfo, newGuildInfo);
    }

    /// <summary>What was pushed while the line was down is lost.</summary>
    void OnConnectionChanged()
    {
        // Only the step from down to up asks for a list. On a loss isDeaf turns true and nothing
        // is fetched; on the return wasDeaf is true and isDeaf false, which sets the flag. It
        // starts as false, so a first report of being connected asks for nothing.
        bool wasDeaf = isDeaf;
        isDeaf = MetaManager.instance?.GetSubManager<SocketIOSubManager>()?.IsConnected() != true;
        m_isPauseNeedList |= wasDeaf && !isDeaf;
    }
}
