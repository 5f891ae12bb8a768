namespace Orvane.Zarkona.Server;

/// <summary>The name under which clients call a function, and the "action" they ask of it when it has several.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
sealed class AnswersAttribute(string function, string action = "") : Attribute
{
    public string Function => function;
    public string Action => action;
}

/// <summary>
/// One thing that clients can ask for, whoever they are; what changes a player is a <see cref="PlayerFunction"/>.
/// Its public fields are the keys of the request, under the same names, and hold what the client sent;
/// <see cref="Run()"/> puts the keys of the answer into <see cref="Reply"/>. The records' own rules hold in it as in
/// the game: they take the server's clock and data.
/// </summary>
abstract class ServerFunction
{
    protected Call Call { get; private set; } = null!;
    protected Backend Backend => Call.Backend;
    protected Reply Reply => Call.Reply;
    protected DateTimeOffset Now => Call.Now;
    protected Random Random => Backend.Settings.Random;

    /// <summary>How many ordinary calls one of these counts for, when a client asks for too much.</summary>
    internal virtual int Weight => 1;

    protected abstract void Run();

    internal string Answer(Call call)
    {
        Call = call;
        using (new ServerScope(Now, Backend.Data.Get))
            return Answer();
    }

    private protected virtual string Answer()
    {
        Run();
        return Reply.Write();
    }
}

/// <summary>
/// Ends a call with an error and undoes what it has done. For what is wrong, not for what is merely not allowed now:
/// most errors make the client start over, so a refusal just leaves the player as it is.
/// </summary>
sealed class CallError(string code) : Exception(code);
