/*
 * Turns a share of time into a share of the way by formulas that keep no state. Tween takes its
 * share from At, while an eased Curve lets Between mix the values of two neighbouring keys. At
 * settles both ends itself, so the helpers below it only see shares between 0 and 1.
 */
namespace Orvane.Engine;

/// <summary>How a motion spends its time.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    OutElastic,
    OutBounce,
}

public static class Easing
{
    const float Overshoot = 1.70158f;

    /// <summary>The share of the way done after a share of the time. Both run from 0 to 1; the way may swing beyond.</summary>
    public static float At(Ease ease, float t)
    {
        // Some formulas miss the ends: InExpo would start at 2^-10, about 0.001, and jump.
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        // Linear takes the last arm, as would a new way added without a formula.
        return ease switch
        {
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
            Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
            Ease.InQuad => t * t,
            Ease.OutQuad => 1 - (1 - t) * (1 - t),
            Ease.InOutQuad => Both(t, 2),
            Ease.InCubic => t * t * t,
            Ease.OutCubic => 1 - MathF.Pow(1 - t, 3),
            Ease.InOutCubic => Both(t, 3),
            Ease.InQuart => t * t * t * t,
            Ease.OutQuart => 1 - MathF.Pow(1 - t, 4),
            Ease.InOutQuart => Both(t, 4),
            Ease.InExpo => MathF.Pow(2, 10 * (t - 1)),
            Ease.OutExpo => 1 - MathF.Pow(2, -10 * t),
            Ease.InOutExpo => t < 0.5f ? MathF.Pow(2, 20 * t - 10) / 2 : 1 - MathF.Pow(2, 10 - 20 * t) / 2,
            Ease.InBack => Back(t),
            Ease.OutBack => 1 - Back(1 - t),
            Ease.InOutBack => t < 0.5f ? Back(t * 2) / 2 : 1 - Back(2 - t * 2) / 2,
            Ease.OutElastic => 1 + MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * (2 * MathF.PI / 3)),
            Ease.OutBounce => Bounce(t),
            _ => t,
        };
    }

    public static float Between(float from, float to, float t, Ease ease) => from + (to - from) * At(ease, t);

    /// <summary>
    /// The second half is the first turned round: with power 2, 0.25 gives 0.125 and 0.75 gives
    /// 0.875.
    /// </summary>
    static float Both(float t, int power) => t < 0.5f ? MathF.Pow(t * 2, power) / 2 : 1 - MathF.Pow(2 - t * 2, power) / 2;

    /// <summary>
    /// Below zero until t is about 0.63, at the lowest about -0.1, then up to 1.
    /// </summary>
    static float Back(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    static float Bounce(float t)
    {
        const float strength = 7.5625f, span = 2.75f;
        // Middle and lift place the lowest point of each arc so that neighbouring arcs meet at 1:
        // at t = 1 / span the second gives 0.25 + 0.75. Both must be chosen before t is shifted.
        float middle = t < 1 / span ? 0 : t < 2 / span ? 1.5f : t < 2.5f / span ? 2.25f : 2.625f;
        float lift = t < 1 / span ? 0 : t < 2 / span ? 0.75f : t < 2.5f / span ? 0.9375f : 0.984375f;
        t -= middle / span;
        return strength * t * t + lift;
    }
}
