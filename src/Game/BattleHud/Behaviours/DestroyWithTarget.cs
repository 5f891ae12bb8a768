using Orvane.Engine;

namespace Orvane;

/// <summary>Goes when its target has gone, or some seconds of game time later.</summary>
public sealed class DestroyWithTarget : Component
{
    public GameObject? target;
    public float delay;

    bool m_isDestroyed;

    protected override void OnLateUpdate()
    {
        if (m_isDestroyed || target is not { IsDestroyed: true })
            return;
        m_isDestroyed = true;
        if (delay > 0)
            Delay(delay, GameObject.Destroy);
        else
            GameObject.Destroy();
    }
}
