namespace Orvane.Zarkona.Server.Functions;

[Answers("Mailbox", "list")]
sealed class ListMail : PlayerQuery
{
    protected override void Run() => Reply["mails"] = Call.Post.List(Me);
}

/// <summary>
/// Takes mails out of the box. Deleting is the same as claiming, so that nobody throws a gift away; ids that are not the player's are skipped.
/// </summary>
[Answers("Mailbox", "claim")]
sealed class ClaimMail : PlayerFunction
{
    public ulong[]? toClaim;

    protected override void Run()
    {
        foreach (ulong id in Call.Post.List(Me).Select(static mail => mail.id).Intersect(toClaim ?? []))
            Call.Post.Take(Me, id);
    }

    protected override void Tell() => Reply["mails"] = Call.Post.List(Me);
}
