/*
 * Draws a dark sheet with a soft, rounded hole around a target. ShineOn only stores the target;
 * OnLateUpdate then moves the hole, fades the strength and asks for a new mesh when either has
 * changed. BuildMesh lays two rings of quads around the hole, using PointAt for their corners.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>Dims the whole screen but for one thing, and glides to the next. It takes no presses.</summary>
public sealed class Spotlight : Graphic
{
    const float Margin = 20, Corner = 56, Softness = 56, Far = 8000, Darkness = 0.6f, FadeTime = 0.25f;
    const int StepsPerCorner = 6;

    [NotCopied] RectTransform? target;
    /// <summary>
    /// Keeps its last place when the target goes, so the fade-out happens there.
    /// </summary>
    Rect hole;
    float strength;

    /// <summary>None lights the screen again.</summary>
    public void ShineOn(RectTransform? newTarget) => target = newTarget;

    protected override void OnLateUpdate()
    {
        var before = (hole, strength);
        bool isOn = target != null && target.GameObject.IsActive;
        if (isOn)
        {
            var goal = target!.WorldRect;
            // From full light, or within 2 units, the hole jumps to the goal. Otherwise each frame
            // covers 30 percent of the way left, so a gap of 100 becomes 70, then 49.
            bool isThere = strength == 0 || Vector2.Distance(hole.Min, goal.Min) + Vector2.Distance(hole.Max, goal.Max) < 2;
            hole = isThere ? goal : Engine.Rect.Between(Vector2.Lerp(hole.Min, goal.Min, 0.3f), Vector2.Lerp(hole.Max, goal.Max, 0.3f));
        }
        strength = Math.Clamp(strength + (isOn ? 1 : -1) * Time.Delta / FadeTime, 0, 1);
        if (before != (hole, strength))
            SetVerticesDirty();
    }

    protected override void BuildMesh(Mesh into)
    {
        if (strength == 0)
            return;
        Color32 clear = Color.WithAlpha(0), dim = Color.WithAlpha(Darkness * strength);
        for (int i = 0; i < (StepsPerCorner + 1) * 4; i++)
        {
            // The inner ring goes from clear to dim over 56 units, and the outer one carries the
            // dimming on to 8000, past the screen edges.
            Band(i, 0, clear, Softness, dim);
            Band(i, Softness, dim, Far, dim);
        }

        void Band(int i, float from, Color32 inner, float to, Color32 outer) => into.AddQuad(new(PointAt(i, from), inner, default),
            new(PointAt(i, to), outer, default), new(PointAt(i + 1, to), outer, default), new(PointAt(i + 1, from), inner, default));
    }

    /// <summary>Round the hole against the clock, so far outside its edge.</summary>
    Vector2 PointAt(int index, float outside)
    {
        // Each corner has 7 points, 28 in all, and index 28 wraps to 0 to close the ring. Index 9
        // is corner 1, step 2, at 120 degrees.
        var (corner, step) = Math.DivRem(index % ((StepsPerCorner + 1) * 4), StepsPerCorner + 1);
        var (sin, cos) = float.SinCosPi((corner + step / (float)StepsPerCorner) / 2);
        // A target 200 wide gives 100 + 20 - 56 = 64, and the corner radius of 56 brings the edge
        // to 120, which is 20 outside. Small targets stop at 0, leaving a circle of radius 56.
        var half = Vector2.Max(hole.Size / 2 + new Vector2(Margin - Corner), default);
        var middle = hole.Center - Transform.Position.AsVector2() + half * new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1);
        return middle + new Vector2(cos, sin) * (Corner + outside);
    }
}
