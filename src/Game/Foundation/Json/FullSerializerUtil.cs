using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.Util;

/// <summary>
/// The game's main JSON: calls to the server and their answers, static data, records kept on the device.
/// Values whose declared type does not tell their class name it themselves.
/// </summary>
public static class FullSerializerUtil
{
    public static JsonMapper SerializerSimple { get; } = new(TypeMarks.WhereNeeded);

    /// <summary>For data files: subclasses that only set other defaults are written as the records they are.</summary>
    public static JsonMapper GetStandardProcessor() =>
        new(TypeMarks.WhereNeeded) { WriteAsBase = [typeof(StarUnitData), typeof(SkinData), typeof(ClientData)] };

    /// <exception cref="System.Text.Json.JsonException">A value that has no JSON form.</exception>
    public static string Serialize(Type type, object? value, JsonMapper? serializer = null, bool isPretty = false) =>
        (serializer ?? SerializerSimple).Write(type, value, isPretty);

    public static string Serialize<T>(T value, JsonMapper? serializer = null, bool isPretty = false) =>
        Serialize(typeof(T), value, serializer, isPretty);

    public static void SerializeStream<T>(T value, TextWriter stream, JsonMapper? serializer = null, bool isPretty = false) =>
        stream.Write(Serialize(typeof(T), value, serializer, isPretty));

    /// <exception cref="System.Text.Json.JsonException">The text is no JSON, or does not fit the type.</exception>
    public static object? Deserialize(Type type, string serializedState, JsonMapper? serializer = null) =>
        (serializer ?? SerializerSimple).Read(type, serializedState);

    public static T? Deserialize<T>(string serializedState, JsonMapper? serializer = null) =>
        (serializer ?? SerializerSimple).Read<T>(serializedState);
}
