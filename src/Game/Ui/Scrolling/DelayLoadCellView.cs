using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>A cell whose content is made only after it has been in sight for a moment, so that a fling makes none.</summary>
public class DelayLoadCellView : ScrollerCellView
{
    public UIWidgetLoadDelay cellViewLoadWidget = null!;

    [NotCopied] Action<ILoadable?>? m_onLoadDoneCallback;

    public void Load(Action<ILoadable?>? onLoadDoneCallback, float delayTime, Dictionary<string, object?>? args = null)
    {
        m_onLoadDoneCallback = onLoadDoneCallback;
        cellViewLoadWidget.LoadWithDelayTime(delayTime, OnLoadDone, args);
    }

    public override void Unload()
    {
        base.Unload();
        cellViewLoadWidget.Unload();
        m_onLoadDoneCallback = null;
    }

    // The host has handed the content its arguments already.
    void OnLoadDone(UIWaitToLoadWidget loadWidget, GameObject loadedWidget, Dictionary<string, object?>? args)
    {
        var callback = m_onLoadDoneCallback;
        m_onLoadDoneCallback = null;
        callback?.Invoke(loadedWidget.GetComponent<ILoadable>());
    }
}
