/*
 * Moves, fades and scales one graphic for as long as the effect lives. Restart sets clock and
 * velocity back and starts the tweens; OnStart calls it unless someone already has. Fading and
 * scaling are always tweens, while movement is either a tween or a step of simple physics in
 * OnUpdate. The base class keeps the clock and ends the effect once minLifeTime has passed, so
 * every tween takes its length from that same value.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;

namespace Orvane;

/// <summary>A short text that drifts, fades and scales over its <see cref="Effect.minLifeTime"/>, and never leaves its canvas.</summary>
public sealed class EffectFloatingText : Effect
{
    /// <summary>
    /// Physics reads velocity, acceleration and friction; Tween reads moveVector and moveEase. The
    /// fields of the other kind have no effect.
    /// </summary>
    public enum MovementType
    {
        Physics = 0,
        Tween = 1,
    }

    public enum ScaleType
    {
        None = -1,
        AnimCurve = 0,
        Tween = 1,
    }

    const float UsualLife = 1.5f;

    /// <summary>Without one, the graphic on the same object.</summary>
    public Graphic? graphic;
    public MovementType movementType = MovementType.Physics;
    public Vector2 velocity = new(0, 1);
    public Vector2 acceleration;
    public float friction = 1;
    public Ease moveEase = Ease.OutQuad;
    public Vector3 moveVector;

    /// <summary>1 fades by <see cref="alphaEase"/>, anything else by <see cref="alphaOverTime"/>.</summary>
    public int alphaType;

    /// <summary>How far the fade has come at each share of its time.</summary>
    public Curve alphaOverTime = Curve.EaseInOut(0, 1);
    public Ease alphaEase = Ease.OutQuad;
    public float alphaEndValue;

    /// <summary>The share of its life that passes before it fades.</summary>
    public float alphaStartTimePercent = 0.5f;
    public ScaleType scaleType = ScaleType.None;
    public Curve scaleOverTime = Curve.Constant(1);
    public Ease scaleEase = Ease.OutQuad;
    public Vector3 scaleEndValue = Vector3.One;

    /// <summary>
    /// Not copied, since a copy made from a template must not stop or hold the tweens of the object
    /// it came from.
    /// </summary>
    [NotCopied] Tween? m_moveTweener, m_alphaTweener, m_scaleTweener;
    Vector2 curVelocity;
    bool m_isInit;

    public Label? text => graphic as Label;

    /// <summary>
    /// Adds a group on first use that lets presses through to what lies beneath. A group already on
    /// the object keeps its own settings.
    /// </summary>
    CanvasGroup canvasGroup =>
        GetComponent<CanvasGroup>() ?? GameObject.AddComponent<CanvasGroup>(static group => group.BlocksRaycasts = group.Interactable = false);

    /// <summary>Begins its life anew from where it is now.</summary>
    public void Restart()
    {
        Enabled = true;
        timeSinceEnable = 0;
        isFinished = false;
        curVelocity = velocity;
        // The old tweens must stop before new ones start, or two would write to the same position,
        // alpha or scale.
        StopTweens();
        if (movementType == MovementType.Tween)
            m_moveTweener = Move();
        m_alphaTweener = Fade();
        if (scaleType != ScaleType.None)
            m_scaleTweener = Grow();
        m_isInit = true;
    }

    public void EnsureInCanvas()
    {
        if (Transform is RectTransform rect)
            rect.FitInCanvas();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        graphic ??= GetComponent<Graphic>() ?? throw new InvalidOperationException("Missing Graphic");
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        curVelocity = velocity;
    }

    protected override void OnStart()
    {
        // The base default is -1, so a text with no life time set ends up here. It has to be
        // corrected before Restart, which hands the value to the tweens as their duration.
        if (minLifeTime < 0)
        {
            OrvDebug.LogWarning($"Invalid life time: {minLifeTime} (Cannot be negative). Force changing to 1.5", this);
            minLifeTime = UsualLife;
        }
        if (!m_isInit)
            Restart();
    }

    protected override void OnUpdate()
    {
        // Comes first because it advances the clock and may finish the effect; the check below
        // then keeps a finished text from moving on.
        base.OnUpdate();
        float delta = Time.Delta;
        if (IsFinished() || delta == 0 || movementType != MovementType.Physics)
            return;
        // Velocity changes first and the step uses the new value. With the default velocity of 1,
        // no acceleration and a frame of 0.02 seconds, it falls by 0.5 * 1 * 0.02 to 0.99, and the
        // text moves 0.0198.
        curVelocity += 0.5f * (acceleration - curVelocity * friction) * delta;
        Transform.Position += new Vector3(curVelocity * delta, 0);
        EnsureInCanvas();
    }

    void StopTweens()
    {
        m_moveTweener?.Stop();
        m_alphaTweener?.Stop();
        m_scaleTweener?.Stop();
    }

    Tween Move()
    {
        // Start and way are taken once, and each step is worked out from them. A push back into
        // the canvas is therefore overwritten by the next step and never adds up.
        Vector3 from = Transform.LocalPosition, way = Transform.ToLocal(Transform.Position + moveVector);
        return Tween.Value(this, 0, 1, minLifeTime, share =>
        {
            Transform.LocalPosition = from + way * share;
            EnsureInCanvas();
        }).Ease(moveEase);
    }

    Tween Fade()
    {
        var group = canvasGroup;
        group.Alpha = 1;
        // Waiting and fading together fill the life: 1.5 seconds with a share of 0.5 give 0.75 of
        // each. A negative share counts as 0, so the fade begins at once.
        float wait = minLifeTime * Math.Max(alphaStartTimePercent, 0);
        var fade = Tween.Fade(group, alphaEndValue, minLifeTime - wait).After(wait);
        return alphaType == 1 ? fade.Ease(alphaEase) : fade.Ease(alphaOverTime);
    }

    Tween Grow()
    {
        Transform.LocalScale = Vector3.One;
        // The curve or ease shapes the share and not the scale itself: 0 means normal size and 1
        // means scaleEndValue. The default curve is 1 throughout and so holds the end value from
        // the start.
        var growth = Tween.Value(this, 0, 1, minLifeTime, share => Transform.LocalScale = Vector3.Lerp(Vector3.One, scaleEndValue, share));
        return scaleType == ScaleType.Tween ? growth.Ease(scaleEase) : growth.Ease(scaleOverTime);
    }
}
