/*
 * Lists the scaling modes: none, one direction, or both.
 */
namespace Orvane;

public static partial class AspectRatioScaler
{
    public enum ScaleMode
    {
        None = 0,
        ExpandAndShrink = 1,
        Expand = 2,
        Shrink = 3,
    }
}
