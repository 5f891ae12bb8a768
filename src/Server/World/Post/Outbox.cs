namespace Orvane.Zarkona.Server;

/// <summary>
/// What a call has to tell those who are online. It leaves after the commit, each thing once, and never after a refusal,
/// an error or a repeated request. Pushes are hints, such as "pvp" or "mailbox": whoever is offline lists anyway.
/// </summary>
sealed class Outbox
{
    readonly HashSet<(uint Uid, string Name)> toPlayers = [];
    readonly HashSet<(uint Gid, string Name)> toGuilds = [];
    readonly List<(uint Gid, JsonText Line)> lines = [];
    Action? answers;

    public void Push(uint uid, string name) => toPlayers.Add((uid, name));

    /// <summary>To those who are members when the call has ended.</summary>
    public void PushGuild(uint gid, string name) => toGuilds.Add((gid, name));

    /// <summary>For <see cref="ChatRoom"/>, which keeps the line too.</summary>
    public void Say(uint gid, JsonText line) => lines.Add((gid, line));

    /// <summary>To the one who asked. Nobody is told of what came later before that.</summary>
    public void Answer(Action answer) => answers += answer;

    internal void Send(PushChannel channel)
    {
        answers?.Invoke();
        foreach (var (uid, name) in toPlayers)
            channel.Push(uid, name);
        foreach (var (gid, name) in toGuilds)
            channel.PushGuild(gid, name);
        foreach (var (gid, line) in lines)
            channel.Say(gid, line);
    }
}
