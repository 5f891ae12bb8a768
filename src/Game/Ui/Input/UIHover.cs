using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Tells a floating element that the player pressed somewhere outside it, so that it can put itself away.</summary>
public sealed class UIHover : Component
{
    /// <summary>Inside is then whatever lies in one of <see cref="windowRects"/>.</summary>
    public bool useMultipleWindows;

    public RectTransform? windowRect;
    public RectTransform[] windowRects = [];
    public readonly Signal onOutsidePressDown = new(), onOutsidePressUp = new();

    Func<bool>? m_isIgnoreDetection;
    Camera? m_camera;
    bool m_isDetecting, m_isDown;

    public void StartDetection() => StartDetectionWithCamera(null, null);

    /// <param name="isIgnoreDetectionFunc">A press that begins while it holds is never told of.</param>
    public void StartDetectionWithCamera(Camera? camera, Func<bool>? isIgnoreDetectionFunc) =>
        (m_camera, m_isIgnoreDetection, m_isDetecting) = (camera, isIgnoreDetectionFunc, true);

    public void StopDetection() => (m_isIgnoreDetection, m_isDetecting, m_isDown) = (null, false, false);

    internal static bool IsPointerIn(RectTransform? window, Camera? camera) =>
        window != null
            && window.WorldRect.Contains(camera != null ? camera.ScreenToWorld(RawInput.PrimaryPosition) : Stage.ScreenToWorld(RawInput.PrimaryPosition));

    protected override void OnDisabled() => StopDetection();

    protected override void OnUpdate()
    {
        if (!m_isDetecting)
            return;
        if (RawInput.PrimaryWentDown && m_isIgnoreDetection?.Invoke() != true && !IsPointerInside())
        {
            m_isDown = true;
            onOutsidePressDown.Raise();
        }
        // A short tap may go down and up within one frame.
        if (m_isDown && RawInput.PrimaryWentUp)
        {
            m_isDown = false;
            onOutsidePressUp.Raise();
        }
    }

    bool IsPointerInside() => useMultipleWindows ? Array.Exists(windowRects, window => IsPointerIn(window, m_camera)) : IsPointerIn(windowRect, m_camera);
}
