using System.Numerics;

namespace Orvane.Engine;

public enum ScrollMovement
{
    Unrestricted,

    /// <summary>Gives way beyond the ends and springs back.</summary>
    Elastic,
    Clamped,
}

/// <summary>Moves a large content behind a small view, by drag, wheel and momentum.</summary>
public class ScrollRect : Component, IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    static readonly List<ScrollRect> active = [];

    Vector2 contentAtPress, pointerAtPress, velocity, lastPosition, lastNormalized = new(float.NaN);

    /// <summary>Where this component put the content last: whatever differs from it was done by somebody else.</summary>
    Vector2 placed;

    /// <summary>The way that the wheel has asked for and the content has not gone yet.</summary>
    Vector2 wheelWay;

    [NotCopied] (Vector2 View, Vector2 Content) laidOut;
    [NotCopied] bool isDragging;

    /// <summary>Raised on every movement and after every change of size, with the place as shares from 0 to 1.</summary>
    public Signal<Vector2> ValueChanged { get; } = new();

    public RectTransform? Content { get; set; }

    /// <summary>The window on the content; its own rectangle when none is given.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Seconds to spring back from beyond an end.</summary>
    public float Elasticity { get; set; } = 0.1f;

    public bool Inertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>Canvas units for a line of the wheel.</summary>
    public float WheelStep { get; set; } = 220;

    public Vector2 Velocity { get => velocity; set => velocity = value; }

    public bool IsDragging => isDragging;

    public RectTransform View => Viewport ?? GameObject.Rect;

    /// <summary>0 shows the left or lower end, 1 the right or upper one.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalPosition, VerticalPosition);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    public float HorizontalPosition { get => Normalized(0); set => SetNormalized(0, value); }

    public float VerticalPosition { get => Normalized(1); set => SetNormalized(1, value); }

    /// <summary>Content that is shorter than the view lies at its bottom, as a chat does.</summary>
    public bool RestsAtBottom { get; set; }

    public void StopMovement() => velocity = wheelWay = Vector2.Zero;

    public virtual void OnInitializePotentialDrag(PointerEventData eventData) => StopMovement();

    public virtual void OnBeginDrag(PointerEventData eventData)
    {
        if (Content is null || eventData.Button != PointerButton.Left || !IsActiveAndEnabled)
            return;
        isDragging = true;
        contentAtPress = placed = lastPosition = Content.AnchoredPosition;
        pointerAtPress = eventData.PositionIn(View);
    }

    public virtual void OnDrag(PointerEventData eventData)
    {
        if (!isDragging || Content is null)
            return;
        FollowShift();
        var wanted = contentAtPress + eventData.PositionIn(View) - pointerAtPress;
        MoveTo(wanted);
        var over = Overshoot();
        if (over == Vector2.Zero || Movement == ScrollMovement.Unrestricted)
            return;
        MoveTo(Movement == ScrollMovement.Clamped
            ? Content.AnchoredPosition - over
            : Content.AnchoredPosition - over + new Vector2(Resist(over.X, View.Size.X), Resist(over.Y, View.Size.Y)));
    }

    public virtual void OnEndDrag(PointerEventData eventData) => isDragging = false;

    public virtual void OnScroll(PointerEventData eventData)
    {
        var turn = eventData.ScrollDelta;
        if (Horizontal && !Vertical && turn.X == 0)
            turn = new(-turn.Y, 0);
        velocity = Vector2.Zero;
        wheelWay -= turn * WheelStep;
    }

    /// <summary>After the frame's layout, when it has come to be seen or its view or its content has another size.</summary>
    public virtual void LayoutComplete() { }

    internal static void FollowLayout()
    {
        for (int i = active.Count - 1; i >= 0; i--)
            if (i < active.Count && active[i] is { Content: { } content } scroll && scroll.laidOut != (scroll.View.Size, content.Size))
            {
                (scroll.laidOut, scroll.lastNormalized) = ((scroll.View.Size, content.Size), new(float.NaN));
                LifeCycle.Call(scroll, static c => ((ScrollRect)c).LayoutComplete());
            }
    }

    protected override void OnEnabled() => active.Add(this);

    protected override void OnDisabled()
    {
        active.Remove(this);
        (isDragging, laidOut) = (false, default);
        StopMovement();
    }

    protected override void OnLateUpdate()
    {
        if (Content is null)
            return;
        FollowShift();
        float delta = Time.UnscaledDelta;
        if (!isDragging && wheelWay != Vector2.Zero)
            Roll(delta);
        else if (!isDragging && delta > 0)
            Glide(delta);
        else if (isDragging && Inertia && delta > 0)
            velocity = Vector2.Lerp(velocity, (Content.AnchoredPosition - lastPosition) / delta, Math.Min(delta * 10, 1));
        lastPosition = Content.AnchoredPosition;
        var now = NormalizedPosition;
        if (now == lastNormalized)
            return;
        lastNormalized = now;
        ValueChanged.Raise(now);
    }

    /// <summary>When code has moved the content, a drag goes on from there, and the jump is no speed.</summary>
    void FollowShift()
    {
        var shift = Content!.AnchoredPosition - placed;
        (contentAtPress, lastPosition, placed) = (contentAtPress + shift, lastPosition + shift, Content.AnchoredPosition);
    }

    // A notch of the wheel is spread over a few frames, so that the eye can follow.
    void Roll(float delta)
    {
        var step = wheelWay.Length() < 2 ? wheelWay : wheelWay * Math.Min(delta * 18, 1);
        wheelWay -= step;
        MoveTo(Content!.AnchoredPosition + step);
        if (Movement == ScrollMovement.Unrestricted || Overshoot() == Vector2.Zero)
            return;
        MoveTo(Content.AnchoredPosition - Overshoot());
        wheelWay = Vector2.Zero;
    }

    void Glide(float delta)
    {
        var over = Movement == ScrollMovement.Unrestricted ? Vector2.Zero : Overshoot();
        if (over == Vector2.Zero && velocity == Vector2.Zero)
            return;
        var position = Content!.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            if (over[axis] != 0 && Movement == ScrollMovement.Elastic)
            {
                float speed = velocity[axis];
                position[axis] = Smooth.Damp(position[axis], position[axis] - over[axis], ref speed, Elasticity, delta);
                velocity[axis] = MathF.Abs(speed) < 1 ? 0 : speed;
            }
            else if (Inertia)
            {
                velocity[axis] *= MathF.Pow(DecelerationRate, delta);
                if (MathF.Abs(velocity[axis]) < 1)
                    velocity[axis] = 0;
                position[axis] += velocity[axis] * delta;
            }
            else
            {
                velocity[axis] = 0;
            }
        }
        MoveTo(position);
        if (Movement == ScrollMovement.Clamped)
            MoveTo(Content.AnchoredPosition - Overshoot());
    }

    void MoveTo(Vector2 position)
    {
        var now = Content!.AnchoredPosition;
        Content.AnchoredPosition = placed = new(Horizontal ? position.X : now.X, Vertical ? position.Y : now.Y);
    }

    /// <summary>The content's rectangle in the view's space.</summary>
    Rect Bounds()
    {
        // Mostly it hangs right there. Its place is then known even while something above has grown from nothing.
        if (Content!.Parent == View && Content.LocalRotation.IsIdentity)
        {
            Vector2 place = new(Content.LocalPosition.X, Content.LocalPosition.Y), scale = new(Content.LocalScale.X, Content.LocalScale.Y);
            return Rect.Between(place + Content.Rect.Min * scale, place + Content.Rect.Max * scale);
        }
        var world = Content.WorldRect;
        var a = View.ToLocal(new(world.Min, 0));
        var b = View.ToLocal(new(world.Max, 0));
        return Rect.Between(new(a.X, a.Y), new(b.X, b.Y));
    }

    /// <summary>How far the content has been pulled past its ends. Shorter than the view, it belongs at the top left.</summary>
    Vector2 Overshoot()
    {
        Rect view = View.Rect, content = Bounds();
        float x = content.X > view.X || content.Width <= view.Width ? content.X - view.X : Math.Min(content.Right - view.Right, 0);
        float y = content.Top < view.Top || content.Height <= view.Height ? content.Top - view.Top : Math.Max(content.Y - view.Y, 0);
        if (RestsAtBottom && content.Height <= view.Height)
            y = content.Y - view.Y;
        return new(Horizontal && MathF.Abs(x) > 0.01f ? x : 0, Vertical && MathF.Abs(y) > 0.01f ? y : 0);
    }

    float Normalized(int axis)
    {
        if (Content is null)
            return 0;
        Rect view = View.Rect, content = Bounds();
        float hidden = content.Size[axis] - view.Size[axis];
        return hidden <= 0.01f ? axis : (view.Min[axis] - content.Min[axis]) / hidden;
    }

    void SetNormalized(int axis, float value)
    {
        if (Content is null)
            return;
        Rect view = View.Rect, content = Bounds();
        float hidden = Math.Max(content.Size[axis] - view.Size[axis], 0);
        var position = Content.AnchoredPosition;
        position[axis] += view.Min[axis] - value * hidden - content.Min[axis];
        Content.AnchoredPosition = position;
        velocity[axis] = wheelWay[axis] = 0;
    }

    // The further it is pulled, the less it follows.
    static float Resist(float over, float size) =>
        MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * 0.55f / Math.Max(size, 1) + 1)) * size;
}
