using Orvane.Engine;

namespace Orvane;

/// <summary>A pool of effects that come back when they have finished.</summary>
public sealed class EffectObjectPool : GameObjectPool
{
    public bool releaseOnFinish = true;

    protected override void ActivateObject(GameObject copy)
    {
        base.ActivateObject(copy);
        if (IsFilling || !releaseOnFinish || copy.GetComponent<Effect>() is not { } effect)
            return;
        // A copy that is shown anew is activated a second time.
        effect.onFinish.Remove(OnEffectFinish);
        effect.onFinish.Add(OnEffectFinish);
    }

    protected override void DeactivateObject(GameObject copy)
    {
        base.DeactivateObject(copy);
        copy.GetComponent<Effect>()?.onFinish.Remove(OnEffectFinish);
    }

    void OnEffectFinish(Effect effect) => Release(effect);
}
