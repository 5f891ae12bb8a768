using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A place in a layout that holds one element at most, and knows where to get it: from a pool of its own,
/// else from a shared pool, else from a template.
/// </summary>
public class UIAnchor : Component, IUnloadable
{
    public bool addOnEnable;

    /// <summary>Fires the trigger "AddChild" of an element that has it.</summary>
    public bool animateOnAddChild;
    public UIObjectPoolManager.ObjectType poolObjectType;
    public OrvAssetPrefab? prefab;
    public UIObjectPool? objectPool;

    /// <summary>Where the element hangs, if not on the anchor itself.</summary>
    public RectTransform? parentTransform;

    public Transform? child { get => field == null ? null : field; set; }

    public bool hasChild => child is not null;

    public bool isUseManagerPool => poolObjectType != UIObjectPoolManager.ObjectType.None;

    public RectTransform? parent => parentTransform == null ? Transform as RectTransform : parentTransform;

    protected virtual OrvAssetPrefab? m_prefab { get => prefab; set => prefab = value; }

    public static UIAnchor? GetAnchor(RectTransform element) => element.GetComponent<UIAnchorChild>()?.anchor;

    public RectTransform? GetContainer() => parent;

    public bool IsCanAutoAddChild() => isUseManagerPool || objectPool != null || m_prefab?.IsSet() == true;

    public void SetObjectPool(UIObjectPool? pool)
    {
        if (objectPool == pool)
            return;
        RemoveChild();
        objectPool = pool;
    }

    public void SetPrefab(OrvAssetPrefab? template)
    {
        if (m_prefab == template)
            return;
        RemoveChild();
        m_prefab = template;
    }

    public T? GetChild<T>() where T : class => child?.GetComponent<T>();

    public T? AddOrGetChild<T>() where T : class => AddChild()?.GetComponent<T>();

    /// <summary>The element that it has, or a new one.</summary>
    public UIAnchorChild? AddChild()
    {
        if (hasChild)
            return GetChild<UIAnchorChild>();
        if (objectPool != null)
            objectPool.Get(this);
        else if (isUseManagerPool)
            UIObjectPoolManager.instance.Get(poolObjectType, this);
        else if (!IsCanAutoAddChild())
            OrvDebug.LogWarning("[UIAnchor] Pool object type not set", this);
        else if (m_prefab!.Instantiate(parent) is { } made)
            AddChild(made.Transform);
        return GetChild<UIAnchorChild>();
    }

    /// <summary>Takes this element, also out of another anchor.</summary>
    public UIAnchorChild? AddChild(Transform? uiTransform)
    {
        if (ParentToAnchor(uiTransform) is not { } bond)
            return null;
        child = uiTransform;
        if (animateOnAddChild && bond.GetComponent<Animator>() is { } animator && animator.HasParameter("AddChild", AnimatorParameter.Trigger))
            animator.SetTrigger("AddChild");
        return bond;
    }

    /// <summary>Hangs an element here without making it the anchor's child.</summary>
    public UIAnchorChild? ParentToAnchor(Transform? uiTransform)
    {
        if (uiTransform == null)
        {
            OrvDebug.LogWarning("[UIAnchor] uiTransform is null", this);
            return null;
        }
        var bond = uiTransform.GameObject.GetOrAddComponent<UIAnchorChild>();
        if (bond.anchor is { } before && before.child == uiTransform)
            before.OnAboutToMoveChild();
        uiTransform.SetParent(parent);
        bond.SetAnchor(this, unload: false);
        return bond;
    }

    public void AddOrRemoveChild(bool isAdd) => _ = isAdd ? AddChild() : RemoveChild();

    public void RemoveChildNoReturn() => RemoveChild();

    public UIAnchorChild? RemoveChild() => RemoveChild(GetChild<UIAnchorChild>());

    /// <summary>Gives the element back to its pool, or destroys it when it came from the template.</summary>
    public UIAnchorChild? RemoveChild(UIAnchorChild? anchorChild)
    {
        if (anchorChild == null || !ReferenceEquals(anchorChild.anchor, this))
            return anchorChild;
        // Untied first, since unloading the element asks its anchor to remove it.
        anchorChild.anchor = null;
        if (child == anchorChild.Transform)
            child = null;
        var pool = anchorChild.GetComponent<GameObjectPoolChild>()?.pool;
        if (pool != null)
            pool.Release(anchorChild);
        anchorChild.SetAnchor(null, unload: pool == null);
        if (pool == null && (m_prefab?.IsSet() == true || pool is not null))
        {
            anchorChild.GameObject.SetActive(false);
            anchorChild.GameObject.Destroy();
        }
        return anchorChild;
    }

    public void MoveChild(UIAnchor moveTo)
    {
        if (!hasChild)
            return;
        if (moveTo.hasChild)
            OrvDebug.LogWarning("[UIAnchor].MoveChild(): Target already has child", moveTo);
        else
            moveTo.AddChild(child);
    }

    /// <summary>Forgets the element without giving it back.</summary>
    public void OnAboutToMoveChild() => child = null;

    public virtual void Unload()
    {
        try
        {
            RemoveChild();
        }
        catch (Exception error)
        {
            // Whoever unloads a whole screen must get to its other anchors.
            Log.Exception(error, this);
        }
    }

    protected override void OnEnabled()
    {
        if (addOnEnable && IsCanAutoAddChild())
            AddChild();
    }

    protected override void OnDestroyed() => Unload();
}

/// <summary>An anchor that also knows its template with a coloured border.</summary>
public sealed class UIAnchorByBorderStyle : UIAnchor
{
    public OrvAssetPrefab? coloredBorderPrefab;
}
