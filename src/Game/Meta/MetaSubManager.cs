using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// A service around the battles. It starts once there is a player and none of its server calls is under way, and starts
/// again for another player. Slow work belongs into the tick that comes about four times a second.
/// </summary>
public abstract class MetaSubManager
{
    public enum InitState
    {
        None = 0,
        ReadyToInit = 1,
        Initialized = 2,
    }

    protected InitState m_initState;
    protected uint m_initPlayerDataUID;
    protected double m_nextUpdateTime;
    readonly Dictionary<string, int> m_numApiCalls = [];

    public Action? onInitialized;

    /// <summary>Grows with every <see cref="SetDirty"/>, so that a service can tell whether news came while it was asking.</summary>
    protected int timesSetDirty { get; private set; }

    public virtual void OnStart() { }
    public virtual void OnEnable() { }
    public virtual void OnDisable() { }
    public virtual bool IsInit() => m_initState == InitState.Initialized;

    public virtual void Initialize(MetaManager metaManager, PlayerData? playerData)
    {
        m_initState = InitState.ReadyToInit;
        if (IsReadyToInit(metaManager, playerData))
            OnInit(metaManager, playerData!);
    }

    /// <summary>A service that first asks the server calls this base when the answer is there.</summary>
    protected virtual void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        m_initState = InitState.Initialized;
        m_initPlayerDataUID = playerData.uid;
        if (DataManager.instance is { } holder)
        {
            holder.onPlayerDataChanged -= OnPlayerDataChanged;
            holder.onPlayerDataChanged += OnPlayerDataChanged;
        }
        onInitialized?.Invoke();
    }

    protected virtual void OnPlayerDataChanged(PlayerData? playerData)
    {
        if (playerData?.uid != m_initPlayerDataUID)
            SetDirty();
    }

    protected virtual bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        playerData != null && m_initState == InitState.ReadyToInit && !HasOngoingApi();

    public virtual void OnUpdate(MetaManager metaManager, PlayerData? playerData)
    {
        if (m_initState == InitState.None)
            return;
        if (IsReadyToInit(metaManager, playerData))
        {
            OnInit(metaManager, playerData!);
        }
        else if (m_initState == InitState.Initialized && m_nextUpdateTime < Time.Real)
        {
            OnUpdateFourFPS(metaManager);
            // Spread, so that not all services work in the same frame.
            m_nextUpdateTime = Time.Real + 0.15 + RandomSource.Shared.Value() * 0.2;
        }
    }

    public virtual void OnApplicationPause() { }
    public virtual void OnApplicationResume() { }

    public virtual void OnDestroy()
    {
        if (DataManager.instance is { } holder)
            holder.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    public virtual void OnUpdateFourFPS(MetaManager metaManager) { }

    /// <summary>Has the service start again, since what it knows is out of date.</summary>
    public void SetDirty()
    {
        timesSetDirty++;
        if (m_initState != InitState.None)
            m_initState = InitState.ReadyToInit;
    }

    public bool HasOngoingApi() => m_numApiCalls.Count > 0;

    protected void NumApiCallsInc(string lockId) => m_numApiCalls[lockId] = NumApiCalls(lockId) + 1;

    protected void NumApiCallsDec(string lockId, int amt)
    {
        if (NumApiCalls(lockId) > amt)
            m_numApiCalls[lockId] -= amt;
        else
            m_numApiCalls.Remove(lockId);
    }

    protected int NumApiCalls(string lockId) => m_numApiCalls.GetValueOrDefault(lockId);
}
