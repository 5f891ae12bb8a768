using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>Hands out copies of a template and takes them back for reuse.</summary>
public class GameObjectPool : Component
{
    /// <summary>How many copies are made ahead.</summary>
    public int initCount = 5;

    /// <summary>Beyond so many the oldest copy in use is taken back; below 1 there is no end.</summary>
    public int maxCount = -1;

    public bool deactivateOnRelease = true;
    public bool resetParentOnRelease;
    public bool sleepOnRelease = true;
    public OrvAssetPrefab? prefab;

    [NotCopied] GameObject? m_prefabInstance;
    readonly List<GameObjectPoolChild> m_inUsePool = [], m_availablePool = [];
    bool m_isInternalSpawn, m_isInit;

    /// <summary>Copies are only made ahead when what the game needs is on the device.</summary>
    public static Func<bool> IsReadyToFill { get; set; } = static () => OrvAssetBundle.bundleDownloader.IsDoneDownloadingRequired();

    public virtual GameObject? prefabInstance =>
        m_prefabInstance == null ? m_prefabInstance = prefab?.GetPrefab() : m_prefabInstance;

    public int poolCount => inUseCount + availableCount;
    public int inUseCount => m_inUsePool.Count;
    public int availableCount => m_availablePool.Count;

    protected bool IsFilling => m_isInternalSpawn;

    /// <summary>Makes copies until there are so many, in use or not.</summary>
    public void FillPool(int upToCount)
    {
        m_isInternalSpawn = true;
        for (int missing = upToCount - poolCount; missing > 0; missing--)
            if (Make() is { } child)
            {
                m_availablePool.Add(child);
                DeactivateObject(child.GameObject);
            }
        m_isInternalSpawn = false;
    }

    /// <summary>Hands out a copy that nobody asks for, for buttons and animations.</summary>
    public void Spawn() => Get();

    /// <summary>A copy that is not in use, a new one, or the oldest in use when the pool is full. None without a template.</summary>
    public GameObject? Get()
    {
        DropDestroyed();
        if ((TakeAvailable() ?? (maxCount < 1 || poolCount < maxCount ? Make() : TakeOldest())) is not { } child)
            return null;
        var copy = child.GameObject;
        if (!child.isActivated)
        {
            child.isActivated = true;
            ActivateObject(copy);
            m_inUsePool.Add(child);
        }
        ResetObjectTransform(copy);
        copy.Tell<IObjectPoolHandler>(static handler => handler.OnSpawn());
        return copy;
    }

    public T? Get<T>() where T : class => Get()?.GetComponent<T>();

    /// <summary>Takes a copy back. One that is back already stays as it is.</summary>
    public void Release(GameObject? copy)
    {
        if (copy == null || copy.GetComponent<GameObjectPoolChild>() is not { } child || child.pool != this)
        {
            OrvDebug.LogWarning("Object does not belong to pool", copy);
            return;
        }
        if (!child.isActivated)
            return;
        DeactivateObject(copy);
        child.isActivated = false;
        if (!m_inUsePool.Remove(child))
            OrvDebug.LogWarning("Object not found in pool: " + copy.Name, copy);
        m_availablePool.Add(child);
        copy.UnloadComponents();
        copy.Tell<IObjectPoolHandler>(static handler => handler.OnRelease());
    }

    public void Release<T>(T? component) where T : Component => Release(component == null ? null : component.GameObject);

    public void ReleaseAll()
    {
        DropDestroyed();
        while (m_inUsePool is [var oldest, ..])
            Release(oldest.GameObject);
    }

    /// <summary>
    /// So many copies for a list that is shown anew: those in use first, from the last to the first, then others.
    /// Copies too many go back. Happens step by step while the caller walks through them.
    /// </summary>
    public IEnumerable<GameObject?> GetAndReleaseRemaining(int count)
    {
        DropDestroyed();
        for (int i = m_inUsePool.Count - 1; i >= 0; i = Math.Min(i, m_inUsePool.Count) - 1)
        {
            var copy = m_inUsePool[i].GameObject;
            if (i >= count)
            {
                Release(copy);
                continue;
            }
            ActivateObject(copy);
            yield return copy;
        }
        // Counted up front: a full pool takes back what it has just handed out, and would never get there.
        for (int i = inUseCount; i < count; i++)
            yield return Get();
    }

    public IEnumerable<T?> GetAndReleaseRemaining<T>(int count) where T : class
    {
        foreach (var copy in GetAndReleaseRemaining(count))
            yield return copy?.GetComponent<T>();
    }

    public T? GetActiveObject<T>(int index) where T : class =>
        index >= 0 && index < inUseCount ? m_inUsePool[index].GetComponent<T>() : null;

    public IEnumerable<GameObject> GetActiveObjects()
    {
        for (int i = 0; i < m_inUsePool.Count; i++)
            yield return m_inUsePool[i].GameObject;
    }

    public IEnumerable<T?> GetActiveObjects<T>() where T : class
    {
        for (int i = 0; i < m_inUsePool.Count; i++)
            yield return m_inUsePool[i].GetComponent<T>();
    }

    public void DestroyAvailablePool()
    {
        foreach (var child in m_availablePool)
            if (child != null)
                child.GameObject.Destroy();
        m_availablePool.Clear();
    }

    internal void OnChildDestroy(GameObjectPoolChild child) => m_inUsePool.Remove(child);

    protected virtual GameObject? CreateObject()
    {
        if (prefabInstance is not { } template)
            return null;
        var copy = template.Copy(Transform);
        copy.GetOrAddComponent<GameObjectPoolChild>().template = template;
        return copy;
    }

    /// <summary>Puts the copy where its template is.</summary>
    protected virtual void ResetObjectTransform(GameObject copy)
    {
        if ((copy.GetComponent<GameObjectPoolChild>()?.template ?? prefabInstance) is not { } template)
            return;
        copy.Transform.LocalPosition = template.Transform.LocalPosition;
        copy.Transform.LocalRotation = template.Transform.LocalRotation;
        copy.Transform.LocalScale = template.Transform.LocalScale;
    }

    protected virtual void ActivateObject(GameObject copy)
    {
        if (m_isInternalSpawn)
            return;
        if (sleepOnRelease)
            CommonUtil.SetSleepingOnChildObjects(copy, false);
        copy.Transform.SetParent(Transform);
        copy.Transform.SetAsLastSibling();
        copy.SetActive(true);
    }

    protected virtual void DeactivateObject(GameObject copy)
    {
        if (deactivateOnRelease)
            copy.SetActive(false);
        if (resetParentOnRelease)
            copy.Transform.SetParent(Transform);
        if (sleepOnRelease)
            CommonUtil.SetSleepingOnChildObjects(copy, true);
    }

    protected override void OnUpdate()
    {
        if (m_isInit || !IsReadyToFill())
            return;
        m_isInit = true;
        FillPool(initCount);
    }

    protected override void OnDestroyed()
    {
        foreach (var child in m_inUsePool)
            child.Destroy();
        foreach (var child in m_availablePool)
            child.Destroy();
        if (m_prefabInstance != null)
            prefab?.Unload(m_prefabInstance);
    }

    /// <summary>Copies below something inactive never woke, and go without a word.</summary>
    void DropDestroyed() => m_inUsePool.RemoveAll(static child => child.IsDestroyed);

    GameObjectPoolChild? Make()
    {
        if (CreateObject() is not { } copy)
            return null;
        var child = copy.GetOrAddComponent<GameObjectPoolChild>();
        child.pool = this;
        return child;
    }

    GameObjectPoolChild? TakeAvailable()
    {
        while (m_availablePool is [var child, ..])
        {
            m_availablePool.RemoveAt(0);
            if (child != null)
                return child;
        }
        return null;
    }

    GameObjectPoolChild TakeOldest()
    {
        var oldest = m_inUsePool[0];
        oldest.Release();
        m_availablePool.Remove(oldest);
        return oldest;
    }
}
