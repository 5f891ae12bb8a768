using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A part of a lobby page that builds and refreshes itself only while its page has the focus. However much changes
/// while the player looks elsewhere, it costs one rebuild when they come back.
/// </summary>
public abstract class UIMainPageSubPanel : Component
{
    public enum InitState { None = 0, ReadyToInit = 1, Initialized = 2 }

    protected InitState m_initState;
    protected UIMainPageBase? m_parentPage;

    // Not the same as being dirty: nobody has to wait for a rebuild.
    bool isAwaited;

    public bool IsInFocus => m_parentPage != null && m_parentPage.IsInFocus;

    string WaitId => GetType().Name;

    /// <summary>May be called any number of times. The player is asked to wait while the panel is in focus and not built.</summary>
    public void Initialize(UIMainPageBase parentPage)
    {
        Unhook();
        (m_initState, m_parentPage, isAwaited) = (InitState.ReadyToInit, parentPage, true);
        Hook();
        TryToBuild();
    }

    /// <summary>Asks for a rebuild at the next update in focus.</summary>
    public void SetDirty()
    {
        if (m_initState != InitState.None)
            m_initState = InitState.ReadyToInit;
    }

    /// <summary>Builds the panel. One whose service is not ready yet returns without calling this base, and is asked again.</summary>
    protected virtual void OnInitialize()
    {
        (m_initState, isAwaited) = (InitState.Initialized, false);
        MetaManager.HidePleaseWaitCanvas(WaitId);
    }

    protected virtual void OnOpen() { }
    protected virtual void OnFocus() => OnUpdate();
    protected virtual void OnUnfocus() { }
    protected virtual void OnClose() { }

    /// <summary>Each frame of a built panel in focus.</summary>
    protected virtual void OnPanelUpdate() { }

    protected sealed override void OnUpdate()
    {
        if (!IsInFocus)
            return;
        if (m_initState == InitState.ReadyToInit)
            TryToBuild();
        else if (m_initState == InitState.Initialized)
            OnPanelUpdate();
    }

    protected override void OnEnabled() => Hook();

    protected override void OnDisabled()
    {
        UnhookFocus();
        StopWaiting();
    }

    protected override void OnDestroyed() => Unhook();

    void TryToBuild()
    {
        OnInitialize();
        if (isAwaited && IsInFocus && IsActiveAndEnabled)
            MetaManager.ShowPleaseWaitCanvas(WaitId);
    }

    void OnPageUnfocus()
    {
        StopWaiting();
        OnUnfocus();
    }

    /// <summary>Switched off or behind a dialog it is not built, and the player would wait for ever.</summary>
    void StopWaiting()
    {
        if (isAwaited)
            MetaManager.HidePleaseWaitCanvas(WaitId);
    }

    void Hook()
    {
        Unhook();
        m_parentPage?.onFocusAction += OnFocus;
        m_parentPage?.onUnfocusAction += OnPageUnfocus;
        m_parentPage?.onOpenAction += OnOpen;
        m_parentPage?.onCloseAction += OnClose;
    }

    void Unhook()
    {
        UnhookFocus();
        m_parentPage?.onOpenAction -= OnOpen;
        m_parentPage?.onCloseAction -= OnClose;
    }

    void UnhookFocus()
    {
        m_parentPage?.onFocusAction -= OnFocus;
        m_parentPage?.onUnfocusAction -= OnPageUnfocus;
    }
}
