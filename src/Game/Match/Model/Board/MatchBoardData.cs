namespace Orvane.Zarkona.Model;

/// <summary>The grid of a match and everything that happens on it.</summary>
public sealed partial class MatchBoardData
{
    public enum GravityDirection
    {
        /// <summary>Tiles fall toward row 0.</summary>
        TopToBottom = 0,
        BottomToTop = 1,
    }
}
