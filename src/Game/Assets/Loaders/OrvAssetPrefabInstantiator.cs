using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane;

/// <summary>Puts one object made from a template in its place, at the start or some time after.</summary>
public class OrvAssetPrefabInstantiator : Component
{
    /// <summary>While this is set, nobody loads in the background, whatever <see cref="async"/> says.</summary>
    public static bool disableAllAsync = true;

    public bool loadOnStart = true;
    public bool async;

    /// <summary>Keeps the loading screen up while the template is on its way.</summary>
    public bool isBlockLoading = true;

    /// <summary>Real seconds to wait after the start.</summary>
    public float delay;

    /// <summary>Frames to wait after the start; does not go together with <see cref="delay"/>.</summary>
    public int delayFrames;

    public bool onceOnly;
    public bool destroyWithThis;

    /// <summary>Leaves the object where the template is instead of moving it here.</summary>
    public bool isMaintainOffset;

    /// <summary>Leaves the object at the top of the scene instead of hanging it here.</summary>
    public bool isRoot;

    public OrvAssetPrefab? prefab = new();

    [NotCopied] protected GameObject? m_loadedPrefab, m_instantiated;
    [NotCopied] string? m_lockToken;
    [NotCopied] double? m_startTime;
    int m_curDelayFrames = -1;

    /// <summary>Each object holds a use of the template of its own, so each call loads.</summary>
    public void Instantiate() => LoadPrefab();

    public void LoadPrefab()
    {
        if (!async || disableAllAsync || prefab == null)
        {
            OnLoadAsyncDone(prefab?.GetPrefab());
            return;
        }
        if (isBlockLoading && m_lockToken == null && GameStateManager.instance is { } states)
            states.LoadingStart(m_lockToken = states.GetUniqueLoadingLockToken(this));
        prefab.GetPrefabAsync(this, OnLoadAsyncDone);
    }

    public void OnLoadAsyncDone(GameObject? loadedObj) => ProcessLoadedPrefab(m_loadedPrefab = loadedObj);

    public void ProcessLoadedPrefab(GameObject? loadedPrefab)
    {
        m_instantiated = null;
        if (loadedPrefab == null)
        {
            Log.Error("[OrvAssetPrefabInstantiator] Invalid prefab: " + prefab, this);
            ReleaseLock();
            return;
        }
        m_instantiated = InstantiateHelper(loadedPrefab, OnLoadedPrefabProcessDone);
        if (m_instantiated == null)
        {
            prefab?.Unload(loadedPrefab);
            return;
        }
        OrvAssetPrefabUnloader.Attach(m_instantiated, prefab!, loadedPrefab);
        if (destroyWithThis)
            m_instantiated.GetOrAddComponent<DestroyWithTarget>().target = GameObject;
    }

    public T? GetInstantiated<T>() where T : class => m_instantiated?.GetComponent<T>();

    /// <summary>Makes the object and tells when it is done, at once or later. An override may keep the object to itself.</summary>
    protected virtual GameObject? InstantiateHelper(GameObject prefab, Action? onDone)
    {
        var made = prefab.Copy(isRoot ? null : Transform);
        if (!isMaintainOffset)
            made.Transform.Position = Transform.Position;
        onDone?.Invoke();
        return made;
    }

    protected override void OnCreated()
    {
        if (delay <= 0 || delayFrames <= 0)
            return;
        OrvDebug.LogWarning("You can only delay either with time or frames, not both!");
        delayFrames = 0;
    }

    protected override void OnStart()
    {
        if (delay > 0)
            m_startTime = Time.Real;
        else if (delayFrames > 0)
            m_curDelayFrames = delayFrames;
        else if (loadOnStart)
            Instantiate();
    }

    protected override void OnUpdate()
    {
        if (Time.Real - m_startTime > delay)
        {
            m_startTime = null;
            Instantiate();
        }
        else if (m_curDelayFrames > 0 && --m_curDelayFrames == 0)
        {
            Instantiate();
        }
    }

    protected override void OnDestroyed() => ReleaseLock();

    /// <summary>One that has done its work and keeps no object goes.</summary>
    public void OnLoadedPrefabProcessDone()
    {
        ReleaseLock();
        if (onceOnly || m_instantiated == null)
            Destroy();
    }

    void ReleaseLock()
    {
        if (m_lockToken != null && MetaManager.HasLock(m_lockToken))
            MetaManager.LoadingEnd(m_lockToken);
        m_lockToken = null;
    }
}

/// <summary>Puts an object at the top of the scene, one for each template's name however many ask for it.</summary>
public sealed class OrvAssetPrefabInstantiateOnceOnly : Component
{
    static readonly Dictionary<string, GameObject> spawnedObjects = [];

    public GameObject? prefab;

    protected override void OnStart()
    {
        if (prefab != null && (!spawnedObjects.TryGetValue(prefab.Name, out var made) || made == null))
            spawnedObjects[prefab.Name] = prefab.Copy();
        Destroy();
    }
}
