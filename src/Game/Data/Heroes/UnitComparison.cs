/*
 * Compares two heroes for a sort, given as records or as ids that are looked up in the current
 * player's data. Both ways end in Descending, which settles TestHero first, then the filter, then
 * the chosen sort method, and Compare negates that result for ascending order. Whatever throws on
 * the way is logged and counts as equal. The three public fields are the whole state: copying,
 * equality and the hash code rest on them.
 */
using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>Orders owned heroes by one of many methods. Those whom its filter picks come before the others.</summary>
public sealed class UnitComparison : IComparer<PlayerUnitData>, IComparer<string>, IEquatable<UnitComparison>
{
    public enum SortMethod { None = 0, Default = 1, Rarity = 2, Level = 3, Stars = 4, Element = 5, Power = 6, Attack = 7, HP = 8, Heal = 9 }

    const string TestHero = "CheatMonsterStarUnitData";

    public SortMethod sortMethod;
    public Func<PlayerUnitData, bool>? isFilteredFunc;

    /// <summary>The highest first.</summary>
    public bool isDescending;

    public UnitComparison(SortMethod method = SortMethod.Default, bool isDescending = true) => (sortMethod, this.isDescending) = (method, isDescending);

    public UnitComparison(UnitComparison other) => other.CopyTo(this);

    /// <summary>
    /// The Equals with two arguments is object.Equals, which deals with nulls before it calls the
    /// override, so the operators do not call themselves.
    /// </summary>
    public static bool operator ==(UnitComparison? a, UnitComparison? b) => Equals(a, b);

    public static bool operator !=(UnitComparison? a, UnitComparison? b) => !Equals(a, b);

    /// <summary>
    /// The round is Power, Level, Element and back to Power. None and Default go on to Element, and
    /// a method outside the round, such as Stars, enters it at Power.
    /// </summary>
    public static SortMethod GetNextSortMethod(SortMethod method) => method switch
    {
        SortMethod.None or SortMethod.Default or SortMethod.Level => SortMethod.Element,
        SortMethod.Power => SortMethod.Level,
        _ => SortMethod.Power,
    };

    /// <summary>
    /// None and Default show the word for power because Descending sorts them by power. A value
    /// outside the enum shows as its number.
    /// </summary>
    public static string GetSortMethodDisplayName(SortMethod method) => method switch
    {
        SortMethod.None or SortMethod.Default => ScriptLocalization.Common.Power,
        SortMethod.Attack => ScriptLocalization.Word.Attack,
        _ => Enum.IsDefined(method) ? ScriptLocalization.Get($"Common/{method}") : method.ToString(),
    };

    public static bool IsValidSortMethod(SortMethod method) => method is SortMethod.Default or SortMethod.Level or SortMethod.Element or SortMethod.Power;

    public void CopyTo(UnitComparison other) => (other.sortMethod, other.isFilteredFunc, other.isDescending) = (sortMethod, isFilteredFunc, isDescending);

    public bool SwitchToNextSortMethod()
    {
        sortMethod = GetNextSortMethod(sortMethod);
        return true;
    }

    public string GetSortMethodName() => GetSortMethodDisplayName(sortMethod);

    /// <summary>By the ids of the player's own heroes.</summary>
    public int Compare(string? a, string? b) => Compare(CurrentPlayer.data?.GetPlayerUnitById(a), CurrentPlayer.data?.GetPlayerUnitById(b));

    /// <summary>A record that makes no sense counts as equal, so that it never stops a sort.</summary>
    public int Compare(PlayerUnitData? a, PlayerUnitData? b)
    {
        try
        {
            ArgumentNullException.ThrowIfNull(a);
            ArgumentNullException.ThrowIfNull(b);
            // Negating turns the whole order round, including the places of TestHero and of the
            // heroes picked by the filter.
            return isDescending ? Descending(a, b) : -Descending(a, b);
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning($"[PlayerUnitData] Compare Bad Data: {a?.playerUnitId} {b?.playerUnitId}\n{error.StackTrace}");
            CommonUtil.TraceLogError("Compare Bad Data", error);
            return 0;
        }
    }

    public bool Equals(UnitComparison? other) =>
        other is not null && (sortMethod, isFilteredFunc, isDescending) == (other.sortMethod, other.isFilteredFunc, other.isDescending);

    public override bool Equals(object? other) => Equals(other as UnitComparison);

    /// <summary>
    /// The hash follows mutable fields, so an instance must not change while it is a key in a hash
    /// table.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(sortMethod, isFilteredFunc, isDescending);

    static int PowerOf(PlayerUnitData hero) => hero.GetStat(StarUnitData.StatType.combatPower);

    static bool IsAboveCommon(PlayerUnitData hero) => hero.GetStarUnitData()!.tier > 0;

    int Descending(PlayerUnitData a, PlayerUnitData b)
    {
        // True compares greater than false, so TestHero goes last in descending order.
        if (a.playerUnitId == TestHero || b.playerUnitId == TestHero)
            return (a.playerUnitId == TestHero).CompareTo(b.playerUnitId == TestHero);
        // The answer for b stands on the left, so a picked hero leads in descending order. Equal
        // answers give 0 and leave the decision to the sort method.
        if (isFilteredFunc?.Invoke(b).CompareTo(isFilteredFunc(a)) is { } picked and not 0)
            return picked;
        // Having b on the left puts the higher first: level 12 for b against 10 for a gives 1, so
        // b leads, and power counts only between equal levels. Elements have a on the left and so
        // ascend, with power descending inside each. Methods without an arm, such as Attack, go by
        // power, then id.
        return sortMethod switch
        {
            SortMethod.Rarity => (IsAboveCommon(b), b.GetStarLevel()).CompareTo((IsAboveCommon(a), a.GetStarLevel())),
            SortMethod.Level => (b.lvl, PowerOf(b)).CompareTo((a.lvl, PowerOf(a))),
            SortMethod.Stars => (b.GetStarLevel(), b.playerUnitId).CompareTo((a.GetStarLevel(), a.playerUnitId)),
            SortMethod.Element => (a.GetElement(), PowerOf(b)).CompareTo((b.GetElement(), PowerOf(a))),
            _ => (PowerOf(b), b.playerUnitId).CompareTo((PowerOf(a), a.playerUnitId)),
        };
    }
}
