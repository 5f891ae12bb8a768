namespace Orvane.Zarkona.Server;

/// <summary>
/// What a call has to tell those who are online. It leaves after the commit, each thing once, and never after a refusal,
/// an error or a repeated request. Pushes are hints, such as "pvp" or "mailbox": whoever is offline lists anyway.
/// </summary>
sealed class Outbox
{
    readonly HashSet<(uint Uid, string Name)> toPlayers = [];
    readonly HashSet<(uint Gid, string Name)> toGuilds = [];
    readonly List<(string Room, object Line)> lines = [];

    public void Push(uint uid, string name) => toPlayers.Add((uid, name));
    public void PushGuild(uint gid, string name) => toGuilds.Add((gid, name));
    public void Say(string room, object line) => lines.Add((room, line));

    internal void Send(PushChannel channel)
    {
        foreach (var (uid, name) in toPlayers)
            channel.Push(uid, name);
        foreach (var (gid, name) in toGuilds)
            channel.PushGuild(gid, name);
        foreach (var (room, line) in lines)
            channel.Say(room, line);
    }
}
