/*
 * Numbers the kinds of pooled UI object, with gaps between the values.
 */
namespace Orvane.UI.MetaUI;

public partial class UIObjectPoolManager
{
    public enum ObjectType
    {
        None = 0,
        UnitShard = 3,
        UnitCard = 27,
        UnitCardCache = 30,
        UnitShardCache = 55,
        UnitSkinSmall = 57,
    }
}
