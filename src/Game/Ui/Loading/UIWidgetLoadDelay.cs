using Orvane.Engine;
using LoadDone = System.Action<Orvane.UI.MetaUI.UIWaitToLoadWidget, Orvane.Engine.GameObject, System.Collections.Generic.Dictionary<string, object?>?>;

namespace Orvane.UI.MetaUI;

/// <summary>A host that knows its template and loads it after some seconds or frames, or when its caller says so. Each request is answered once.</summary>
public class UIWidgetLoadDelay : UIWaitToLoadWidget
{
    public enum DelayMode
    {
        Time = 0,
        Frames = 1,
        Function = 2,
    }

    public DelayMode delayMode;
    public float loadDelay;
    public OrvAssetPrefab? widgetPrefab;

    [NotCopied] LoadDone? m_onLoadDone;

    public void SetWidgetPrefab(OrvAssetPrefab? widgetPrefab)
    {
        if (this.widgetPrefab == widgetPrefab)
            return;
        IdleUnload();
        this.widgetPrefab = widgetPrefab;
    }

    public void Load(LoadDone? onLoadDoneCallback = null, Dictionary<string, object?>? args = null)
    {
        if (delayMode == DelayMode.Frames)
            LoadWithDelayFrames((int)MathF.Ceiling(loadDelay), onLoadDoneCallback, args);
        else
            LoadWithDelayTime(delayMode == DelayMode.Time ? loadDelay : 0, onLoadDoneCallback, args);
    }

    /// <param name="delayTime">Seconds of real time.</param>
    public void LoadWithDelayTime(float delayTime, LoadDone? onLoadDoneCallback = null, Dictionary<string, object?>? args = null)
    {
        double due = Time.Real + delayTime;
        LoadWithFunc(() => Time.Real >= due, onLoadDoneCallback, args);
    }

    public void LoadWithDelayFrames(int delayFrames, LoadDone? onLoadDoneCallback = null, Dictionary<string, object?>? args = null)
    {
        long due = Time.Frame + delayFrames;
        LoadWithFunc(() => Time.Frame >= due, onLoadDoneCallback, args);
    }

    /// <summary>A widget that is still there answers at once, within this call.</summary>
    public void LoadWithFunc(Func<bool> isReadyToLoadFunc, LoadDone? onLoadDoneCallback = null, Dictionary<string, object?>? args = null)
    {
        m_onLoadDone = onLoadDoneCallback;
        Load(widgetPrefab, isReadyToLoadFunc, args);
    }

    protected override void OnWidgetLoaded()
    {
        // Taken first: whoever hears of it may ask again.
        var (callback, widget, args) = (m_onLoadDone, GetLoadedWidget()!, m_args);
        m_onLoadDone = null;
        base.OnWidgetLoaded();
        callback?.Invoke(this, widget, args);
    }
}
