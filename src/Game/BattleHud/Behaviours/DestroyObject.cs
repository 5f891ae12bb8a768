using Orvane.Engine;

namespace Orvane;

/// <summary>Destroys an object after some time, or together with the object that this sits on.</summary>
public sealed class DestroyObject : Component
{
    public GameObject? objectToDestroy;

    /// <summary>Seconds of game time from the first frame on; below 0 it waits for its own end.</summary>
    public float delay = -1;

    public void DestroyTarget()
    {
        if (objectToDestroy != null)
            objectToDestroy.Destroy();
    }

    public void DestroyWithDelay(float delay)
    {
        if (delay >= 0)
            Delay(delay, DestroyTarget);
    }

    protected override void OnStart() => DestroyWithDelay(delay);

    protected override void OnDestroyed()
    {
        if (objectToDestroy != GameObject)
            DestroyTarget();
    }
}
