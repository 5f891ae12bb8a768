using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>Makes the renderer beside it as opaque as a sprite or an image elsewhere.</summary>
public sealed class RendererFollowAlpha : Component
{
    public SpriteRenderer? targetRenderer;
    public Image? targetImage;

    Renderer? Own => field ??= GetComponent<Renderer>();

    public void SetTargetRenderer(SpriteRenderer? targetRenderer) => this.targetRenderer = targetRenderer;

    public void SetTargetImage(Image? targetImage) => this.targetImage = targetImage;

    public Color GetTargetColor() => targetRenderer != null ? targetRenderer.Color : targetImage != null ? targetImage.Color : Color.White;

    protected override void OnLateUpdate()
    {
        if ((targetRenderer != null || targetImage != null) && Own is { } own)
            own.Color = own.Color.WithAlpha(GetTargetColor().a);
    }
}

/// <summary>Stretches its object along one axis as a rectangle grows, for things that have no rectangle of their own to anchor.</summary>
public sealed class ScaleByRectTransformSize : Component
{
    public enum Axis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    public RectTransform? followRect;
    public Axis followSizeAxis;

    /// <summary>The size at which the scale is 1.</summary>
    public float scaleOneRectSize;
    public Axis scaleAxis;

    public void UpdateTransform()
    {
        if (followRect == null)
            return;
        float size = followSizeAxis == Axis.X ? followRect.Size.X : followRect.Size.Y;
        Transform.LocalScale = Transform.LocalScale.WithElement((int)scaleAxis, scaleOneRectSize == 0 ? 0 : size / scaleOneRectSize);
    }

    protected override void OnLateUpdate() => UpdateTransform();
}

/// <summary>Switches objects off when a group has faded out and on when it is whole again, for what a group cannot fade.</summary>
public sealed class GameObjectFollowCanvasGroup : Component
{
    public CanvasGroup? canvasGroup;
    public GameObject[] targetObjects = [];

    float m_lastAlpha = -1;

    protected override void OnLateUpdate()
    {
        if (canvasGroup == null || targetObjects.Length == 0)
        {
            Enabled = false;
            return;
        }
        if (canvasGroup.Alpha == m_lastAlpha)
            return;
        m_lastAlpha = canvasGroup.Alpha;
        bool isWhole = MathUtil.NearlyEquals(m_lastAlpha, 1);
        if (isWhole || MathUtil.NearlyEquals(m_lastAlpha, 0))
            foreach (var target in targetObjects)
                target.SetActive(isWhole);
    }
}

/// <summary>Lets a template wire something to the moments of its object's life.</summary>
public sealed class GameObjectEventTrigger : Component
{
    public Signal onAwake { get; } = new();

    public Signal onStart { get; } = new();

    public Signal onEnable { get; } = new();

    public Signal onDisable { get; } = new();

    protected override void OnCreated() => onAwake.Raise();

    protected override void OnStart() => onStart.Raise();

    protected override void OnEnabled() => onEnable.Raise();

    protected override void OnDisabled() => onDisable.Raise();
}
