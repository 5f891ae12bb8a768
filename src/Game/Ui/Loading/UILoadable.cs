using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>What the top of a template needs for a <see cref="UIWaitToLoadWidget"/> to load it.</summary>
public interface ILoadable
{
    /// <summary>Called at every request, also for a widget that is kept from the last.</summary>
    void Load(Dictionary<string, object?>? args);

    float GetMinWidth();

    float GetMinHeight();
}

/// <summary>A page or a row that is made when it is wanted; its size is kept free for it before.</summary>
public class UILoadable : Component, ILoadable
{
    public float minWidth, minHeight;

    public virtual float GetMinWidth() => minWidth;

    public virtual float GetMinHeight() => minHeight;

    public virtual void Load(Dictionary<string, object?>? args) { }
}
