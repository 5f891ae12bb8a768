using Orvane.Engine;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.SocketIO.DataUpdates;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>
/// The player's mail as the server last sent it, the newest first, and how much of it has come since they last looked.
/// It asks again on entering the lobby and when told of news there, one call at a time.
/// </summary>
public sealed class MailboxManager : SceneSingleton<MailboxManager>
{
    public delegate void OnMailboxUpdate();

    public const string MAIL_LAST_READ_TIME = "MailLastRead";

    List<Mail>? m_mails;
    bool m_serverAPICall, isOutOfDate, isDeaf;
    GameStateManager? states;
    DataUpdatesSubWorker? pushes;

    // Badges ask several times a second, and the preference is a text that would have to be read each time.
    (uint? Player, DateTimeOffset Time) lastRead;

    public event OnMailboxUpdate? onMailboxUpdate, onUnreadCountChanged;

    IEnumerable<Mail> Claimable => (m_mails ?? []).Take(GetMailCount()).Where(static mail => mail.IsCanClaimAll());

    /// <summary>As many as are shown; more may wait behind them.</summary>
    public int GetMailCount() => Math.Max(0, Math.Min(m_mails?.Count ?? 0, GetMaxMailCount()));

    public int GetMaxMailCount() => MetaSettingsData.Settings.maxMailCount;

    public Mail? GetMailByIndex(int index) => m_mails?.ElementAtOrDefault(index);

    public Mail? GetMailById(ulong mailId) => m_mails?.Find(mail => mail.id == mailId);

    public bool IsCanClaimAll() => Claimable.Any();

    public List<ulong>? GetClaimAllValidMailIDs() => m_mails == null ? null : [.. Claimable.Select(static mail => mail.id)];

    public bool IsNewMail(Mail? mail) => mail?.createdAt > GetLastReadTime();

    public int GetUnreadMessageCount() => GetMessageCountAfterTime(GetLastReadTime());

    public int GetMessageCountAfterTime(DateTimeOffset time)
    {
        int count = 0;
        while (count < m_mails?.Count && m_mails[count].createdAt > time)
            count++;
        return count;
    }

    public DateTimeOffset GetLastReadTime()
    {
        if (lastRead.Player != LocalPlayer.uid)
            lastRead = (LocalPlayer.uid, OrvPlayerPrefsUtil.Get<DateTimeOffset>(MAIL_LAST_READ_TIME));
        return lastRead.Time;
    }

    public void UpdateLastReadTime()
    {
        // The server's clock as known here lags a little, and a mail that has just come would stay unread.
        var now = ServerTime.Now;
        OrvPlayerPrefsUtil.Set(MAIL_LAST_READ_TIME, GetMailByIndex(0) is { } newest && newest.createdAt > now ? newest.createdAt : now);
        lastRead = default;
        onUnreadCountChanged?.Invoke();
    }

    public void UpdateMailFromServer(List<Mail>? mails)
    {
        m_mails = mails;
        onMailboxUpdate?.Invoke();
        onUnreadCountChanged?.Invoke();
    }

    public bool ClientRemoveMail(ulong mailId)
    {
        if (m_mails?.FindLastIndex(mail => mail.id == mailId) is not (>= 0 and var index))
            return false;
        m_mails.RemoveAt(index);
        onMailboxUpdate?.Invoke();
        return true;
    }

    /// <summary>Does nothing while another call is under way.</summary>
    public void ServerList()
    {
        if (!m_serverAPICall)
            Call(nameof(ServerList), new() { ["action"] = "list" }, OrvRestAPI.Mode.Parallel, null);
    }

    /// <param name="mailId">0 for all that may be claimed at once.</param>
    /// <param name="doneCallback">Gets an error, or what was inside; showing that is its matter.</param>
    public void ServerClaimMulti(ulong mailId, bool isForceDelete, Action<string?, LootReport[]?>? doneCallback)
    {
        if (m_mails is not { Count: > 0 })
            doneCallback?.Invoke("No Mails to Claim", null);
        else if (m_serverAPICall)
            doneCallback?.Invoke("Active MailboxManager Call", null);
        else
            Call("Claim", new() { ["action"] = "claim", ["isForceDelete"] = isForceDelete, ["toClaim"] = mailId != 0 ? [mailId] : GetClaimAllValidMailIDs() },
                OrvRestAPI.Mode.Queue, doneCallback);
    }

    public void OnGameStateChanged(GameState oldState, GameState newState)
    {
        if (newState == GameState.Main)
            ServerList();
    }

    /// <summary>Outside the lobby there is no hurry: coming back to it asks anyway.</summary>
    public void OnMailboxUpdated()
    {
        if (GameStateManager.instance?.GetGameState() != GameState.Main)
            return;
        // The answer that is on its way may have left before this mail came.
        isOutOfDate = m_serverAPICall;
        ServerList();
    }

    protected override void OnEnabled()
    {
        AutoRestartWatcher.onRefreshed += ServerList;
        OnUpdate();
    }

    /// <summary>Those that it listens to may be made after it.</summary>
    protected override void OnUpdate()
    {
        if (states == null || pushes == null)
            Follow(GameStateManager.instance, DataUpdatesSubWorker.GetInstance());
    }

    protected override void OnDisabled()
    {
        AutoRestartWatcher.onRefreshed -= ServerList;
        Follow(null, null);
    }

    void Call(string name, Dictionary<string, object?> keys, OrvRestAPI.Mode mode, Action<string?, LootReport[]?>? done)
    {
        m_serverAPICall = true;
        OrvRestAPI.InvokeRestAPI("Mailbox", keys, (error, reply) =>
        {
            m_serverAPICall = false;
            if (OrvRestAPI.IsValidErr(error))
            {
                Log.Error($"[MailboxManager].{name}: {error}");
                done?.Invoke(error, null);
            }
            else
            {
                // A list overtakes other calls, and what it knows of the player may be older than their answers.
                if (mode == OrvRestAPI.Mode.Queue)
                    Reply.UpdatePlayer(reply);
                UpdateMailFromServer(Reply.Record<List<Mail>>(reply, "mails") ?? []);
                done?.Invoke(null, Reply.Loot(reply));
            }
            if (isOutOfDate)
                OnMailboxUpdated();
        }, mode: mode);
    }

    void Follow(GameStateManager? newStates, DataUpdatesSubWorker? newPushes)
    {
        if (newStates == states && newPushes == pushes)
            return;
        states?.onGameStateChanged -= OnGameStateChanged;
        pushes?.onMailboxUpdated -= OnMailboxUpdated;
        pushes?.onConnectionStatusChanged -= OnConnectionChanged;
        (states, pushes) = (newStates, newPushes);
        states?.onGameStateChanged += OnGameStateChanged;
        pushes?.onMailboxUpdated += OnMailboxUpdated;
        pushes?.onConnectionStatusChanged += OnConnectionChanged;
    }

    /// <summary>Hints are not kept for whoever cannot hear them.</summary>
    void OnConnectionChanged()
    {
        bool wasDeaf = isDeaf;
        isDeaf = pushes?.IsConnected() != true;
        if (wasDeaf && !isDeaf)
            OnMailboxUpdated();
    }
}
