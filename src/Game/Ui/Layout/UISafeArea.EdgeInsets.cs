/*
 * Does arithmetic on the four margins edge by edge, for summing insets or keeping the larger ones;
 * subtraction, division and Min are built on the other operations.
 */
namespace Orvane.UI;

public sealed partial class UISafeArea
{
    /// <summary>How far something keeps away from each edge of the screen.</summary>
    public readonly record struct EdgeInsets(float top, float left, float bottom, float right)
    {
        public static EdgeInsets operator +(EdgeInsets a, EdgeInsets b) => new(a.top + b.top, a.left + b.left, a.bottom + b.bottom, a.right + b.right);

        public static EdgeInsets operator -(EdgeInsets a, EdgeInsets b) => a + b * -1;

        public static EdgeInsets operator *(EdgeInsets a, float factor) => new(a.top * factor, a.left * factor, a.bottom * factor, a.right * factor);

        public static EdgeInsets operator /(EdgeInsets a, float divisor) => a * (1 / divisor);

        public static EdgeInsets Max(EdgeInsets a, EdgeInsets b) =>
            new(Math.Max(a.top, b.top), Math.Max(a.left, b.left), Math.Max(a.bottom, b.bottom), Math.Max(a.right, b.right));

        /// <summary>
        /// Negating reverses the order, so the larger negative is the smaller inset: for 3 and 5,
        /// Max(-3, -5) is -3, turned back to 3.
        /// </summary>
        public static EdgeInsets Min(EdgeInsets a, EdgeInsets b) => Max(a * -1, b * -1) * -1;
    }
}
