using System.Diagnostics.CodeAnalysis;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Something that a player does. <see cref="ServerFunction.Run"/> changes <see cref="Me"/> as the rules say; the rest
/// happens by itself: the player is known by their token and brought up to now, a refusal undoes all that was done, what
/// changed is on the disk before the client hears of it, and a call that was answered changes nothing when it comes again.
/// </summary>
abstract class PlayerFunction : ServerFunction
{
    protected Person Me { get; private set; } = null!;
    protected PlayerData Player => Me.Data;
    protected Ledger Ledger => Me.Ledger;

    /// <summary>The player as it was before this call, for screens that show what a reward has changed.</summary>
    protected JsonText Original { get; private set; }

    /// <summary>The client only looks. Such calls overtake others, so they tell of the player only when it has changed.</summary>
    protected virtual bool IsRead => false;

    /// <summary>What else the server keeps of the player, and the player's client need not know.</summary>
    protected T Own<T>() where T : class, new() => Me.Own<T>();

    protected static void Require([DoesNotReturnIf(false)] bool isAllowed) => Refusal.Unless(isAllowed);

    protected static T Require<T>(T? needed) where T : class => needed ?? throw new Refusal();

    /// <summary>Long work that is done before the call's turn, while others are served. It may read; nothing it changes is kept.</summary>
    protected virtual void Prepare() { }

    /// <summary>Adds what the answer says whether the call was refused or not. It must look at the records anew.</summary>
    protected virtual void Tell() { }

    private protected override Task<string> Answer()
    {
        using (Call.Enter())
            Prepare();
        return Backend.WorkInTurn(AnswerInTurn);
    }

    string AnswerInTurn(Call call)
    {
        Call = call;
        uint uid = Identify();
        if (uid == 0)
            throw new CallError("COGNITO_TOKEN_ERROR");
        if (!IsRead && Backend.Replies.Find(uid, Body.RequestId) is { } given)
            return given;

        Original = call.Records.TextOf<PlayerData>(uid);
        Me = call.Visit(uid);
        try
        {
            Refusal.Unless(!Backend.Replies.IsAnswered(uid, Body.RequestId));
            Run();
        }
        catch (Refusal)
        {
            call.StartOver();
            Me = call.Visit(uid);
        }
        Tell();
        if (Ledger.TakeReports() is { Length: > 0 } reports)
        {
            Reply["lootReports"] = reports;
            Reply["originalPlayerData"] = Original;
        }
        return Finish(uid);
    }

    string Finish(uint uid)
    {
        Call.Records.Save();
        bool isChanged = !IsRead && Backend.Store.IsChanged;
        var player = Call.Records.TextOf<PlayerData>(uid);
        if (!IsRead || player != Original)
            Reply["updatedPlayerData"] = player;
        uint changes = Backend.Accounts.CountChanges(uid, isChanged);
        Reply["orvlock"] = changes;
        string reply = Reply.Write();
        if (isChanged)
            Backend.Replies.Keep(uid, changes, Body.RequestId, reply);
        if (!IsRead)
            Call.Outbox.Answer(() => Backend.Replies.NoteAnswered(uid, Body.RequestId));
        return reply;
    }
}

/// <summary>Something that a player looks at. It writes nothing, but for what the passing of time has brought.</summary>
abstract class PlayerQuery : PlayerFunction
{
    protected sealed override bool IsRead => true;
}

/// <summary>The rules say no. All that the call has done is undone, and the client gets a success with the player as it was.</summary>
sealed class Refusal : Exception
{
    public static void Unless([DoesNotReturnIf(false)] bool isAllowed)
    {
        if (!isAllowed)
            throw new Refusal();
    }
}
