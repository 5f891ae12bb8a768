/*
 * Compares a clock, scaled or real, with the moment of enabling and raises the event in the first
 * update at or past the delay.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>Raises its event once, some time after each switching on.</summary>
public sealed class DelayedTrigger : Component
{
    public float delayTime;
    public bool useRealTime;

    bool m_isTriggered;
    double m_startTime;

    public Signal triggerEvent { get; } = new();

    double Now => useRealTime ? Time.Real : Time.Now;

    protected override void OnEnabled() => (m_isTriggered, m_startTime) = (false, Now);

    protected override void OnUpdate()
    {
        if (m_isTriggered || Now - m_startTime < delayTime)
            return;
        // Set before raising, so a handler that throws is not called again next frame.
        m_isTriggered = true;
        triggerEvent.Raise();
    }
}
