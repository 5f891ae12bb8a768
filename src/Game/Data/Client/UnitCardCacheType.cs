using Orvane.UI.MetaUI;

namespace Orvane.UnitCardCache;

/// <summary>One kind of hero card whose pictures are kept on the device.</summary>
public record struct UnitCardCacheType(UIObjectPoolManager.ObjectType poolType, bool isIncludeShards, int width, int height, int displayElement)
{
    const int EveryElement = -1;

    public UIObjectPoolManager.ObjectType poolType = poolType;
    public bool isIncludeShards = isIncludeShards;
    public int width = width;
    public int height = height;
    /// <summary>Which parts of the card are drawn, by bit.</summary>
    public int displayElement = displayElement;

    /// <summary>The sizes are those of the cards' places in the collection and among the costumes, with the studio's margins.</summary>
    internal static UnitCardCacheType[] Defaults =>
    [
        new(UIObjectPoolManager.ObjectType.UnitCard, false, 400, 560, EveryElement),
        new(UIObjectPoolManager.ObjectType.UnitShard, true, 400, 560, EveryElement),
        new(UIObjectPoolManager.ObjectType.UnitSkinSmall, false, 232, 208, EveryElement),
    ];
}
