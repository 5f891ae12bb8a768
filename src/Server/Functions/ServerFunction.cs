namespace Orvane.Zarkona.Server;

/// <summary>The name under which clients call a function, and the "action" they ask of it when it has several.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
sealed class AnswersAttribute(string function, string action = "") : Attribute
{
    public string Function => function;
    public string Action => action;
}

/// <summary>
/// One thing that clients can ask for, whoever they are; what concerns a player is a <see cref="PlayerFunction"/>.
/// Its public fields are the keys of the request, under the same names, and hold what the client sent;
/// <see cref="Run()"/> puts the keys of the answer into <see cref="Reply"/>. The records' own rules hold in it as in
/// the game: they take the server's clock and data. That is bound to the thread, so no function may await.
/// </summary>
abstract class ServerFunction
{
    protected Call Call { get; private protected set; } = null!;
    protected CallBody Body { get; private set; } = null!;
    protected Backend Backend => Call.Backend;
    protected ReplyKeys Reply => Call.Reply;
    protected DateTimeOffset Now => Call.Now;

    /// <summary>How many ordinary calls one of these counts for, when a client asks for too much.</summary>
    internal virtual int Weight => 1;

    /// <summary>Whether a request may be longer than usual.</summary>
    internal virtual bool TakesLongTexts => false;

    /// <summary>Whether it waits until nothing else of its player is under way.</summary>
    internal virtual bool RunsAlone => false;

    protected abstract void Run();

    /// <summary>Whose player the client has proved to be; 0 without a token that holds.</summary>
    protected uint Identify() => Backend.Accounts.Identify(Body.AccountId, Body.Token, Now);

    internal Task<string> Answer(Backend backend, CallBody body)
    {
        (Call, Body) = (new(backend), body);
        return Answer();
    }

    private protected virtual Task<string> Answer()
    {
        using (Call.Enter())
            Run();
        return Task.FromResult(Reply.Write());
    }
}

/// <summary>
/// Ends a call with an error and undoes what it has done. For what is wrong, not for what is merely not allowed now:
/// most errors make the client start over, so a <see cref="Refusal"/> just leaves the player as it is.
/// </summary>
/// <param name="result">What the client gets beside the error, if anything.</param>
sealed class CallError(string code, ReplyKeys? result = null) : Exception(code)
{
    public string Write()
    {
        var reply = new ReplyKeys { ["errorMessage"] = Message };
        if (result != null)
            reply["result"] = new JsonText(result.Write());
        return reply.Write();
    }
}
