using Orvane.Engine;

namespace Orvane.Zarkona.View;

/// <summary>Ends an effect that nobody looks after: back to its pool if it came from one, else for good.</summary>
public sealed class ShortLived : Component
{
    public float seconds = 1;

    /// <summary>Its time begins only with <see cref="End"/>, as for a thing that has to arrive first.</summary>
    public bool waits;

    /// <summary>Is seen until then.</summary>
    public GameObject? body;

    bool isEnding;
    float left;

    public void End()
    {
        isEnding = true;
        body?.SetActive(false);
    }

    protected override void OnEnabled()
    {
        (isEnding, left) = (!waits, seconds);
        body?.SetActive(true);
    }

    protected override void OnUpdate()
    {
        if (!isEnding || (left -= Time.Delta) > 0)
            return;
        if (GetComponent<GameObjectPoolChild>() is { pool: not null } pooled)
            pooled.Release();
        else
            GameObject.Destroy();
    }
}
