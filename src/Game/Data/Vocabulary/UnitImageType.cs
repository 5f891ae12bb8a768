namespace Orvane.Zarkona;

public partial class UIUnitImage
{
    /// <summary>The kinds of picture a hero has.</summary>
    public enum UiType
    {
        HeadIcon = 0,
        Portrait = 1,
        FullFigure = 2,
        IconCircle = 3,
        IconSquare = 4,
        Animated = 5,
        BannerHorizontal = 6,
        BannerVertical = 7,
    }
}
