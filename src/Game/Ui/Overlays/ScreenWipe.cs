using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>Fades the whole picture to black or white and back. One without a camera of its own uses the shared one's.</summary>
public sealed class ScreenWipe : Component
{
    public Camera? wipeCamera;
    public bool disableCameraOnDone = true;
    public bool isBlack;
    public float easeInTime = 0.15f, easeOutTime = 0.15f;
    public Ease easeIn = Ease.InQuad, easeOut = Ease.InQuad;

    public readonly Signal onWipeInStart = new(), onWipeInDone = new(), onWipeOutStart = new(), onWipeOutDone = new();

    /// <summary>-1 is black, 1 white, 0 no wipe.</summary>
    public float intensity
    {
        get;
        private set
        {
            field = value;
            wipeCamera?.Overlay = (value < 0 ? Color.Black : Color.White).WithAlpha(Math.Abs(value));
        }
    }

    static ScreenWipe? Shared => MetaUIManager.instance?.screenWipe;

    ScreenWipe? Able => wipeCamera != null ? this : Shared;

    public static void WipeIn(bool isBlack, float duration, Ease ease, Action? onDoneCallback = null) =>
        Shared?.DoWipeIn(isBlack, duration, ease, onDoneCallback);

    public static void WipeOut(bool isBlack, float duration, Ease ease, Action? onDoneCallback = null) =>
        Shared?.DoWipeOut(isBlack, duration, ease, onDoneCallback);

    public static void WipeInWithSettings(ScreenWipe settings) => WipeIn(settings.isBlack, settings.easeInTime, settings.easeIn);

    public static void WipeOutWithSettings(ScreenWipe settings, Action? onDoneCallback = null) =>
        WipeOut(settings.isBlack, settings.easeOutTime, settings.easeOut, onDoneCallback);

    public void DoWipeInPreset() => Able?.DoWipeIn(isBlack, easeInTime, easeIn);

    public void DoWipeOutPreset() => Able?.DoWipeOut(isBlack, easeOutTime, easeOut);

    /// <summary>The screen stays covered until it is wiped out.</summary>
    public void DoWipeIn(bool isBlack, float duration, Ease ease, Action? onDoneCallback = null)
    {
        onWipeInStart.Raise();
        StartTask(Animate(intensity, isBlack ? -1 : 1, duration, ease, onDoneCallback + onWipeInDone.Raise));
    }

    /// <summary>Always from the full colour, whatever shows now.</summary>
    public void DoWipeOut(bool isBlack, float duration, Ease ease, Action? onDoneCallback = null)
    {
        onWipeOutStart.Raise();
        StartTask(Animate(isBlack ? -1 : 1, 0, duration, ease, onDoneCallback + TurnOffCamera + onWipeOutDone.Raise));
    }

    public void TurnOffCamera()
    {
        wipeCamera?.Overlay = Color.Clear;
        if (disableCameraOnDone)
            wipeCamera?.Enabled = false;
    }

    protected override void OnEnabled()
    {
        if (wipeCamera == null)
            wipeCamera = Shared?.wipeCamera;
    }

    IEnumerator Animate(float from, float to, float duration, Ease ease, Action done)
    {
        for (float elapsed = 0; duration > 0 && elapsed <= duration; elapsed += Time.SmoothDelta)
        {
            Show(Easing.Between(from, to, elapsed / duration, ease));
            yield return null;
        }
        Show(to);
        done();
    }

    // In every frame, since a wipe that ran beside this one may have switched the camera off.
    void Show(float value)
    {
        wipeCamera?.Enabled = true;
        intensity = value;
    }
}
