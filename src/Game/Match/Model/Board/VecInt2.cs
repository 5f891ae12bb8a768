/// <summary>A cell of the board: column and row, both from 0. Also the form in which positions are stored.</summary>
public struct VecInt2 : IEquatable<VecInt2>
{
    public int x;
    public int y;

    public static readonly VecInt2 zero = default;

    public VecInt2(int x, int y) => (this.x, this.y) = (x, y);

    public static VecInt2 operator +(VecInt2 a, VecInt2 b) => new(a.x + b.x, a.y + b.y);

    /// <summary>
    /// The result may be negative: in CornerShapeLR, (2, 0) minus the first cell (0, 2) gives (2,
    /// -2).
    /// </summary>
    public static VecInt2 operator -(VecInt2 a, VecInt2 b) => new(a.x - b.x, a.y - b.y);

    public static bool operator ==(VecInt2 a, VecInt2 b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(VecInt2 a, VecInt2 b) => !(a == b);

    public readonly bool Equals(VecInt2 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is VecInt2 other && this == other;

    /// <summary>
    /// Equal cells give equal hashes, as dictionaries and sets need. Overflow wraps instead of
    /// throwing, and different cells may collide: (1, 0) and (0, 23) both give 9016.
    /// </summary>
    public override readonly int GetHashCode() => unchecked((17 * 23 + x) * 23 + y);

    public override readonly string ToString() => $"VecInt2({x}, {y})";

    /// <summary>
    /// Straight-line distance, not steps along the grid: from (0, 0) to (3, 4) it is 5.
    /// </summary>
    public readonly float GetDist(VecInt2 p)
    {
        float dx = x - p.x, dy = y - p.y;
        return MathF.Sqrt(dx * dx + dy * dy);
    }
}
