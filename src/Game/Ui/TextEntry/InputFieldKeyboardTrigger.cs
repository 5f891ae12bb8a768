using System.Collections;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>The keyboard that a touch device slides over the screen. No machine that the game runs on has one, so no field opens it.</summary>
public sealed class ScreenKeyboard
{
    public enum Layout { Default, Ascii, NumbersAndPunctuation, NumberPad, EmailAddress }

    public enum Status { Visible, Done, Canceled, LostFocus }

    public bool active;
    public Status status;

    public static bool isSupported => false;

    /// <summary>What it covers of the screen.</summary>
    public static Rect area => default;
}

public enum KeyboardCloseAction { Done = 0, Canceled = 1, Deselected = 2 }

/// <summary>Tells when a field's on-screen keyboard comes and goes, so that a screen can make room. Without one it switches itself off.</summary>
public sealed class InputFieldKeyboardTrigger : Component
{
    public UIInputField? uiInputField;

    public readonly Signal onKeyboardOpen = new();
    public readonly Signal<KeyboardCloseAction> onKeyboardClosed = new();
    public readonly Signal<bool> onKeyboardVisibilityChanged = new();

    bool m_isKeyboardOpen, m_isKeyboardVisible;
    [NotCopied] FrameTask? m_trackTask;

    public ScreenKeyboard? keyboard => uiInputField?.keyboard;

    public bool IsKeyboardVisible() => uiInputField is { isFocused: true } && ScreenKeyboard.area.Height > 0;

    /// <summary>With y from the top down.</summary>
    public Rect GetKeyboardUIArea() => UIExtensions.ReverseScreenYDir(ScreenKeyboard.area);

    public IEnumerator TrackKeyboardState(ScreenKeyboard? tracked)
    {
        while (tracked != null)
        {
            if (tracked.active && !m_isKeyboardOpen)
            {
                m_isKeyboardOpen = true;
                onKeyboardOpen.Raise();
            }
            if (m_isKeyboardVisible != (tracked.active && IsKeyboardVisible()))
                onKeyboardVisibilityChanged.Raise(m_isKeyboardVisible = !m_isKeyboardVisible);
            if (!tracked.active && m_isKeyboardOpen)
            {
                m_isKeyboardOpen = false;
                onKeyboardClosed.Raise(tracked.status switch
                {
                    ScreenKeyboard.Status.Done => KeyboardCloseAction.Done,
                    ScreenKeyboard.Status.Canceled => KeyboardCloseAction.Canceled,
                    _ => KeyboardCloseAction.Deselected,
                });
            }
            yield return null;
        }
    }

    protected override void OnStart() => Enabled = ScreenKeyboard.isSupported;

    protected override void OnLateUpdate()
    {
        if (keyboard != null)
            m_trackTask ??= StartTask(TrackKeyboardState(keyboard));
    }

    protected override void OnDisabled()
    {
        m_trackTask?.Stop();
        m_trackTask = null;
    }
}
