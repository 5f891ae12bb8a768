/*
 * Drives the pager on the same object through a small state machine that turns to the next page
 * once the current one has stayed for stayTime. OnUpdate changes state by the time since the last
 * Enter or by whether the pager still scrolls, while the pager's drag signals cut in from outside.
 * Enter restarts that clock and empties the bar.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Turns the pager on its object on every few seconds, round and round, and waits while the player has a hand on it.</summary>
public sealed class UIScrollPageAuto : Component
{
    public enum ScrollState { ScrollingAfterDrag = 0, WaitingAfterDrag = 1, Dragging = 2, Scrolling = 3, Staying = 4 }

    public float stayTime = 8, scrollTime = 0.25f, waitTimeAfterDrag = 3;

    /// <summary>Fills while a page stays.</summary>
    public UIFillBarMulti? progressBar;

    ScrollState m_state = ScrollState.Staying;
    bool m_isPlaying = true;
    double m_startTime;

    public UIScrollPage scrollPage => field ??= GetComponent<UIScrollPage>()!;

    /// <summary>
    /// A pause does not stop the clock, so time spent in it counts towards the current wait.
    /// </summary>
    public void SetPlaying(bool isPlaying) => m_isPlaying = isPlaying;

    public void ResetUI()
    {
        if (scrollPage.pageCount < 2)
            return;
        scrollPage.SetPage(0);
        Enter(ScrollState.Staying);
    }

    public void OnDragStart() => Enter(ScrollState.Dragging);

    public void OnDragEnd() => Enter(ScrollState.ScrollingAfterDrag);

    protected override void OnCreated() => progressBar?.UpdateMaxValue(0, 1, instant: true);

    protected override void OnStart() => m_startTime = Time.Now;

    protected override void OnEnabled()
    {
        scrollPage.onDragStart.Add(OnDragStart);
        scrollPage.onDragEnd.Add(OnDragEnd);
    }

    protected override void OnDisabled()
    {
        scrollPage.onDragStart.Remove(OnDragStart);
        scrollPage.onDragEnd.Remove(OnDragEnd);
    }

    protected override void OnUpdate()
    {
        if (!m_isPlaying || scrollPage.pageCount < 2)
            return;
        float passed = (float)(Time.Now - m_startTime);
        switch (m_state)
        {
            case ScrollState.ScrollingAfterDrag when !scrollPage.IsScrolling:
                Enter(ScrollState.WaitingAfterDrag);
                break;
            // Both cases grant a whole stayTime again: with the defaults the next turn comes a
            // little over 3 + 8 = 11 seconds after a drag's snap has ended.
            case ScrollState.WaitingAfterDrag when passed > waitTimeAfterDrag:
            case ScrollState.Scrolling when !scrollPage.IsScrolling:
                Enter(ScrollState.Staying);
                break;
            case ScrollState.Staying when passed > stayTime:
                // The remainder leads from the last page back to the first: with three pages,
                // index 2 gives (2 + 1) % 3 = 0.
                scrollPage.ScrollTo((scrollPage.PageIndex + 1) % scrollPage.pageCount, scrollTime);
                Enter(ScrollState.Scrolling);
                break;
            case ScrollState.Staying:
                ShowProgress(passed / stayTime);
                break;
        }
    }

    void Enter(ScrollState state)
    {
        (m_state, m_startTime) = (state, Time.Now);
        ShowProgress(0);
    }

    void ShowProgress(float share) => progressBar?.UpdateValue(0, share, instant: true);
}
