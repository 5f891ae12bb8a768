/*
 * Opens a Socket.IO connection, logs the player in on it and gives each worker a socket for its
 * namespace. OnInit only opens the line and holds back base.OnInit. OnServerConnect then sends the
 * login, and OnServerAuthenticated checks the answer before it calls base.OnInit and lets the
 * workers hang up their handlers. A lost line marks the manager dirty, and m_nextInitTime and
 * m_initNum set how soon OnInit may run again.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.SocketIO.Chat;
using Orvane.SocketIO.DataUpdates;
using Orvane.SocketIO.Debugger;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.SocketIO;

/// <summary>
/// Keeps the one connection over which the server speaks unasked, and hands its namespaces to the workers. It counts as
/// started only while the server knows whose connection it is; until then it tries again and again, ever more slowly.
/// </summary>
public sealed class SocketIOSubManager : MetaSubManager
{
    public sealed class JsonEncoder : IJsonEncoder
    {
        public string Encode(List<object?> values) => JsonUtil.Plain.Write(values);

        public List<object?>? Decode(string json) => JsonUtil.Plain.Read<List<object?>>(json);
    }

    public const string EVT_AUTHENTICATION = "authentication";
    public const string EVT_AUTHENTICATED = "authenticated";
    public const string EVT_UNAUTHORIZED = "unauthorized";

    /// <summary>
    /// Made once and kept across connections, so whoever listens to a worker's events stays
    /// subscribed when the socket is replaced.
    /// </summary>
    readonly SocketIOSubWorker[] m_workers = [new ChatSubWorker(), new SocketDebuggerSubWorker(), new DataUpdatesSubWorker(), new AnalyticsIOSubWorker()];

    double m_nextInitTime;
    int m_initNum;

    public SocketManager? socketManager { get; set; }

    public bool IsConnected() => socketManager?.State == SocketManager.States.Open && IsInit();

    public T? GetWorker<T>() where T : SocketIOSubWorker
    {
        foreach (var worker in m_workers)
            if (worker is T wanted)
                return wanted;
        return null;
    }

    /// <summary>The service opens its connection by itself.</summary>
    public void OpenSocket() { }

    public override void OnUpdateFourFPS(MetaManager metaManager) => GetWorker<ChatSubWorker>()!.SendWhatIsDue();

    public override void OnDestroy()
    {
        base.OnDestroy();
        socketManager?.Close();
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && Time.Now >= m_nextInitTime;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        // The wait runs from the start of the attempt: 3 * 1 + 2 = 5 seconds after the first, then
        // 8, 11, 14, 17, and from the sixth on 20.
        m_nextInitTime = Time.Now + Math.Clamp(3 * ++m_initNum + 2, 5, 20);
        socketManager?.Close();
        socketManager = new(new(OrvRestAPI.backendWeightedPaths.GetBackendUrl(false, null, false).TrimEnd('/') + "/socket.io/"), new JsonEncoder());
        socketManager.Socket.On(Socket.Connect, OnServerConnect);
        socketManager.Socket.On(Socket.Disconnect, OnServerDisconnect);
        socketManager.Socket.On(EVT_UNAUTHORIZED, OnServerUnauthorized);
        socketManager.Open();
    }

    void OnServerConnect(Socket socket, Packet packet, object?[] args)
    {
        // Connect can come again on the same socket, and a second handler would work through the
        // login answer twice.
        socket.Off(EVT_AUTHENTICATED);
        socket.On(EVT_AUTHENTICATED, OnServerAuthenticated);
        var account = OrvAuthService.instance?.GetAllAccounts(false).GetCur();
        socket.Emit(EVT_AUTHENTICATION, new Dictionary<string, object?> { ["orvAuth"] = account?.LambdaParams() });
    }

    void OnServerAuthenticated(Socket socket, Packet packet, object?[] args)
    {
        // The answer must hold a number that equals the loaded player's uid. An empty argument
        // list, text such as "-1" or a missing player counts as a failed login.
        if (args is not [var answer, ..] || !uint.TryParse(JsonUtil.ToText(answer), CultureInfo.InvariantCulture, out uint uid)
            || DataManager.instance?.playerData is not { } player || player.uid != uid)
        {
            // m_initNum is left as it is, so the wait goes on growing after a refused answer.
            socket.Manager.Close();
            socketManager = null;
            return;
        }
        m_initNum = 0;
        OrvDebug.Log("[SocketIOSubManager].Authenticated!");
        // Comes before the workers' turn, because IsConnected also asks IsInit and their listeners
        // may ask it at once.
        base.OnInit(MetaManager.instance!, player);
        ForEachWorker(worker =>
        {
            worker.OnSocketAuthenticated(socket.Manager.GetSocket(worker.GetNamespace()));
            worker.RaiseConnectionStatusChanged();
        });
        // Not the first line: the server may have been updated while there was none.
        if (timesSetDirty > 0)
            MetaManager.instance!.VersionCheckAnew();
    }

    /// <summary>The login has run out. The next attempt takes the new one.</summary>
    static void OnServerUnauthorized(Socket socket, Packet packet, object?[] args)
    {
        // Only starts the login and ignores its outcome; OnServerConnect reads the current account
        // afresh on each attempt.
        if (OrvAuthService.instance is { } accounts && accounts.GetAllAccounts(false).GetCur() is { } account)
            accounts.StartLoginCr(account.accountID, account.customID, static _ => { });
    }

    void OnServerDisconnect(Socket socket, Packet packet, object?[] args)
    {
        SetDirty();
        ForEachWorker(static worker => worker.RaiseConnectionStatusChanged());
    }

    /// <summary>A worker that fails must not keep the others from their turn.</summary>
    void ForEachWorker(Action<SocketIOSubWorker> work)
    {
        foreach (var worker in m_workers)
        {
            try
            {
                work(worker);
            }
            catch (Exception error)
            {
                OrvDebug.LogWarning($"[SocketIOSubManager] {worker.GetType().Name}: {error}");
            }
        }
    }
}
