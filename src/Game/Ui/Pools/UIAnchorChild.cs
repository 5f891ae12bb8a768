using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>Ties an element to its anchor and gives it the rectangle it was built with at every change, so that it fits any anchor.</summary>
public sealed class UIAnchorChild : Component, IUnloadable
{
    public bool destroyOnRemove;
    public UIAnchor? anchor;

    RectTransformProperties? m_cachedRectTransform;

    public void SetAnchor(UIAnchor? anchor, bool unload)
    {
        this.anchor = anchor;
        EnsureCachedRectTransform();
        if (anchor is null && unload)
            GameObject.UnloadComponents();
        if (anchor is null && destroyOnRemove)
            GameObject.Destroy();
        else
            m_cachedRectTransform?.CopyTo(GameObject.Rect);
    }

    public void EnsureCachedRectTransform()
    {
        if (Transform is RectTransform rect)
            m_cachedRectTransform ??= new(rect);
    }

    public void Unparent() => anchor?.RemoveChild(this);

    public void Unload() => Unparent();

    protected override void OnCreated()
    {
        EnsureCachedRectTransform();
        if (anchor != null && !anchor.hasChild)
            anchor.AddChild(Transform);
    }
}
