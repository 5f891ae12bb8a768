using Orvane.Engine;
using Orvane.Util;

/// <summary>A control that can be held down.</summary>
public interface IHoldable
{
    float GetHoldTime();
    void SetHoldTime(float newHoldTime);
    bool IsClickOnHold();
    bool IsClickOnHoldRelease();
    bool IsHeld();
    bool WasHeld();
    Signal OnHoldEvent();
    Signal OnHoldReleaseEvent();
    void SetEnabled(bool isEnabled);
}

/// <summary>The one press-and-hold in progress. Buttons and toggles time it; lists do not scroll while it lasts.</summary>
public static class UIHoldable
{
    static UIHoldable()
    {
        RestartHelper.AtEveryRestart(static () => EndHold(null));
        // The held control may be gone before the finger is lifted, and then nobody else would end the hold.
        FrameLoop.AboutToDraw += static () =>
        {
            if (RawInput.PrimaryWentUp)
                EndHold(null);
        };
    }

    public static bool holdStarted { get; set; }

    /// <summary>The game time of the press.</summary>
    public static double holdStartTime { get; set; }

    public static IHoldable? held { get; set; }

    public static void StartPotentialHold(IHoldable? holdable)
    {
        if (!holdStarted)
            holdStartTime = Time.Now;
    }

    public static void StartHold(IHoldable? holdable) => (holdStarted, held) = (true, holdable);

    public static void EndHold(IHoldable? holdable) => (holdStarted, held) = (false, null);
}
