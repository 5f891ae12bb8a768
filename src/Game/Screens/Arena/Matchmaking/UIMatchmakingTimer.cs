/*
 * Shows the time left until a given moment of the server, as a clock that stands alone in a line
 * or, as a prefab, beside a caption. Initialize sets the moment and draws at once, and OnUpdate
 * then redraws until nothing is left. It tells nobody that the time is up: UIMatchmakingView
 * compares its own copy of the moment and enters the battle itself.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Counts down to a moment of the server's time. The last seconds are red and beat.</summary>
public sealed class UIMatchmakingTimer : Component, IUnloadable
{
    const string Asset = "MatchmakingTimer", Tick = "Tick", IsTimingOut = "IsTimingOut";

    public UITimer timer = null!;
    public Animator? anim;

    /// <summary>Below so many seconds it is timing out.</summary>
    public float colorChangeTime = 10;

    DateTimeOffset timeoutTime_;
    int lastTimerTick_;

    /// <summary>The countdown with its caption, for a dialog.</summary>
    public static OrvAssetPrefab Prefab => new(UIMatchmakingView.Bundle, Asset);

    public bool active { get; set; }

    /// <summary>
    /// A moment already past gives zero, so the clock stops at 0 and does not count below it.
    /// </summary>
    TimeSpan Left => timeoutTime_ - ServerTime.Now is { Ticks: > 0 } left ? left : TimeSpan.Zero;

    public void Initialize(DateTimeOffset timeoutTime)
    {
        (timeoutTime_, active) = (timeoutTime, true);
        // Set before the first update, so that opening the clock is not itself taken for a second
        // gone by.
        lastTimerTick_ = (int)Left.TotalSeconds;
        OnUpdate();
    }

    public void Unload()
    {
        timer.Unload();
        active = false;
    }

    /// <summary>Adds the clock to the end of a line.</summary>
    public static UIMatchmakingTimer Make(Component line, Component? holder = null)
    {
        var clock = Build.Clock(line, Letters.Heading);
        var beating = new AnimatorController().Trigger(Tick).Bool(IsTimingOut);
        var calm = beating.Base.State("Calm");
        var beat = beating.Base.State("Beat", new Clip(0.3f).Scale("", Motions.Pop(0.3f, from: 1, over: 1.16f)));
        calm.To(beat, 0).When(IsTimingOut).When(Tick);
        beat.To(calm, 0);
        var animator = clock.GameObject.AddComponent<Animator>(made => made.Controller = beating);
        // Without a holder the component sits on the clock, and hiding its object hides just the
        // clock. With one it sits on the whole line, caption included.
        return (holder ?? clock).GameObject.AddComponent<UIMatchmakingTimer>(made => (made.timer, made.anim) = (clock, animator));
    }

    protected override void OnUpdate()
    {
        if (!active)
            return;
        var left = Left;
        int seconds = (int)left.TotalSeconds;
        // Whole seconds are compared: with a limit of 10, 10.4 s left counts as 10 and stays
        // white, while 9.9 s counts as 9 and turns red.
        bool isTimingOut = seconds < colorChangeTime;
        // Cleared in a pass that still draws, so the clock shows 0 before the updates stop.
        active = left > TimeSpan.Zero;
        anim?.SetBool(IsTimingOut, isTimingOut);
        if (seconds < lastTimerTick_)
            anim?.SetTrigger(Tick);
        lastTimerTick_ = seconds;
        timer.timerText?.Color = isTimingOut ? Look.Short : Color.White;
        timer.SetTimeSpan(TimeSpan.FromSeconds(seconds));
    }

    [Template(UIMatchmakingView.Bundle, Asset)]
    static GameObject MakeWithCaption()
    {
        var line = GameObject.WithRect(Asset).Rect.SetSize(Sizes.DialogRoom, Sizes.HeaderHeight).Abreast(Sizes.Gap);
        Build.Note(line, "MainView/Matchmaking/StartingIn", Letters.Body, Look.SoftInk, Sizes.Half);
        return Make(line, holder: line).GameObject;
    }
}
