using Orvane.Engine;

namespace Orvane;

/// <summary>
/// A component of which one is wanted. Scenes hold it; it is only found here, never made. The first one wins,
/// a later one takes itself away. Overrides of the two hooks call their base.
/// </summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>
{
    static T? m_Instance;

    /// <summary>The one that lives, or none while no scene holds one.</summary>
    public static T? instance => m_Instance == null ? m_Instance = Scenes.Find<T>() : m_Instance;

    /// <summary>Forgets it, so that the next one who asks looks again.</summary>
    public static void DebuggerClearInstance() => m_Instance = null;

    protected override void OnCreated()
    {
        if (m_Instance == null)
            m_Instance = (T)this;
        else if (m_Instance != this)
            Destroy();
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(m_Instance, this))
            m_Instance = null;
    }
}
