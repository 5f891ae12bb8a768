using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

/// <summary>Moves its object along a curve, by the clock or to a share that it is told, and can turn its top along the way.</summary>
public sealed class BezierCurveFollow : Component
{
    public BezierCurve? curve;
    public bool isLoop = true, isByPercent, isOrient;
    public float percent, duration = 1, startOffset;

    /// <summary>It looks back along the curve by one part in so many.</summary>
    public int resolution = 10;

    // Below 0 once a run has ended.
    float m_percent;

    protected override void OnCreated() => m_percent += startOffset;

    protected override void OnUpdate()
    {
        if (curve == null || !isByPercent && m_percent < 0)
            return;
        float share = m_percent = isByPercent ? percent : m_percent + Time.Delta / duration;
        if (!isByPercent && share > 1)
            (share, m_percent) = isLoop ? (share % 1, share % 1) : (1f, -1f);
        Transform.Position = PointAt(share);
        if (!isOrient)
            return;
        float step = resolution < 1 ? 0.1f : 1f / resolution;
        var way = PointAt(Math.Max(share, step)) - PointAt(Math.Max(share - step, 0));
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));
    }

    Vector3 PointAt(float share) => BezierCurveUtil.GetPointAtDistance(curve, curve!.GetLength() * Math.Clamp(share, 0, 1));
}
