/*
 * Controls when a quest panel loads. Initialize listens to the service and calls OnInitialized,
 * which either starts DelayLoad or, out of focus or switched off, only marks the panel dirty;
 * OnFocus makes up for that later. DelayLoad waits for the service and then runs the subclass's
 * Load. A load cut short by switching off counts as dirty again.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>A part of the quests' screen that loads itself anew when its service has news: at once in focus, else with the next focus.</summary>
public abstract class QuestPanel : Component, IUnloadable
{
    public float minLoadDelay;
    public GameObject? loadingPanel, inputBlocker;

    /// <summary>
    /// A load is owed; the next OnFocus starts it.
    /// </summary>
    protected bool isDirty_;
    bool isLoading_, isInFocus_;

    protected abstract MetaSubManager? Service { get; }

    public virtual void Initialize()
    {
        Service?.onInitialized -= OnServiceInitialized;
        Service?.onInitialized += OnServiceInitialized;
        OnInitialized(true);
    }

    public void OnInitialized(bool isFirstTime)
    {
        isDirty_ = !isInFocus_ || !IsActiveAndEnabled;
        if (isDirty_)
            return;
        // Ends a load still running, so two of them never fill the same panel at once.
        StopTasks();
        StartTask(DelayLoad(isFirstTime ? minLoadDelay : 0));
    }

    public virtual void OnFocus()
    {
        isInFocus_ = true;
        if (isDirty_)
            OnInitialized(false);
    }

    public void OnUnfocus() => isInFocus_ = false;

    public void SetDirty() => isDirty_ = true;

    public bool IsLoading() => isLoading_;

    public void SetIsLoading(bool isLoading)
    {
        isLoading_ = isLoading;
        inputBlocker?.SetActive(isLoading);
    }

    public virtual void Unload()
    {
        StopTasks();
        // The inner assignment clears the dirty mark and hands the same false to the loading
        // state, which also lifts the input blocker.
        SetIsLoading(isDirty_ = false);
        Service?.onInitialized -= OnServiceInitialized;
    }

    protected abstract IEnumerator Load();

    // A screen in front switches it off, and that ends its tasks.
    protected override void OnDisabled() => isDirty_ |= isLoading_;

    protected override void OnDestroyed() => Service?.onInitialized -= OnServiceInitialized;

    protected void OnServiceInitialized() => OnInitialized(false);

    IEnumerator DelayLoad(float delay)
    {
        loadingPanel?.SetActive(true);
        // Both must hold: the delay has passed and the service is ready. A missing service keeps
        // it waiting.
        for (double end = Time.Real + delay; Time.Real < end || Service?.IsInit() != true;)
            yield return null;
        SetIsLoading(true);
        loadingPanel?.SetActive(false);
        // Stepped through inside this task, so StopTasks ends Load along with it and the loading
        // state spans exactly its steps.
        for (var steps = Load(); steps.MoveNext();)
            yield return steps.Current;
        SetIsLoading(false);
    }
}
