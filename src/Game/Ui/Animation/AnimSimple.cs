/*
 * Plays curves for scale, opacity and position on one object, then puts it back to its default
 * look. Play and PlayBackwards go through Begin, which restarts the clock and shows the first
 * frame; from then on OnLateUpdate turns the elapsed time into a share of one turn, and ShowAt
 * reads the curves at that share. Frames and defaults both reach the object through Show, which
 * writes just the parts whose animate switch is on. A play without loop ends in Stop, as does
 * disabling the component.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>A motion without an animator: curves over a progress from 0 to 1 for scale, opacity and place, and a state of rest after it.</summary>
public sealed class AnimSimple : Component
{
    static readonly Curve one = Curve.Constant(1), zero = Curve.Constant(0);

    public string? id;
    public bool playOnEnable = true;
    public float delay;
    public float duration = 1;
    public bool loop;
    public bool removeComponentOnStop;

    public bool animateScale;
    public bool uniformScale = true;
    public Vector3 defaultScale = Vector3.One;
    public Curve scale = one, scaleX = one, scaleY = one, scaleZ = one;

    public bool animateGraphicAlpha;
    public Graphic? graphic;
    public float defaultAlpha = 1;
    public Curve graphicAlpha = one;

    public bool animateCanvasGroupAlpha;
    public CanvasGroup? canvasGroup;
    public float defaultCanvasGroupAlpha = 1;
    public Curve canvasGroupAlpha = one;

    /// <summary>The group takes presses exactly while it can be seen.</summary>
    public bool changeCanvasGroupInteractable;

    public bool animateLocalPos;
    public bool useAnchorPos;
    public Vector3 defaultLocalPos;
    public Curve localPosX = zero, localPosY = zero, localPosZ = zero;

    bool m_isPlayBackwards;
    float m_elapsedTime;

    public bool isPlaying { get; private set; }

    /// <summary>
    /// Gives the first match when several share an id; a null target or an empty id finds nothing,
    /// so PlayById then does nothing.
    /// </summary>
    public static AnimSimple? GetById(GameObject? target, string? id) =>
        target == null || string.IsNullOrEmpty(id) ? null : target.Components.OfType<AnimSimple>().FirstOrDefault(anim => anim != null && anim.id == id);

    public static void PlayById(GameObject? target, string? id) => GetById(target, id)?.Play();

    public AnimSimple? GetById(string? id) => GetById(GameObject, id);

    public void PlayById(string? id) => PlayById(GameObject, id);

    public void Play() => Begin(isBackwards: false);

    public void PlayBackwards() => Begin(isBackwards: true);

    /// <summary>
    /// With removeComponentOnStop the component goes after a finished play and after being
    /// disabled; SetToDefault ends a play but keeps it.
    /// </summary>
    public void Stop()
    {
        SetToDefault();
        if (removeComponentOnStop)
            Destroy();
    }

    public void SetToDefault()
    {
        isPlaying = m_isPlayBackwards = false;
        Show(defaultScale, defaultAlpha, defaultCanvasGroupAlpha, defaultLocalPos);
    }

    protected override void OnEnabled()
    {
        if (playOnEnable)
            Play();
    }

    protected override void OnDisabled() => Stop();

    protected override void OnLateUpdate()
    {
        if (!isPlaying || duration <= 0 || !(animateScale || animateGraphicAlpha || animateCanvasGroupAlpha || animateLocalPos))
            return;
        // The delay counts as progress 0. With delay 0.5 and duration 2, an elapsed 1.5 gives 0.5
        // turns; a looping play at 5.5 gives 2.5, of which the remainder 0.5 is shown.
        float turns = Math.Max(m_elapsedTime - delay, 0) / duration;
        if (turns >= 1 && !loop)
        {
            Stop();
            return;
        }
        ShowAt(turns % 1);
        m_elapsedTime += Time.Delta;
    }

    void Begin(bool isBackwards)
    {
        (isPlaying, m_isPlayBackwards, m_elapsedTime) = (true, isBackwards, 0);
        // Shown at once, so the object does not keep its old look until the next late update.
        ShowAt(0);
    }

    void ShowAt(float share)
    {
        // Backwards only mirrors the reading point: a share of 0.25 reads the curves at 0.75.
        float p = m_isPlayBackwards ? 1 - share : share;
        Vector3 size = uniformScale ? new(scale.At(p)) : new(scaleX.At(p), scaleY.At(p), scaleZ.At(p));
        Show(size, graphicAlpha.At(p), canvasGroupAlpha.At(p), new(localPosX.At(p), localPosY.At(p), localPosZ.At(p)));
    }

    void Show(Vector3 size, float alpha, float groupAlpha, Vector3 place)
    {
        if (animateScale)
            Transform.LocalScale = size;
        if (animateGraphicAlpha && graphic != null)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        if (animateCanvasGroupAlpha && canvasGroup != null)
        {
            canvasGroup.Alpha = groupAlpha;
            if (changeCanvasGroupInteractable)
                canvasGroup.Interactable = canvasGroup.BlocksRaycasts = groupAlpha > 0;
        }
        if (!animateLocalPos)
            return;
        if (useAnchorPos && Transform is RectTransform rect)
            rect.AnchoredPosition = new(place.X, place.Y);
        else
            Transform.LocalPosition = place;
    }
}
