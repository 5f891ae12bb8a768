using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>Lets the label beside it run along a curve: each letter is lifted by it and turned with its slope.</summary>
public sealed class UITextOnCurve : Component
{
    /// <summary>From the left edge of the box at 0 to its right edge at 1. One that ends sooner begins again.</summary>
    public Curve VertexCurve = new(new(0, 0), new(0.25f, 2), new(0.5f, 0), new(0.75f, 2), new(1, 0));

    public float CurveScale = 1;

    /// <summary>How far to either side of a letter the slope is measured, as a share of the width.</summary>
    public float TangentSampleSize = 0.01f;

    [NotCopied] (Curve?, float, float) bentBy;

    protected override void OnEnabled() => Bend();

    protected override void OnDisabled() => GetComponent<Label>()?.Bend = null;

    protected override void OnLateUpdate()
    {
        if (bentBy != (VertexCurve, CurveScale, TangentSampleSize))
            Bend();
    }

    void Bend()
    {
        bentBy = (VertexCurve, CurveScale, TangentSampleSize);
        GetComponent<Label>()?.Bend = At;
    }

    (float Lift, float Slope) At(float share)
    {
        float first = VertexCurve.Keys[0].Time, last = VertexCurve.Length, time = Math.Clamp(share, 0, 1);
        if (last > first && (time < first || time > last))
            time -= MathF.Floor((time - first) / (last - first)) * (last - first);
        float from = Math.Max(time - TangentSampleSize, first), to = Math.Min(time + TangentSampleSize, last), run = (to - from) * GameObject.Rect.Size.X;
        return (VertexCurve.At(time) * CurveScale, run > 0 ? (VertexCurve.At(to) - VertexCurve.At(from)) * CurveScale / run : 0);
    }
}

/// <summary>The shadow of plain texts. There is only one kind of text here, so it is that of all texts.</summary>
public class ModifiedShadowText : UIModifiedShadowText;

/// <summary>The same for the outline.</summary>
public sealed class CircleOutlineText : UICircleOutlineText;

/// <summary>Says "Loading" on the label beside it, with up to three dots that come one by one on the game's clock.</summary>
public sealed class AnimateTextLoading : Component
{
    const double StepTime = 0.5;

    int curState;
    double nextStateTime;

    protected override void OnStart() => nextStateTime = Time.Now + StepTime;

    protected override void OnUpdate()
    {
        if (Time.Now <= nextStateTime)
            return;
        GetComponent<Label>()?.Text = ScriptLocalization.Common.Loading + " " + string.Concat(Enumerable.Repeat(". ", curState));
        (curState, nextStateTime) = ((curState + 1) % 4, Time.Now + StepTime);
    }
}
