using Orvane.Engine;

namespace Orvane;

/// <summary>Hides an object whenever this is switched on, and keeps it shown from some seconds later.</summary>
public sealed class DelayedActivate : Component
{
    public GameObject toTurnOn = null!;
    public float delayAmt;

    double turnOnTime;

    protected override void OnEnabled()
    {
        toTurnOn.SetActive(false);
        turnOnTime = Time.Now + delayAmt;
    }

    protected override void OnUpdate()
    {
        if (Time.Now > turnOnTime)
            toTurnOn.SetActive(true);
    }
}
