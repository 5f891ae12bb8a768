using Orvane.Engine;

namespace Orvane.Game.Tests;

/// <summary>Keeps the lines of the log that a test cares for, until it is disposed of.</summary>
sealed class LogEar : IDisposable
{
    readonly Func<string, LogKind, bool> caresFor;

    public LogEar(Func<string, LogKind, bool> caresFor)
    {
        this.caresFor = caresFor;
        Log.Written += Hear;
    }

    /// <summary>Each with the place that it came from.</summary>
    public List<string> Heard { get; } = [];

    public static LogEar ForErrors() => new((_, kind) => IsError(kind));

    public static LogEar ForErrorsAndWrongNames() => new((text, kind) => IsError(kind) || WrongName.Is(text));

    public void Dispose() => Log.Written -= Hear;

    static bool IsError(LogKind kind) => kind is LogKind.Error or LogKind.Exception or LogKind.Assert;

    void Hear(string text, string stack, LogKind kind)
    {
        if (caresFor(text, kind))
            Heard.Add($"{text}\n{stack}");
    }
}
