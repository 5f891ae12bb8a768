/*
 * Wraps a StringBuilder so that it can be borrowed from the calling thread's ObjectPool and
 * reused. Get takes a spare one or makes a new one, the append methods chain on the wrapper, and
 * Dispose empties it and hands it back. Read the text with ToString before the scope ends.
 */
using System.Text;

namespace Orvane;

/// <summary>A text builder to borrow: <c>using var text = StringBuild.Get();</c> gives it back with the scope.</summary>
public sealed class StringBuild : IDisposable
{
    readonly StringBuilder m_builder = new();

    public static StringBuild Get() => ObjectPool<StringBuild>.Get();

    public StringBuild Append(bool value) => Then(m_builder.Append(value));
    public StringBuild Append(char value) => Then(m_builder.Append(value));
    public StringBuild Append(int value) => Then(m_builder.Append(value));
    public StringBuild Append(long value) => Then(m_builder.Append(value));
    public StringBuild Append(float value) => Then(m_builder.Append(value));
    public StringBuild Append(string? value) => Then(m_builder.Append(value));
    public StringBuild Append(object? value) => Then(m_builder.Append(value));

    public StringBuild AppendFormat(string format, object? arg) => Then(m_builder.AppendFormat(format, arg));
    public StringBuild AppendFormat(string format, object? arg0, object? arg1) => Then(m_builder.AppendFormat(format, arg0, arg1));
    public StringBuild AppendFormat(string format, object? arg0, object? arg1, object? arg2) => Then(m_builder.AppendFormat(format, arg0, arg1, arg2));
    public StringBuild AppendFormat(string format, params object?[] args) => Then(m_builder.AppendFormat(format, args));

    public bool IsEmpty() => m_builder.Length == 0;

    public override string ToString() => m_builder.ToString();

    public void Clear() => m_builder.Clear();

    /// <summary>
    /// Call it once for each Get: given back twice, one builder would be handed to two borrowers.
    /// </summary>
    public void Dispose()
    {
        // Emptied before it goes back, since Get hands out a spare as it is.
        Clear();
        ObjectPool<StringBuild>.Release(this);
    }

    /// <summary>
    /// The append has already run as the argument; only the wrapper is passed on.
    /// </summary>
    StringBuild Then(StringBuilder _) => this;
}
