/*
 * Picks, for a .NET type, the form that reads and writes its JSON, and keeps that form for later
 * calls. Of looks it up or has Make choose one by a series of tests in which the first match wins.
 * Reading goes through ReadAs, which settles JSON null before a form is asked; containers call it
 * again for their parts. Writing starts in JsonMapper.Write, which deals with nulls and type
 * markers and then calls the form's Write.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Util;

/// <summary>How the values of one type look as JSON. Made once a type, and forgotten with it.</summary>
abstract class JsonForm
{
    internal const string Marker = "$type";
    /// <summary>
    /// Holds a bare value written where any object may stand: unless marks are off, 5 becomes
    /// {"$content":5,"$type":"System.Int32"}.
    /// </summary>
    internal const string Content = "$content";

    static readonly ConditionalWeakTable<Type, JsonForm> forms = new();

    /// <summary>True for one text, number or truth value, whose type is lost where any object may stand.</summary>
    internal virtual bool IsBare => true;

    internal abstract object? Read(JsonElement json);

    internal abstract void Write(Utf8JsonWriter writer, object value, JsonMapper mapper);

    /// <summary>The value that a member name of a JSON object stands for.</summary>
    internal virtual object ReadKey(string name) => throw new JsonException($"'{name}' is no key of this kind");

    /// <summary>The value as a member name, or none when it cannot be one.</summary>
    internal virtual string? WriteKey(object key) => null;

    /// <summary>
    /// Racing threads may each run Make for one type, but GetValue hands them all the one form that
    /// was stored.
    /// </summary>
    internal static JsonForm Of(Type type) => forms.TryGetValue(type, out var form) ? form : forms.GetValue(type, Make);

    /// <summary>
    /// For JSON null, int gives 0 while int? and string give null; a struct comes back zeroed,
    /// without its constructor being run.
    /// </summary>
    internal static object? ReadAs(Type type, JsonElement json) =>
        json.ValueKind != JsonValueKind.Null ? Of(type).Read(json)
        : type.IsValueType && Nullable.GetUnderlyingType(type) == null ? RuntimeHelpers.GetUninitializedObject(type)
        : null;

    static JsonForm Make(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (PlainForms.Find(type) is { } plain)
            return plain;
        if (type.IsDefined(typeof(JsonConverterAttribute), inherit: false))
            return new OwnForm(type);
        if (type == typeof(object))
            return new AnyForm();
        if (type.IsEnum)
            return new EnumForm(type);
        if (type.IsArray)
            return Generic(typeof(ListForm<>), [type.GetElementType()!], type);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
            return Generic(typeof(PairForm<,>), type.GetGenericArguments());
        // Maps are tested before lists, since a dictionary is also an ICollection of its pairs and
        // would otherwise become a list.
        if (Arguments(type, typeof(IDictionary<,>)) is { } pair)
            return Generic(typeof(MapForm<,>), pair, Concrete(type, typeof(Dictionary<,>), pair));
        // Interfaces only: MapForm fills its map through IDictionary, which a class with just the
        // read-only view does not offer.
        if (Arguments(type, typeof(IReadOnlyDictionary<,>)) is { } readOnlyPair && type.IsInterface)
            return Generic(typeof(MapForm<,>), readOnlyPair, Concrete(type, typeof(Dictionary<,>), readOnlyPair));
        if (Arguments(type, typeof(ISet<>)) is { } member)
            return Generic(typeof(ListForm<>), member, Concrete(type, typeof(HashSet<>), member));
        // An IReadOnlyList of int is made as a List of int, but a class that can merely be
        // enumerated becomes a record.
        if (Arguments(type, typeof(ICollection<>)) is { } item || type.IsInterface && (item = Arguments(type, typeof(IEnumerable<>))) != null)
            return Generic(typeof(ListForm<>), item, Concrete(type, typeof(List<>), item));
        return new RecordForm(type);
    }

    static Type Concrete(Type type, Type standard, Type[] arguments) => type.IsInterface ? standard.MakeGenericType(arguments) : type;

    static Type[]? Arguments(Type type, Type definition)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == definition)
            return type.GetGenericArguments();
        // GetInterfaces leaves out the type itself, so an interface such as IDictionary had to be
        // tested above.
        foreach (var face in type.GetInterfaces())
            if (face.IsGenericType && face.GetGenericTypeDefinition() == definition)
                return face.GetGenericArguments();
        return null;
    }

    static JsonForm Generic(Type form, Type[] arguments, params object[] given) =>
        (JsonForm)Activator.CreateInstance(form.MakeGenericType(arguments),
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, null, given, null)!;
}
