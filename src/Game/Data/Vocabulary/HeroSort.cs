/*
 * Gives hero sorting its three keys, each with a fixed number.
 */
namespace Orvane.Zarkona;

public sealed partial class HeroCollectionModel
{
    public partial struct HeroSort
    {
        public enum Sort
        {
            Power = 0,
            Element = 1,
            Rarity = 2,
        }
    }
}
