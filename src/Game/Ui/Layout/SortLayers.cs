using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>Offers named places in the order of drawing, to which elements from elsewhere on the same canvas can be moved.</summary>
public sealed class UISortLayerGroup : Component
{
    public sealed record SortLayer(string name, RectTransform transform);

    static readonly Dictionary<string, UISortLayerGroup> groups = [];

    public string id = "";
    public List<SortLayer> sortLayers = [];

    bool isRegistered;

    /// <summary>It takes the place of an earlier one with the same id.</summary>
    public static void RegisterGroup(UISortLayerGroup group) => (groups[group.id], group.isRegistered) = (group, true);

    public static void UnregisterGroup(UISortLayerGroup group)
    {
        if (!group.isRegistered)
            Log.Error("This group has not been registered: " + group.id, group);
        else if (ReferenceEquals(GetGroupById(group.id), group))
            groups.Remove(group.id);
        group.isRegistered = false;
    }

    public static UISortLayerGroup? GetGroupById(string id) => groups.GetValueOrDefault(id);

    /// <summary>None when the layer lies on another canvas than who asks.</summary>
    public static RectTransform? GetTransform(RectTransform? requester, string groupId, string layerName) =>
        requester != null && GetGroupById(groupId)?.GetLayerTransform(layerName) is { } layer
        && layer.GameObject.GetComponentInParent<Canvas>() == requester.GameObject.GetComponentInParent<Canvas>() ? layer : null;

    public RectTransform? GetLayerTransform(string layerName) => sortLayers.Find(layer => layer.name == layerName)?.transform;

    protected override void OnCreated() => RegisterGroup(this);

    protected override void OnDestroyed() => UnregisterGroup(this);
}

/// <summary>Moves elements into the layers of a group. Each leaves a placeholder behind, follows that, and goes with its old parent.</summary>
public sealed class UISortLayerAssign : Component
{
    /// <param name="isParentDirectly">It leaves no placeholder, and follows the layer itself.</param>
    public sealed record AssignData(string targetLayerName, RectTransform? sourceTransform, bool isParentDirectly = false, bool isStaticSize = true);

    public string targetGroupId = "";
    public List<AssignData> dataList = [];

    public void AssignTransforms()
    {
        if (string.IsNullOrEmpty(targetGroupId))
        {
            Log.Error("Missing target group id", this);
            return;
        }
        foreach (var data in dataList)
            AssignTransform(data, UISortLayerGroup.GetTransform(data.sourceTransform, targetGroupId, data.targetLayerName));
    }

    public void AssignTransform(AssignData data, RectTransform? parent)
    {
        if (parent == null || data.sourceTransform is not { IsDestroyed: false } source)
            return;
        var leader = parent;
        if (!data.isParentDirectly)
        {
            leader = GameObject.WithRect($"SortLayer_{targetGroupId}_{data.targetLayerName}", source.Parent).Rect;
            new RectTransformProperties(source).CopyTo(leader);
            leader.SiblingIndex = source.SiblingIndex;
            source.GameObject.AddComponent<DestroyWithTarget>().target = source.Parent?.GameObject;
        }
        source.SetParent(parent);
        var follower = source.GameObject.GetOrAddComponent<FollowRectTransform>();
        (follower.isStaticSize, follower.target) = (data.isStaticSize, leader);
    }

    protected override void OnStart() => AssignTransforms();
}

/// <summary>Puts a canvas that has no camera of its own on that of the screens.</summary>
public sealed class UIForceAttachCamera : Component
{
    protected override void OnStart()
    {
        if (GetComponent<Canvas>() is { } canvas && canvas.WorldCamera == null)
            canvas.WorldCamera = MetaUIManager.instance?.metaCamera;
    }
}
