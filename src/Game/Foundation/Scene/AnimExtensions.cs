using Orvane.Engine;

namespace Orvane.Util;

public static class AnimExtensions
{
    /// <summary>False also while the animator is switched off.</summary>
    public static bool HasParameter(this Animator anim, string name, AnimatorParameter type) => anim.IsActiveAndEnabled && anim.Has(name, type);

    /// <summary>Plays what plays now from another share of its length: 0 is the start, 1 the end.</summary>
    public static Animator SetTimeForCurrentClip(this Animator anim, float percent, int layer = 0)
    {
        if (anim.CurrentLength(layer) > 0)
            anim.Play(anim.CurrentState(layer), layer, percent);
        return anim;
    }
}
