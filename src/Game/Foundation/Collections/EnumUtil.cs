/*
 * Parses, lists and combines the members of any enum. ParseEnum is the strict form of TryParseEnum
 * and turns its null into an exception. The smallest and largest values are computed as int and
 * the mask as long, so members outside those ranges make the conversion throw.
 */
using Orvane.Engine;

namespace Orvane.Util;

public static class EnumUtil
{
    /// <summary>The member of that name in any letter case; another text throws.</summary>
    public static T ParseEnum<T>(string value) where T : struct, Enum =>
        TryParseEnum<T>(value) ?? throw new ArgumentException($"{typeof(T).Name} has no member {value}");

    /// <summary>
    /// Enum.TryParse alone would also accept numbers and comma lists. Here "3" gives null, and
    /// "A,B" passes only for an enum marked with Flags. A null text fails the first test, so
    /// Contains is not reached.
    /// </summary>
    public static T? TryParseEnum<T>(string? value) where T : struct, Enum =>
        Enum.TryParse<T>(value, ignoreCase: true, out var result) && !IsNumber(value) && (!value!.Contains(',') || IsFlags<T>()) ? result : null;

    /// <summary>Whether the text is exactly a member's name; letter case counts.</summary>
    public static bool HasValue<T>(string value) where T : struct, Enum => Array.IndexOf(Enum.GetNames<T>(), value) >= 0;

    /// <summary>
    /// Does not check that a member has the value; a number without a member still becomes a T.
    /// </summary>
    public static T ObjectToEnum<T>(object value) where T : struct, Enum => (T)Enum.ToObject(typeof(T), value);

    public static T[] GetValues<T>() where T : struct, Enum => Enum.GetValues<T>();

    public static int GetValueCount<T>() where T : struct, Enum => Enum.GetNames<T>().Length;

    /// <summary>
    /// An enum without members gives int.MaxValue.
    /// </summary>
    public static int GetMinValue<T>() where T : struct, Enum
    {
        int min = int.MaxValue;
        foreach (var value in Enum.GetValues<T>())
            min = Math.Min(min, Convert.ToInt32(value));
        return min;
    }

    /// <summary>
    /// An enum without members gives int.MinValue.
    /// </summary>
    public static int GetMaxValue<T>() where T : struct, Enum
    {
        int max = int.MinValue;
        foreach (var value in Enum.GetValues<T>())
            max = Math.Max(max, Convert.ToInt32(value));
        return max;
    }

    /// <summary>
    /// Joins the bits of all members: 1, 2 and 4 give 7.
    /// </summary>
    public static T GetAllMask<T>() where T : struct, Enum
    {
        long mask = 0;
        foreach (var value in Enum.GetValues<T>())
            mask |= Convert.ToInt64(value);
        return (T)Enum.ToObject(typeof(T), mask);
    }

    /// <summary>Any member, chosen with the engine's own random source: not for anything that is replayed.</summary>
    public static T RandomValue<T>() where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        return values[RandomSource.Shared.Range(0, values.Length)];
    }

    static bool IsFlags<T>() => typeof(T).IsDefined(typeof(FlagsAttribute), false);

    /// <summary>
    /// A member's name can't begin with a digit or a sign, so no real name is turned away.
    /// </summary>
    static bool IsNumber(string? text) => text != null && text.TrimStart() is [>= '0' and <= '9' or '-' or '+', ..];
}
