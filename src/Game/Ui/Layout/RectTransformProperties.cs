/*
 * Reads the layout values of an element once, when constructed, and does not follow it afterwards.
 * CopyTo writes them to any element, and the comparisons work with small tolerances; comparing
 * with an element directly takes a new snapshot of it first.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>How an element hangs on its parent, to be compared or put back later. Tiny differences do not count.</summary>
public struct RectTransformProperties(RectTransform element) : IEquatable<RectTransformProperties>
{
    public Vector2 anchoredPos = element.AnchoredPosition, anchorMax = element.AnchorMax, anchorMin = element.AnchorMin;
    /// <summary>
    /// The two offsets serve comparison only; CopyTo leaves them out.
    /// </summary>
    public Vector2 offsetMax = element.OffsetMax, offsetMin = element.OffsetMin, pivot = element.Pivot, sizeDelta = element.SizeDelta;
    public Quaternion localRotation = element.LocalRotation;
    public Vector3 localScale = element.LocalScale;

    /// <summary>The offsets follow from the rest. The element ends at depth 0.</summary>
    public readonly void CopyTo(RectTransform element)
    {
        // Anchors and pivot go before size and position, because SizeDelta and AnchoredPosition
        // are measured against them. Written the other way round, the same numbers could end in
        // another rectangle.
        element.LocalPosition = element.LocalPosition with { Z = 0 };
        (element.AnchorMax, element.AnchorMin, element.Pivot) = (anchorMax, anchorMin, pivot);
        (element.SizeDelta, element.AnchoredPosition) = (sizeDelta, anchoredPos);
        (element.LocalRotation, element.LocalScale) = (localRotation, localScale);
    }

    /// <summary>
    /// Each vector may be off by less than 0.00001. The dot product is the cosine of half the angle
    /// between the rotations, so about 0.16 degrees still pass. Being near does not carry over: a
    /// may equal b and b equal c while a and c differ.
    /// </summary>
    public readonly bool Equals(RectTransformProperties other) =>
        IsNear(anchoredPos, other.anchoredPos) && IsNear(anchorMax, other.anchorMax) && IsNear(anchorMin, other.anchorMin)
        && IsNear(offsetMax, other.offsetMax) && IsNear(offsetMin, other.offsetMin) && IsNear(pivot, other.pivot) && IsNear(sizeDelta, other.sizeDelta)
        && Quaternion.Dot(localRotation, other.localRotation) > 1 - 1e-6f && Vector3.DistanceSquared(localScale, other.localScale) < 1e-10f;

    public override readonly bool Equals(object? other) => other is RectTransformProperties properties && Equals(properties);

    public override readonly int GetHashCode() =>
        (anchoredPos, anchorMax, anchorMin, offsetMax, offsetMin, pivot, sizeDelta, localRotation, localScale).GetHashCode();

    public static bool operator ==(RectTransformProperties left, RectTransformProperties right) => left.Equals(right);

    public static bool operator !=(RectTransformProperties left, RectTransformProperties right) => !left.Equals(right);

    /// <summary>
    /// The element is read at this moment, so the result tells whether it has moved since the
    /// snapshot.
    /// </summary>
    public static bool operator ==(RectTransformProperties left, RectTransform right) => left.Equals(new RectTransformProperties(right));

    public static bool operator !=(RectTransformProperties left, RectTransform right) => !(left == right);

    /// <summary>
    /// The limit is squared like the distance: 1e-10 stands for a distance of 1e-5.
    /// </summary>
    static bool IsNear(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-10f;
}
