using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Orvane.Util;

/// <summary>When a written value names its class in a "$type" member.</summary>
public enum TypeMarks
{
    /// <summary>Never.</summary>
    None,

    /// <summary>Where the declared type alone would not bring the same value back.</summary>
    WhereNeeded,

    /// <summary>On every record.</summary>
    Always,
}

/// <summary>
/// Turns records into JSON and back, member by member: public fields and plain properties under their exact names.
/// Members that the text leaves out keep what the constructor gave them; unknown ones are passed over.
/// A mapper holds settings only, so one may serve any number of threads.
/// </summary>
public sealed class JsonMapper(TypeMarks marks)
{
    static readonly JsonDocumentOptions forgiving = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>Classes whose subclasses are written under the name of the class itself, so that they come back as plain records.</summary>
    public IReadOnlyList<Type> WriteAsBase { get; init; } = [];

    public T? Read<T>(string json) => (T?)Read(typeof(T), json);

    /// <exception cref="JsonException">The text is no JSON, or does not fit the type.</exception>
    public object? Read(Type type, string json)
    {
        using var document = JsonDocument.Parse(json, forgiving);
        return Fit(() => JsonForm.ReadAs(type, document.RootElement));
    }

    public T? Read<T>(ReadOnlyMemory<byte> utf8)
    {
        using var document = JsonDocument.Parse(utf8, forgiving);
        return (T?)Fit(() => JsonForm.ReadAs(typeof(T), document.RootElement));
    }

    /// <summary>Replaces only those members of a record that the text names; a text that is no object names none.</summary>
    public void ReadInto(object record, string json)
    {
        using var document = JsonDocument.Parse(json, forgiving);
        if (JsonForm.Of(record.GetType()) is not RecordForm form)
            throw new JsonException($"{record.GetType()} has no members to read into");
        if (document.RootElement.ValueKind == JsonValueKind.Object)
            Fit(() =>
            {
                form.Fill(record, document.RootElement);
                return record;
            });
    }

    public string Write<T>(T value, bool indented = false) => Write(typeof(T), value, indented);

    /// <exception cref="JsonException">The value has no JSON form, as one that holds itself.</exception>
    public string Write(Type declared, object? value, bool indented = false)
    {
        var buffer = new ArrayBufferWriter<byte>(1024);
        var options = new JsonWriterOptions { Indented = indented, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
        try
        {
            using var writer = new Utf8JsonWriter(buffer, options);
            Write(writer, declared, value);
        }
        catch (Exception error) when (error is InvalidOperationException or ArgumentException or NotSupportedException)
        {
            throw new JsonException(error.Message, error);
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>Half a character, a time beyond all times or a map's missing key only show when the value is made of them.</summary>
    static object? Fit(Func<object?> read)
    {
        try
        {
            return read();
        }
        catch (Exception error)
            when (error is InvalidOperationException or ArgumentException or OverflowException or NotSupportedException or MemberAccessException)
        {
            throw new JsonException(error.Message, error);
        }
    }

    internal void Write(Utf8JsonWriter writer, Type declared, object? value)
    {
        if (value == null)
        {
            writer.WriteNullValue();
            return;
        }
        var type = value.GetType();
        var form = JsonForm.Of(type);
        if (form is RecordForm record)
        {
            bool isTold = type == declared || type == Nullable.GetUnderlyingType(declared);
            record.Write(writer, value, this, marks == TypeMarks.Always || marks == TypeMarks.WhereNeeded && !isTold ? MarkOf(type) : null);
        }
        else if (form.IsBare && declared == typeof(object) && marks != TypeMarks.None)
        {
            writer.WriteStartObject();
            writer.WritePropertyName(JsonForm.Content);
            form.Write(writer, value, this);
            writer.WriteString(JsonForm.Marker, type.FullName);
            writer.WriteEndObject();
        }
        else
        {
            form.Write(writer, value, this);
        }
    }

    string? MarkOf(Type type) => (WriteAsBase.FirstOrDefault(type.IsSubclassOf) ?? type).FullName;
}
