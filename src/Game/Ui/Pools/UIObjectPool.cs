using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// A pool of elements on a canvas. What it hands out has the template's whole rectangle again;
/// what comes back can stay where it is, unseen and outside the layout.
/// </summary>
public class UIObjectPool : GameObjectPool
{
    public bool useCanvasGroup = true;

    /// <summary>For copies that stay active when they come back.</summary>
    public bool ignoreLayoutOnDeactivate;

    /// <summary>Where copies hang while they are in use, and while they are not.</summary>
    public Transform? activeTransform, inactiveTransform;

    bool beingDestroyed_;

    /// <summary>A copy that hangs in the anchor. One of this pool that is there already stays; anything else goes.</summary>
    public GameObject? Get(UIAnchor? anchor)
    {
        if (anchor == null)
            return Get();
        if (anchor.GetChild<GameObjectPoolChild>() is { } held && held.pool == this)
            return held.GameObject;
        anchor.RemoveChild();
        var copy = Get();
        if (copy != null)
            anchor.AddChild(copy.Transform);
        return copy;
    }

    public T? Get<T>(UIAnchor? anchor) where T : class => Get(anchor)?.GetComponent<T>();

    protected override GameObject? CreateObject()
    {
        if (prefabInstance is { } template)
            return UIUtil.CreateUI(template, Transform);
        Log.Error($"[{Time.Frame}] {CommonUtil.GetHierarchyString(GameObject)}: prefabInstance is null", this);
        return null;
    }

    protected override void ResetObjectTransform(GameObject copy)
    {
        if (prefabInstance?.Transform is RectTransform template && copy.Transform is RectTransform rect)
            new RectTransformProperties(template).CopyTo(rect);
    }

    protected override void ActivateObject(GameObject copy)
    {
        base.ActivateObject(copy);
        SetAlpha(copy, 1);
        if (ignoreLayoutOnDeactivate)
            copy.GetOrAddComponent<LayoutElement>().IgnoreLayout = false;
        if (activeTransform == null)
            return;
        copy.Transform.SetParent(activeTransform);
        copy.Transform.SetAsLastSibling();
    }

    protected override void DeactivateObject(GameObject copy)
    {
        if (inactiveTransform != null && !beingDestroyed_)
            copy.Transform.SetParent(inactiveTransform);
        if (deactivateOnRelease)
            copy.SetActive(false);
        else if (ignoreLayoutOnDeactivate)
            copy.GetOrAddComponent<LayoutElement>().IgnoreLayout = true;
        if (sleepOnRelease)
            CommonUtil.SetSleepingOnChildObjects(copy, true);
        SetAlpha(copy, 0);
    }

    protected override void OnDestroyed()
    {
        beingDestroyed_ = true;
        base.OnDestroyed();
    }

    void SetAlpha(GameObject copy, float alpha)
    {
        if (useCanvasGroup || !resetParentOnRelease)
            copy.GetOrAddComponent<CanvasGroup>().Alpha = alpha;
    }
}

/// <summary>A pool of framed elements, which also knows their template with a coloured border.</summary>
public sealed class UIObjectPoolByBorderStyle : UIObjectPool
{
    public OrvAssetPrefab? coloredBorderPrefab;
}
