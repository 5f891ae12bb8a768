/*
 * Numbers the ways to sort units, with None kept apart from Default.
 */
namespace Orvane.Zarkona;

public sealed partial class UnitComparison
{
    public enum SortMethod
    {
        None = 0,
        Default = 1,
        Rarity = 2,
        Level = 3,
        Stars = 4,
        Element = 5,
        Power = 6,
        Attack = 7,
        HP = 8,
        Heal = 9,
    }
}
