using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Util;

/// <summary>
/// A class or struct as an object of its members: its own before those it inherits, fields before properties.
/// <see cref="JsonIgnoreAttribute"/> leaves a member out, <see cref="JsonIncludeAttribute"/> takes a private field in,
/// <see cref="JsonPropertyNameAttribute"/> gives it another name.
/// </summary>
sealed class RecordForm : JsonForm
{
    sealed class Member(MemberInfo declared, FieldInfo field)
    {
        public readonly FieldInfo Field = field;
        public readonly string Name = NameOf(declared);
        public readonly byte[] Utf8Name = Encoding.UTF8.GetBytes(NameOf(declared));
        JsonForm? form;

        static string NameOf(MemberInfo declared) => declared.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? declared.Name;

        /// <summary>Looked up late, since a record may hold others of its own kind.</summary>
        public JsonForm Form => form ??= Of(Field.FieldType);
    }

    readonly Member[] members;
    readonly ConcurrentDictionary<string, JsonForm> kinds = new();
    readonly ConstructorInvoker? maker;
    readonly MethodInfo? fromText;

    internal Type Type { get; }

    /// <summary>As they are called in the text.</summary>
    internal IEnumerable<(string Name, Type Type)> Members => members.Select(static member => (member.Name, member.Field.FieldType));

    internal override bool IsBare => false;

    internal RecordForm(Type type)
    {
        Type = type;
        members = [.. FindMembers(type)];
        var constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        maker = type.IsAbstract || constructor == null ? null : ConstructorInvoker.Create(constructor);
        fromText = type.GetMethod("op_Implicit", [typeof(string)]);
        if (fromText?.ReturnType != type)
            fromText = null;
    }

    internal override object? Read(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String && fromText != null)
            return fromText.Invoke(null, [json.GetString()]);
        if (json.ValueKind != JsonValueKind.Object)
            throw new JsonException($"Expected {Type.Name}, found {json.ValueKind}");
        if (Type.IsSealed || !json.TryGetProperty("$type"u8, out var marker))
            return Make(json);
        var kind = FindKind(marker.ToString());
        return kind is RecordForm record ? record.Make(json) : kind.Read(json);
    }

    /// <summary>Kinds from an assembly that may be unloaded are looked up anew each time.</summary>
    JsonForm FindKind(string name)
    {
        if (kinds.TryGetValue(name, out var known))
            return known;
        var type = KnownTypes.FindKind(name, Type);
        var form = Of(type);
        if (!type.IsCollectible)
            kinds[name] = form;
        return form;
    }

    object Make(JsonElement json)
    {
        if (Type.IsAbstract)
            throw new JsonException($"{Type.Name} needs a \"{Marker}\" that says which kind it is");
        var record = maker != null ? maker.Invoke() : RuntimeHelpers.GetUninitializedObject(Type);
        Fill(record, json);
        return record;
    }

    internal void Fill(object record, JsonElement json)
    {
        int next = 0;
        foreach (var property in json.EnumerateObject())
        {
            if (Find(property, ref next) is not { } member)
                continue;
            try
            {
                // Null sets a number or struct to zero.
                member.Field.SetValue(record, property.Value.ValueKind == JsonValueKind.Null ? null : member.Form.Read(property.Value));
            }
            catch (JsonException error) when (error.Path == null)
            {
                throw new JsonException($"{error.Message} ({Type.Name}.{member.Name})", $"{Type.Name}.{member.Name}", null, null, error);
            }
        }
    }

    /// <summary>Texts mostly keep the order of the members, so the search goes on from the last one found.</summary>
    Member? Find(JsonProperty property, ref int next)
    {
        for (int i = 0; i < members.Length; i++)
        {
            int at = (next + i) % members.Length;
            if (!property.NameEquals(members[at].Utf8Name))
                continue;
            next = at + 1;
            return members[at];
        }
        return null;
    }

    internal override void Write(Utf8JsonWriter writer, object value, JsonMapper mapper) => Write(writer, value, mapper, null);

    internal void Write(Utf8JsonWriter writer, object value, JsonMapper mapper, string? mark)
    {
        writer.WriteStartObject();
        foreach (var member in members)
        {
            writer.WritePropertyName(member.Utf8Name);
            mapper.Write(writer, member.Field.FieldType, member.Field.GetValue(value));
        }
        if (mark != null)
            writer.WriteString(Marker, mark);
        writer.WriteEndObject();
    }

    /// <summary>A plain property is reached through the field behind it, so that it may be read-only to everybody else.</summary>
    static IEnumerable<Member> FindMembers(Type? type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var seen = new HashSet<string>();
        for (; type != null && type != typeof(object) && type != typeof(ValueType); type = type.BaseType)
        {
            foreach (var field in type.GetFields(own))
                if ((field.IsPublic || field.IsDefined(typeof(JsonIncludeAttribute))) && IsData(field, field.FieldType) && seen.Add(field.Name))
                    yield return new(field, field);
            foreach (var property in type.GetProperties(own))
                if (property.GetMethod is { IsPublic: true } && IsData(property, property.PropertyType)
                    && type.GetField($"<{property.Name}>k__BackingField", own) is { } behind && seen.Add(property.Name))
                    yield return new(property, behind);
        }
    }

    static bool IsData(MemberInfo member, Type type) =>
        !member.IsDefined(typeof(JsonIgnoreAttribute)) && !type.IsSubclassOf(typeof(Delegate)) && !type.IsByRefLike && !type.IsPointer;
}
