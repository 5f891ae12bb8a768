using Orvane.Engine;
using Orvane.UI;

namespace Orvane;

/// <summary>
/// Particles laid over a stretch of a life bar. Segment 0 of the bar is life and segment 1 the shield;
/// its <see cref="ObjectData"/> names the markers that ride on their ends.
/// </summary>
public abstract class LifeBarEffect : Effect
{
    protected const int Life = 0, Shield = 1;
    protected const string LifeEnd = "FillLoc", ShieldEnd = "ShieldLoc";

    protected UIFillBarMulti? m_healthBar;

    protected Transform? Marker(string name) => m_healthBar == null ? null : ObjectData.GetObjectData(m_healthBar.GameObject, name)?.Transform;

    /// <summary>The particles are built one unit wide.</summary>
    protected static void Stretch(ParticleSystem? particles, float fromX, float toX, Transform marker)
    {
        if (particles?.Transform is not { } place)
            return;
        place.Position = marker.Position with { X = (fromX + toX) / 2 };
        place.LocalScale = place.LocalScale with { X = Math.Max(toX - fromX, 1) };
    }
}

/// <summary>Lights up the part of a life bar that a healing has filled.</summary>
public sealed class EffectHeal : LifeBarEffect
{
    public ParticleSystem? healParticle;

    float m_oldHealth, m_newHealth;

    public void SetData(float oldHealth, float newHealth, UIFillBarMulti healthBar) =>
        (m_oldHealth, m_newHealth, m_healthBar) = (oldHealth, newHealth, healthBar);

    // Only the bar knows where a value lies, so it is set there for a moment that nobody sees.
    protected override void OnStart()
    {
        if (m_healthBar is not { } bar || Marker(LifeEnd) is not { } marker)
            return;
        float shown = bar.GetValue(Life);
        bar.UpdateValue(Life, m_oldHealth, instant: true);
        float from = marker.Position.X;
        bar.UpdateValue(Life, m_newHealth, instant: true);
        Stretch(healParticle, from, marker.Position.X, marker);
        bar.UpdateValue(Life, shown, instant: true);
    }
}

/// <summary>Lights up the shield's part of a life bar.</summary>
public sealed class EffectShield : LifeBarEffect
{
    public ParticleSystem? shieldParticle;

    public void OnPreShield(float preShield, float preMaxShield, UIFillBarMulti healthBar) => m_healthBar = healthBar;

    public void OnShieldAdded(float newShield, float newMaxShield, UIFillBarMulti healthBar)
    {
        var bar = m_healthBar ??= healthBar;
        if (Marker(LifeEnd) is not { } lifeEnd || Marker(ShieldEnd) is not { } shieldEnd)
            return;
        var (shown, shownMax) = (bar.GetValue(Shield), bar.GetMaxValue(Shield));
        Set(bar, newShield, newMaxShield);
        Stretch(shieldParticle, lifeEnd.Position.X, shieldEnd.Position.X, shieldEnd);
        Set(bar, shown, shownMax);
    }

    static void Set(UIFillBarMulti bar, float shield, float maxShield)
    {
        bar.UpdateMaxValue(Shield, maxShield, instant: true);
        bar.UpdateValue(Shield, shield, instant: true);
    }
}
