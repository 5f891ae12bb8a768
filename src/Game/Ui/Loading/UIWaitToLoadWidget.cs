using System.Collections;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Stands in for a large part of a screen. It makes the part only when asked and when the moment is right,
/// and can put off letting go of it until the player is idle, so that moving about never pays for either.
/// </summary>
public class UIWaitToLoadWidget : Component, IUnloadable, IIdleUnloadable
{
    public delegate void LoadDelegate(UIWaitToLoadWidget waitToLoadWidget, GameObject loadedWidget);

    public UIAnchor anchorWidget = null!;
    public bool unloadOnIdle;
    public GameObject? loadingPanel, errorPanel;

    /// <summary>Hidden during the wait, displayed when the widget is there.</summary>
    public UIWidget? parentWidget;

    /// <summary>Keeps the template's size free, so that a list does not jump.</summary>
    public LayoutElement? layoutElement;

    [NotCopied] protected Dictionary<string, object?>? m_args;

    [NotCopied] OrvAssetPrefab? m_widgetPrefab;
    [NotCopied] GameObject? m_widgetPrefabInstance, m_widget;
    [NotCopied] Func<bool>? m_isReadyToLoadFunc;
    [NotCopied] FrameTask? waiting;
    bool m_isDirty, m_isUnloading;

    /// <summary>After every load, also of a widget that was kept.</summary>
    public event LoadDelegate? onLoadDone;

    public bool IsLoaded() => m_widget != null && !m_isUnloading;

    public GameObject? GetLoadedWidget() => m_widget == null ? null : m_widget;

    public T? GetLoadedWidget<T>() where T : class => GetLoadedWidget()?.GetComponent<T>();

    public void Load(OrvAssetPrefab? widgetPrefab, Func<bool>? isReadyToLoadFunc, Dictionary<string, object?>? args)
    {
        if (widgetPrefab == null || isReadyToLoadFunc == null)
            return;
        if (m_widget != null && m_widgetPrefab != widgetPrefab)
            IdleUnload();
        (m_isReadyToLoadFunc, m_args) = (isReadyToLoadFunc, args);
        if (m_widget != null)
        {
            StopUnloading();
            m_widget.SetActive(true);
            OnWidgetLoaded();
            return;
        }
        var template = widgetPrefab.GetPrefab();
        DropTemplate();
        (m_widgetPrefab, m_widgetPrefabInstance) = (widgetPrefab, template);
        if (template?.GetComponent<ILoadable>() is { } loadable)
        {
            layoutElement?.MinWidth = loadable.GetMinWidth();
            layoutElement?.MinHeight = loadable.GetMinHeight();
        }
        else if (template != null)
        {
            OrvDebug.LogWarning("[UIWaitToLoadWidget] ILoadable not found on prefab", this);
            StopWaiting();
            return;
        }
        Reload();
    }

    /// <summary>Begins the wait anew; a host that is switched off does so when it is on again.</summary>
    public void Reload()
    {
        StopWaiting();
        m_isDirty = true;
        if (!IsActiveAndEnabled)
            return;
        if (m_isReadyToLoadFunc?.Invoke() == true)
        {
            LoadWidget();
            return;
        }
        ShowPanels(isLoading: m_isReadyToLoadFunc != null, isError: m_isReadyToLoadFunc == null);
        parentWidget?.HideInstant();
        if (m_isReadyToLoadFunc != null)
            waiting = StartTask(LoadWhen(m_isReadyToLoadFunc));
        else
            OrvDebug.LogWarning("[UIWaitToLoadWidget] No isReadyToLoadFunc given", this);
    }

    public virtual void Unload()
    {
        if (!unloadOnIdle)
            IdleUnload();
        else if (IsLoaded() && IdleUnloader.instance is { } unloader && !unloader.IsQueued(this))
        {
            m_isUnloading = true;
            unloader.Queue(this);
        }
    }

    public virtual void IdleUnload()
    {
        StopUnloading();
        StopWaiting();
        m_widget = null;
        anchorWidget.RemoveChild();
        DropTemplate();
        (m_isReadyToLoadFunc, m_args) = (null, null);
    }

    public void StopUnloading()
    {
        if (m_isUnloading)
            IdleUnloader.instance?.Remove(this);
        m_isUnloading = false;
    }

    protected virtual void OnWidgetLoaded()
    {
        var widget = m_widget!;
        widget.GetComponent<ILoadable>()?.Load(m_args);
        CommonUtil.SetSleepingOnChildObjects(widget, false);
        parentWidget?.Display();
        onLoadDone?.Invoke(this, widget);
    }

    protected override void OnEnabled()
    {
        if (m_isDirty)
            Reload();
        if (m_isUnloading)
            GetLoadedWidget()?.SetActive(false);
    }

    // The request stays open: otherwise the loading panel would be there for good when the host comes back.
    protected override void OnDisabled() => waiting?.Stop();

    protected override void OnDestroyed()
    {
        StopUnloading();
        DropTemplate();
    }

    IEnumerator LoadWhen(Func<bool> isReady)
    {
        yield return Wait.Until(isReady);
        LoadWidget();
    }

    void LoadWidget()
    {
        m_isDirty = false;
        anchorWidget.SetPrefab(m_widgetPrefab);
        m_widget = anchorWidget.AddChild()?.GameObject;
        bool isGood = GetLoadedWidget<ILoadable>() != null;
        ShowPanels(isLoading: false, isError: !isGood);
        if (isGood)
            OnWidgetLoaded();
        else
            OrvDebug.LogWarning("[UIWaitToLoadWidget] Error loading widget", this);
    }

    void StopWaiting()
    {
        waiting?.Stop();
        m_isDirty = false;
    }

    void DropTemplate()
    {
        if (m_widgetPrefabInstance is not null)
            m_widgetPrefab?.Unload(m_widgetPrefabInstance);
        (m_widgetPrefab, m_widgetPrefabInstance) = (null, null);
    }

    void ShowPanels(bool isLoading, bool isError)
    {
        loadingPanel?.SetActive(isLoading);
        errorPanel?.SetActive(isError);
    }
}
