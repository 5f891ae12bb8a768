using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>The grid of all screens, in canvas units. Screens use these, not numbers of their own.</summary>
public static class Sizes
{
    /// <summary>One column in the middle; on wider screens only grounds and bands grow.</summary>
    public const float Column = 1440, Margin = 48;

    /// <summary>Cells for two, three and four across.</summary>
    public const float Half = 708, Third = 464, Quarter = 342;

    public const float Gap = 24, DenseGap = 16, BelowBand = 32, RowPadding = 32, PlatePadding = 56;

    /// <summary>The status bar and the head of a page, the tabs below them, the lobby's bar at the bottom.</summary>
    public const float StatusHeight = 184, TabsHeight = 160, NavHeight = 240;

    public const float DialogWidth = 1296, DialogRoom = 1160, TallestDialog = 1920;

    public const float HeaderHeight = 96, RowHeight = 152, TallRow = 264, TaskRow = 320, StoreSlot = 584, ChestSlot = 408;

    /// <summary>A bar, and one that is the subject of its screen.</summary>
    public const float BarHeight = 60, TallBar = 76;

    public const float Cell = 216, TightCell = 168, ResultCell = 280, GridCard = 320, TeamCard = 252, SmallestCard = 216;

    /// <summary>Heights of buttons: the lobby's, a primary one, the usual one, and those in rows and cells.</summary>
    public const float Huge = 264, Large = 216, Regular = 152, Small = 120, Info = 104;
}

/// <summary>The only sizes of letters.</summary>
public static class Letters
{
    public const float Display = 176, Shout = 120, Title = 88, Heading = 64, Label = 52, Body = 44, Caption = 38;

    /// <summary>For a button of this height.</summary>
    public static float On(float height) => height >= Sizes.Large ? Title : height >= Sizes.Regular ? Heading : Label;
}

/// <summary>The colours that a menu's quilt runs through, from top to bottom.</summary>
public readonly record struct Quilting(Color Top, Color Bottom)
{
    public static readonly Quilting Usual = Of(0x5B49C9, 0x241A66), Store = Of(0x9440A8, 0x2A1456), Heroes = Of(0x4468D8, 0x241A66),
        Social = Of(0x2388B0, 0x1C2468), Events = Of(0x2C8F7A, 0x1A2260);

    public static Quilting Of(uint top, uint bottom) => new(Color.Hex(top), Color.Hex(bottom));
}
