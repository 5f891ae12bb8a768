using Orvane.Engine;

namespace Orvane.Util;

/// <summary>A motion that an event of a widget or overlay can start.</summary>
public abstract class TweenAnimation : Component
{
    /// <summary>Switched off, events start nothing.</summary>
    public bool isActive = true;

    public void Play()
    {
        if (isActive)
            OnPlay();
    }

    protected abstract void OnPlay();
}

public static class DOTweenAnimationExtensions
{
    /// <summary>Switches off the motions that an event would start, with all others on their objects. Answers how many were on.</summary>
    public static int DisableDOTweenCallbacks<T>(this SignalBase<T>? evt) where T : Delegate
    {
        int count = 0;
        try
        {
            var motions = ListPool<TweenAnimation>.Get();
            foreach (var target in CommonUtil.DisableCallbacksOfTargetType<TweenAnimation, T>(evt))
                if (target != null)
                    target.GameObject.GetComponents(motions);
            foreach (var motion in motions)
            {
                count += motion.isActive ? 1 : 0;
                motion.isActive = false;
            }
            ListPool<TweenAnimation>.Release(motions);
        }
        catch (Exception error)
        {
            CommonUtil.TraceLogError("DOTweenAnimation.DisableDOTweenCallbacks", error);
        }
        return count;
    }
}
