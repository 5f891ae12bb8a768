using System.Globalization;
using Orvane.SocketIO.Chat;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// A player's turn to speak. Only the words and the kind of room are the client's; who speaks, when, and in which guild is the server's to say.
/// </summary>
[Record("Talk")]
sealed class Talk
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(ChatSubWorker.SecondsBetweenLines);
    static readonly RudeWordFilter filter = RudeWordFilter.LoadShipped();

    public DateTimeOffset lastLine;

    /// <summary>False for a line that is dropped; nobody is told.</summary>
    public static bool Hear(Person who, string? roomType, string? said, Call call)
    {
        uint? gid = roomType switch
        {
            nameof(ChatSubWorker.ChatRoomType.GLOBAL) when MetaSettingsData.Settings.isGlobalChatEnabled => ChatRoom.Everybody,
            nameof(ChatSubWorker.ChatRoomType.GUILD) => who.Guild?.Guild.uid,
            _ => null,
        };
        var talk = who.Own<Talk>();
        if (gid == null || said is not { Length: <= ChatSubWorker.MaxLetters } || OneLine(said) is not { Length: > 0 } words
            || !call.World.CanBeRead(words) || !MayTalk(who) || call.Since(talk.lastLine) < pause)
        {
            return false;
        }
        talk.lastLine = call.Now;
        new ChatRoom(gid.Value, call).Say(who, filter.ReplaceAll(words, "english"));
        if (gid != ChatRoom.Everybody)
            new GuildLife(gid.Value, call).Answer(who);
        return true;
    }

    /// <summary>The chat opens with the guilds.</summary>
    public static bool MayTalk(Person who) => who.Data.teamLvl >= MetaSettingsData.Settings.guildsUnlockTeamLevel;

    /// <summary>Two hundred line breaks would push everybody else's words off the screen.</summary>
    static string OneLine(string said) => string.Concat(said.Select(static sign =>
        char.GetUnicodeCategory(sign) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator ? ' ' : sign)).Trim();
}
