/*
 * Holds the forms of simple values in one table by type, from which JsonForm.Make takes them
 * before it tries anything else. Each form turns a JSON value into its .NET value in Read, and
 * ReadKey and WriteKey, where a form has them, do the same for the names of map entries. Read
 * often ends in ReadKey, so a quoted value and a map key are parsed alike. Text that does not
 * parse ends as a JsonException.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Orvane.Util;

/// <summary>Values that are one JSON text, number or truth value. What comes in never depends on the device's culture.</summary>
static class PlainForms
{
    /// <summary>
    /// Filled once and only read afterwards, so threads can share it. The forms keep no state
    /// between calls. DateTime pairs the "O" format with RoundtripKind so that a UTC time comes
    /// back as UTC.
    /// </summary>
    static readonly Dictionary<Type, JsonForm> forms = new()
    {
        [typeof(string)] = new TextForm<string>(text => text, value => value),
        [typeof(char)] = new TextForm<char>(char.Parse, value => value.ToString()),
        [typeof(Guid)] = new TextForm<Guid>(Guid.Parse, value => value.ToString()),
        [typeof(TimeSpan)] = new TextForm<TimeSpan>(text => TimeSpan.Parse(text, CultureInfo.InvariantCulture), value => value.ToString("c")),
        [typeof(DateTime)] = new TextForm<DateTime>(
            text => DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind),
            value => value.ToString("O", CultureInfo.InvariantCulture)),
        [typeof(DateTimeOffset)] = new TimeForm(),
        [typeof(Type)] = new TypeForm(),
        [typeof(bool)] = new BoolForm(),
        [typeof(sbyte)] = new NumberForm<sbyte>(),
        [typeof(byte)] = new NumberForm<byte>(),
        [typeof(short)] = new NumberForm<short>(),
        [typeof(ushort)] = new NumberForm<ushort>(),
        [typeof(int)] = new NumberForm<int>(),
        [typeof(uint)] = new NumberForm<uint>(),
        [typeof(long)] = new NumberForm<long>(),
        [typeof(ulong)] = new NumberForm<ulong>(),
        [typeof(float)] = new NumberForm<float>(),
        [typeof(double)] = new NumberForm<double>(),
        [typeof(decimal)] = new NumberForm<decimal>(),
    };

    /// <summary>
    /// The class of a Type object at run time is a subclass of Type, so an exact lookup would miss
    /// it; all such classes are led to the one entry.
    /// </summary>
    internal static JsonForm? Find(Type type) => forms.GetValueOrDefault(typeof(Type).IsAssignableFrom(type) ? typeof(Type) : type);

    /// <summary>The plain type that a marker in front of a bare value names.</summary>
    internal static Type? Named(string name)
    {
        // Full names must match exactly: "System.Int32" finds int, while "int" finds none.
        foreach (var type in forms.Keys)
            if (type.FullName == name)
                return type;
        return null;
    }
}

class TextForm<T>(Func<string, T> parse, Func<T, string> print) : JsonForm where T : notnull
{
    /// <summary>A text takes any value: objects and lists as their JSON, to be read later by whoever knows them.</summary>
    internal override object? Read(JsonElement json) =>
        ReadKey(json.ValueKind == JsonValueKind.String ? json.GetString()! : json.GetRawText());

    internal override object ReadKey(string name)
    {
        // Parsers report bad text in their own ways, as char.Parse("ab") does with a
        // FormatException; callers get a JsonException that keeps the cause.
        try
        {
            return parse(name);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new JsonException($"'{name}' is no {typeof(T).Name}", error);
        }
    }

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => writer.WriteStringValue(print((T)value));

    internal override string? WriteKey(object key) => print((T)key);
}

/// <summary>
/// ParseTime signals failure by null, which becomes an exception here so that map keys, which come
/// through ReadKey, fail in the same way.
/// </summary>
sealed class TimeForm() : TextForm<DateTimeOffset>(
    text => TimeUtil.ParseTime(text) ?? throw new JsonException("DateTimeOffset parsing failed"), TimeUtil.DateTimeToString)
{
    /// <summary>
    /// The base class would pass the raw JSON of a number or object on to the time parser; this
    /// lets only texts through.
    /// </summary>
    internal override object? Read(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? base.Read(json) : throw new JsonException("Expected string in " + json.GetRawText());
}

/// <summary>A reference to a class, by its full name; a name that no known class has gives none.</summary>
sealed class TypeForm : JsonForm
{
    /// <summary>
    /// The search starts in the assembly of JsonForm and goes on to those that refer to it. A value
    /// that is no text gives null instead of an exception.
    /// </summary>
    internal override object? Read(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? KnownTypes.Find(json.GetString()!, typeof(JsonForm).Assembly) : null;

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => writer.WriteStringValue(((Type)value).FullName);
}

sealed class BoolForm : JsonForm
{
    /// <summary>
    /// The text "True" is accepted too, since TryParse ignores case, but the number 1 is refused.
    /// </summary>
    internal override object? Read(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.String => ReadKey(json.GetString()!),
        _ => throw new JsonException($"{json.GetRawText()} is neither true nor false"),
    };

    internal override object ReadKey(string name) =>
        bool.TryParse(name, out bool value) ? value : throw new JsonException($"'{name}' is neither true nor false");

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => writer.WriteBooleanValue((bool)value);

    /// <summary>
    /// Spelled out because bool's ToString would give "True" and "False", unlike the words JSON
    /// uses.
    /// </summary>
    internal override string? WriteKey(object key) => (bool)key ? "true" : "false";
}

sealed class NumberForm<T> : JsonForm where T : struct, INumber<T>
{
    internal override object? Read(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String)
            return ReadKey(json.GetString()!);
        // Float style lets an int take 1e3 as 1000 and 1.0 as 1, while 1.5 for an int or 300 for a
        // byte is refused. The UTF-8 bytes are parsed directly, without making a string first.
        return json.ValueKind == JsonValueKind.Number
            && T.TryParse(JsonMarshal.GetRawUtf8Value(json), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value : throw Unfit(json.GetRawText());
    }

    internal override object ReadKey(string name) =>
        T.TryParse(name, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw Unfit(name);

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper)
    {
        Span<byte> text = stackalloc byte[40];
        // JSON has no number for NaN or infinity, so these go out as texts, which Read accepts
        // through ReadKey. Finite values are already valid JSON digits, hence no validation.
        if (T.IsFinite((T)value) && ((T)value).TryFormat(text, out int length, default, CultureInfo.InvariantCulture))
            writer.WriteRawValue(text[..length], skipInputValidation: true);
        else
            writer.WriteStringValue(WriteKey(value));
    }

    internal override string? WriteKey(object key) => ((T)key).ToString(null, CultureInfo.InvariantCulture);

    static JsonException Unfit(string text) => new($"{text} is no {typeof(T).Name}");
}

/// <summary>Written by name; read by name, by several names with commas between them, or by number.</summary>
sealed class EnumForm(Type type) : JsonForm
{
    /// <summary>
    /// An unquoted 3 arrives as the text "3", which TryParse takes as a number even when no member
    /// has that value. Names must match in case.
    /// </summary>
    internal override object? Read(JsonElement json) =>
        ReadKey(json.ValueKind is JsonValueKind.String ? json.GetString()! : json.GetRawText());

    internal override object ReadKey(string name) =>
        Enum.TryParse(type, name, out var value) ? value : throw new JsonException($"{type.Name} has no member '{name}'");

    /// <summary>
    /// A value without a name is written as its digits in a text, such as "7", and ReadKey turns
    /// that back into the same value.
    /// </summary>
    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => writer.WriteStringValue(value.ToString());

    internal override string? WriteKey(object key) => key.ToString();
}
