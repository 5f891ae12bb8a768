/*
 * Reads typed values out of a string-keyed dictionary of loose objects, and builds such
 * dictionaries from flat argument lists. Each Parse passes its own default by reference to the
 * matching ParseOptional, so the default survives when there is nothing to read. All ParseOptional
 * forms but the uint[] one go through Convert, which does the lookup and the null test and then
 * runs a converter for the type. Numbers, bools and enums are turned into invariant text and
 * parsed; Fix64 and the other arrays are taken as they are or read from JSON. The class keeps no
 * state.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using Orvane.Zarkona.Model;

namespace Orvane.Util;

/// <summary>
/// Typed reading of string-keyed parameters, such as those of a buff. Numbers are read the same in every language,
/// because a battle's parameters must mean the same on the device and on the server.
/// </summary>
public static class DictionaryUtil
{
    /// <summary>
    /// The parameter doubles as the result. It is the method's own copy, so writing to it by
    /// reference does not touch the caller's variable. With a default of 3, a stored "7" gives 7
    /// and a missing key gives 3, but a stored "x" throws instead of falling back to 3.
    /// </summary>
    public static int Parse(IDictionary<string, object?>? @params, string key, int defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    public static byte Parse(IDictionary<string, object?>? @params, string key, byte defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    public static float Parse(IDictionary<string, object?>? @params, string key, float defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    public static bool Parse(IDictionary<string, object?>? @params, string key, bool defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? Parse(IDictionary<string, object?>? @params, string key, string? defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    public static Fix64 Parse(IDictionary<string, object?>? @params, string key, Fix64 defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static int[]? Parse(IDictionary<string, object?>? @params, string key, int[]? defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static float[]? Parse(IDictionary<string, object?>? @params, string key, float[]? defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string[]? Parse(IDictionary<string, object?>? @params, string key, string[]? defaultValue)
    {
        ParseOptional(@params, key, ref defaultValue);
        return defaultValue;
    }

    // Each form leaves the result as it is when the key is missing or holds nothing, and throws when the text does not fit.

    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref int result) =>
        Convert(@params, key, ref result, value => int.Parse(Text(value), CultureInfo.InvariantCulture));

    /// <summary>
    /// A negative number such as "-1" throws an OverflowException instead of wrapping round.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref uint result) =>
        Convert(@params, key, ref result, value => uint.Parse(Text(value), CultureInfo.InvariantCulture));

    /// <summary>
    /// Only 0 to 255 fit; "300" throws an OverflowException and is not cut down to a byte.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref byte result) =>
        Convert(@params, key, ref result, value => byte.Parse(Text(value), CultureInfo.InvariantCulture));

    /// <summary>
    /// The invariant culture takes the point as the decimal sign and the comma as a group
    /// separator, so "1.5" gives 1.5 but "1,5" gives 15.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref float result) =>
        Convert(@params, key, ref result, value => float.Parse(Text(value), CultureInfo.InvariantCulture));

    /// <summary>
    /// Takes "true" and "false" in any letter case, and so a boxed bool too. The number 1 or the
    /// text "1" throws a FormatException.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref bool result) =>
        Convert(@params, key, ref result, value => bool.Parse(Text(value)));

    /// <summary>
    /// Anything that is not null has a text, so a stored number is accepted as well: 1.5 gives
    /// "1.5".
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, [NotNullIfNotNull(nameof(result))] ref string? result) =>
        Convert(@params, key, ref result, Text);

    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref Fix64 result) =>
        Convert(@params, key, ref result, TypedOrJson<Fix64>);

    /// <summary>
    /// A stored int[] is handed out as the same instance, so a caller that changes it changes the
    /// parameters too. A text such as "[1,2]" gives a new array on each call.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, [NotNullIfNotNull(nameof(result))] ref int[]? result) =>
        Convert(@params, key, ref result, TypedOrJson<int[]>);

    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, [NotNullIfNotNull(nameof(result))] ref float[]? result) =>
        Convert(@params, key, ref result, TypedOrJson<float[]>);

    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, [NotNullIfNotNull(nameof(result))] ref string[]? result) =>
        Convert(@params, key, ref result, TypedOrJson<string[]>);

    /// <summary>
    /// Unlike the other array forms, this one has no JSON fallback: a text such as "[1,2]" returns
    /// false and leaves the result alone, without an exception.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, [NotNullIfNotNull(nameof(result))] ref uint[]? result)
    {
        if (@params == null || !@params.TryGetValue(key, out var value) || value is not uint[] array)
            return false;
        result = array;
        return true;
    }

    /// <summary>
    /// Letter case counts here. Digits are accepted too: 2 becomes the enum value 2 whether or not
    /// a member has that value.
    /// </summary>
    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref TileElement result) =>
        Convert(@params, key, ref result, value => Enum.Parse<TileElement>(Text(value)));

    public static bool ParseOptional(IDictionary<string, object?>? @params, string key, ref UnitStatus result) =>
        Convert(@params, key, ref result, value => Enum.Parse<UnitStatus>(Text(value)));

    /// <summary>
    /// For a value type a missing key gives its default, such as 0, which the caller can't tell
    /// from a stored 0.
    /// </summary>
    public static TValue? GetValueOrDefault<TKey, TValue>(IDictionary<TKey, TValue> dictionary, TKey key) where TKey : notnull =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    /// <summary>A new dictionary from key, value, key, value and so on.</summary>
    public static Dictionary<string, object?> ParamsToDictionary(params object?[] inputParams)
    {
        // Catches a call that was meant for the other method. Without this test the dictionary
        // would be taken for the first key, or the caller would get the message about pairs, which
        // hides the real mistake.
        if (inputParams.Length > 0 && inputParams[0] is IDictionary<string, object?>)
            throw new ArgumentException("[DictionaryUtil].ParamsToDictionary first paramter is a dictionary, please use ParamsToDictionaryUseExisting instead");
        var dictionary = new Dictionary<string, object?>();
        ParamsToDictionaryUseExisting(dictionary, inputParams);
        return dictionary;
    }

    /// <summary>
    /// Replaces the whole content of the dictionary; nothing that was in it stays.
    /// </summary>
    public static void ParamsToDictionaryUseExisting(IDictionary<string, object?> dictionaryInstance, params object?[] inputParams)
    {
        // Tested before the clearing, so an odd list throws and leaves the dictionary as it was.
        if (inputParams.Length % 2 != 0)
            throw new ArgumentException("Invalid parameter number. Need to pass in string and object pairs");
        dictionaryInstance.Clear();
        // Walks in steps of two: "a", 1, "b", 2 gives a = 1 and b = 2. Keys go through Text, so
        // the number 5 becomes the key "5". A key that comes twice keeps its last value, because
        // the indexer overwrites where Add would throw.
        for (int i = 0; i < inputParams.Length; i += 2)
            dictionaryInstance[Text(inputParams[i])] = inputParams[i + 1];
    }

    /// <summary>
    /// A stored null counts as missing. The result is assigned only after the converter has
    /// returned, so a value that does not fit throws and leaves the caller's variable unchanged.
    /// </summary>
    static bool Convert<T>(IDictionary<string, object?>? @params, string key, ref T result, Func<object, T> convert)
    {
        if (@params == null || !@params.TryGetValue(key, out var value) || value == null)
            return false;
        result = convert(value);
        return true;
    }

    /// <summary>
    /// System.Convert is written in full because this class has a method called Convert. The
    /// invariant culture makes 1.5 come out as "1.5" on every device, which the invariant parsing
    /// above relies on.
    /// </summary>
    static string Text(object? value) => System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// A value that already has the type skips JSON. The JSON text null is refused with an
    /// exception, so an array form does not hand out null as if it had been read.
    /// </summary>
    static T TypedOrJson<T>(object value) =>
        value is T typed ? typed : JsonSerializer.Deserialize<T>(Text(value)) ?? throw new JsonException("null where a value was expected");
}
