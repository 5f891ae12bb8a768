/*
 * Orders a player's heroes by power, element or star level, in either direction. GetSortAttributes
 * expands the chosen Sort into a chain of attributes, and SortDataDict gives each attribute its
 * score and direction. The first Sorted overload fills missing arguments from the struct's two
 * fields and hands over to the second, which builds the LINQ ordering. The same two fields decide
 * equality and the hash.
 */
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

public sealed partial class HeroCollectionModel
{
    /// <summary>An order for the heroes that a player owns: by what, and which way round.</summary>
    /// <param name="ascending">The weakest first.</param>
    public struct HeroSort(HeroSort.Sort sort, bool ascending) : IEquatable<HeroSort>
    {
        /// <summary>
        /// GetSortMethodName builds a localization key from the member's name, such as Word/Power,
        /// so renaming a member changes the key that is looked up.
        /// </summary>
        public enum Sort
        {
            Power = 0,
            Element = 1,
            Rarity = 2,
        }

        /// <summary>
        /// Each attribute used in a chain needs an entry in SortDataDict, or Sorted throws
        /// KeyNotFoundException.
        /// </summary>
        public enum SortAttributes
        {
            Power = 0,
            Element = 1,
            Rarity = 2,
        }

        /// <param name="ascending">The attribute's own direction.</param>
        public sealed record SortData(Func<PlayerUnitData, IComparable> scoreFunc, bool ascending);

        /// <summary>
        /// Power and star level fall, while element rises by its enum value. The caller's ascending
        /// flag leaves these directions alone and turns the finished list round instead.
        /// </summary>
        public static readonly IReadOnlyDictionary<SortAttributes, SortData> SortDataDict = new Dictionary<SortAttributes, SortData>
        {
            [SortAttributes.Power] = new(static hero => hero.GetStat(StarUnitData.StatType.combatPower), false),
            [SortAttributes.Element] = new(static hero => hero.GetElement(), true),
            [SortAttributes.Rarity] = new(static hero => hero.GetStarLevel(), false),
        };

        public Sort sort = sort;
        public bool ascending = ascending;

        public static bool operator ==(HeroSort a, HeroSort b) => a.Equals(b);
        public static bool operator !=(HeroSort a, HeroSort b) => !a.Equals(b);

        /// <summary>
        /// An undefined value, such as a cast 7, gives null and is not looked up.
        /// </summary>
        public static string? GetSortMethodName(Sort sort) => Enum.IsDefined(sort) ? ((StringParamLoc)$"Word/{sort}").ToString() : null;

        /// <summary>What decides first, and what among equals.</summary>
        public static SortAttributes[] GetSortAttributes(Sort sort) => sort switch
        {
            Sort.Power => [SortAttributes.Power, SortAttributes.Element, SortAttributes.Rarity, SortAttributes.Power],
            Sort.Element => [SortAttributes.Element, SortAttributes.Power, SortAttributes.Rarity, SortAttributes.Power],
            Sort.Rarity => [SortAttributes.Rarity, SortAttributes.Element, SortAttributes.Power, SortAttributes.Power],
            _ => [SortAttributes.Power],
        };

        /// <summary>Whether a filter catches the hero.</summary>
        public static bool IsUnitFiltered(PlayerUnitData? unit, Func<StarUnitData, bool>? unitFilterFunc, Func<PlayerUnitData, bool>? playerUnitFilterFunc) =>
            unit == null || unitFilterFunc != null && unit.GetStarUnitData() is { } template && unitFilterFunc(template)
            || playerUnitFilterFunc?.Invoke(unit) == true;

        public void SetSort(Sort sort) => this.sort = sort;
        public void SetAscending(bool ascending) => this.ascending = ascending;
        public readonly string? GetSortName() => GetSortMethodName(sort);

        /// <summary>Heroes that a filter catches come last. Key and direction are this order's own unless given.</summary>
        public readonly IEnumerable<PlayerUnitData>? Sorted(IEnumerable<PlayerUnitData>? units, Func<StarUnitData, bool>? unitFilterFunc = null,
            Func<PlayerUnitData, bool>? playerUnitFilterFunc = null, Sort? sortMode = null, bool? ascending = null) =>
            units == null ? null : Sorted(units, GetSortAttributes(sortMode ?? sort), ascending ?? this.ascending, unitFilterFunc, playerUnitFilterFunc);

        public readonly IEnumerable<PlayerUnitData> Sorted(IEnumerable<PlayerUnitData> units, IEnumerable<SortAttributes>? sortAttrs, bool ascending,
            Func<StarUnitData, bool>? unitFilterFunc, Func<PlayerUnitData, bool>? playerUnitFilterFunc)
        {
            // Without a chain the input comes back as it is, with filters and direction ignored.
            if (sortAttrs == null)
                return units;
            // False sorts before true, so this first key splits the heroes into two groups, and
            // the attributes added next only order heroes within a group.
            var ordered = units.OrderBy(unit => IsUnitFiltered(unit, unitFilterFunc, playerUnitFilterFunc));
            foreach (var (score, isUp) in sortAttrs.Select(attribute => SortDataDict[attribute]))
                ordered = isUp ? ordered.ThenBy(score) : ordered.ThenByDescending(score);
            // Reverse turns the whole list, ties included: powers 300, 200, 100 come out as 100,
            // 200, 300, and heroes equal on all keys swap their input order. The sort runs when
            // the result is enumerated.
            return ascending ? ordered.Reverse() : ordered;
        }

        public readonly bool Equals(HeroSort other) => sort == other.sort && ascending == other.ascending;
        public override readonly bool Equals(object? other) => other is HeroSort order && Equals(order);
        /// <summary>
        /// Built from the fields that Equals compares, so equal orders share a hash: Rarity
        /// ascending gives 8993 + 46 + 1 = 9040.
        /// </summary>
        public override readonly int GetHashCode() => 8993 + 23 * (int)sort + (ascending ? 1 : 0);
    }
}
