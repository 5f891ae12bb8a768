namespace Orvane.Zarkona.Server;

/// <summary>The name under which clients call a function, and the "action" they ask of it when it has several.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
sealed class AnswersAttribute(string function, string action = "") : Attribute
{
    public string Function => function;
    public string Action => action;
}

/// <summary>
/// One thing that clients can ask for. Its public fields are the keys of the request, under the same names, and hold
/// what the client sent; <see cref="Run"/> puts the keys of the answer into <see cref="Reply"/>.
/// </summary>
abstract class ServerFunction
{
    protected Call Call { get; private set; } = null!;
    protected Dictionary<string, object?> Reply => Call.Reply;
    protected DateTimeOffset Now => Call.Now;

    internal void Run(Call call)
    {
        Call = call;
        Run();
    }

    protected abstract void Run();
}

/// <summary>Ends a call with an error. For what is wrong, not for what is merely not allowed now: most errors make the client start over.</summary>
sealed class CallError(string code) : Exception(code);
