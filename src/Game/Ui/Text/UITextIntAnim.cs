using System.Collections;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>Beside a <see cref="UITextInt"/>: counts from each old value to the new one. A press anywhere shows the end at once.</summary>
public sealed class UITextIntAnim : Component
{
    public UITextInt uiTextInt = null!;
    public Ease easeType = Ease.Linear;
    public float maxAnimTime = 1.5f;

    /// <summary>Once it has moved, a short count waits no longer than this for its next step.</summary>
    public float minStepTime = 0.25f;

    public bool skipOnPress = true;

    public readonly Signal onValueChangeStart = new(), onValueChange = new(), onValueChangeEnd = new();

    int m_newValue;
    [NotCopied] FrameTask? m_curCoroutine;

    bool IsCounting => m_curCoroutine is { IsDone: false };

    /// <summary>A change in the middle of a count lands at once.</summary>
    public void OnValueChanged(int oldValue, int newValue)
    {
        m_newValue = newValue;
        if (IsCounting)
        {
            m_curCoroutine!.Stop();
            onValueChangeEnd.Raise();
            oldValue = uiTextInt.value;
        }
        m_curCoroutine = StartTask(Count(oldValue, newValue));
    }

    public void ForceFinish()
    {
        if (m_curCoroutine == null)
            return;
        m_curCoroutine.Stop();
        m_curCoroutine = null;
        if (IsShortOf(m_newValue))
            Show(m_newValue);
        onValueChangeEnd.Raise();
    }

    public IEnumerator WaitForValueChangeEnd()
    {
        while (IsCounting)
            yield return null;
    }

    protected override void OnEnabled()
    {
        uiTextInt ??= GetComponent<UITextInt>()!;
        uiTextInt.onValueChanged.Add(OnValueChanged);
        m_newValue = uiTextInt.value;
    }

    protected override void OnDisabled()
    {
        uiTextInt.onValueChanged.Remove(OnValueChanged);
        ForceFinish();
    }

    IEnumerator Count(int from, int to)
    {
        double start = Time.Now, steppedAt = start;
        int way = to.CompareTo(from);
        bool isSkipped = false;
        Pass(from);
        onValueChangeStart.Raise();
        // Even a count of nothing takes a frame, and the press that began a count does not end it.
        yield return null;
        while (Time.Now - start < maxAnimTime && IsShortOf(to))
        {
            if (isSkipped = skipOnPress && CommonUtil.IsSkipOnButtonDown())
                break;
            int shown = uiTextInt.value;
            double share = Easing.At(easeType, (float)(Time.Now - start) / maxAnimTime);
            int eased = MathUtil.LongToInt(MathUtil.RoundToLong(from + ((double)to - from) * share));
            bool isPassed = eased.CompareTo(shown) == way;
            if (isPassed || shown == from || Time.Now - steppedAt >= minStepTime)
            {
                Show(isPassed ? eased : shown == from ? shown : shown + way);
                steppedAt = Time.Now;
            }
            yield return null;
        }
        if (IsShortOf(to))
        {
            Show(to);
            if (!isSkipped)
                yield return null;
        }
        m_curCoroutine = null;
        onValueChangeEnd.Raise();
    }

    // A value that is set without an event, or that happens to be the step on show, is newer than the count's target.
    bool IsShortOf(int target) => uiTextInt.isPassing && uiTextInt.value != target;

    void Pass(int value)
    {
        uiTextInt.SetValue(value, false);
        uiTextInt.isPassing = true;
    }

    void Show(int value)
    {
        Pass(value);
        onValueChange.Raise();
    }
}
