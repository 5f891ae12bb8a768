using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Lies over an element that hangs elsewhere, such as on another canvas, and is seen as much as that one is.</summary>
public sealed class FollowRectTransform : Component
{
    /// <summary>Moves only when the target has.</summary>
    public bool isStatic = true;

    /// <summary>Takes the size that the target has in the world, scaled or not.</summary>
    public bool useWorldSpace;

    /// <summary>Takes the size once, and only moves after that.</summary>
    public bool isStaticSize = true;

    public bool followActiveState = true, followCanvasGroup = true, isLateUpdate = true;
    public float topMargin, botMargin, leftMargin, rightMargin;

    RectTransform? m_target;
    CanvasGroup? m_targetCanvasGroup;

    // Each follower remembers for itself, so that several can share a target.
    [NotCopied] (Matrix4x4 Place, Rect Rect) lastSeen;

    // Pivots and margins put it a little off the target's own point.
    [NotCopied] Vector2 offset;

    public Canvas? canvas => GetComponent<Canvas>();

    public CanvasGroup canvasGroup => GameObject.GetOrAddComponent<CanvasGroup>();

    public RectTransform? target
    {
        get => m_target;
        set
        {
            if (m_target == value)
                return;
            m_target = value;
            if (value != null)
                m_targetCanvasGroup = value.GetCanvasGroup(searchInParent: true);
            UpdateTransform(true);
        }
    }

    public void SetTarget(RectTransform? newTarget) => target = newTarget;

    /// <summary>The target's own rectangle with the margins around it.</summary>
    public Rect GetResultPixelRect() => m_target == null
        ? default
        : Rect.Between(m_target.Rect.Min - new Vector2(leftMargin, botMargin), m_target.Rect.Max + new Vector2(rightMargin, topMargin));

    public void UpdateTransform(bool init)
    {
        if (m_target == null)
            return;
        FollowVisibility(m_target.GameObject.IsActive);
        var seen = (m_target.LocalToWorld, m_target.Rect);
        if (!init && isStatic && seen == lastSeen)
            return;
        lastSeen = seen;
        var point = m_target.Position.AsVector2();
        if (init || !isStaticSize)
        {
            Cover(m_target);
            offset = Transform.Position.AsVector2() - point;
        }
        Transform.MoveInPlane(point + offset);
    }

    protected override void OnStart() => UpdateTransform(true);

    protected override void OnEnabled() => UpdateTransform(true);

    protected override void OnUpdate()
    {
        if (!isLateUpdate)
            UpdateTransform(false);
    }

    protected override void OnLateUpdate()
    {
        if (isLateUpdate)
            UpdateTransform(false);
    }

    void FollowVisibility(bool isActive)
    {
        var leader = followCanvasGroup && m_targetCanvasGroup != null ? m_targetCanvasGroup : null;
        if (leader is null && !followActiveState)
            return;
        var own = canvasGroup;
        bool isSeen = isActive || !followActiveState;
        (own.Alpha, own.BlocksRaycasts) = isSeen ? (leader?.Alpha ?? 1, leader?.BlocksRaycasts ?? true) : (0, false);
        if (leader is not null && own.IgnoreParentGroups != leader.IgnoreParentGroups)
            own.IgnoreParentGroups = leader.IgnoreParentGroups;
    }

    void Cover(RectTransform other)
    {
        var rect = GameObject.Rect;
        float depth = rect.Position.Z;
        if (useWorldSpace)
        {
            var bounds = other.GetWorldRect();
            UIUtil.MatchRectTransformToBounds(rect, bounds.Max, bounds.Min);
        }
        else
        {
            rect.MatchTransform(other);
        }
        rect.OffsetMin -= new Vector2(leftMargin, botMargin);
        rect.OffsetMax += new Vector2(rightMargin, topMargin);
        rect.Position = rect.Position with { Z = depth };
    }
}
