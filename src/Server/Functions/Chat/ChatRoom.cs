using Orvane.Util;
using Orvane.Mordrel.Localize;
using Orvane.SocketIO.Chat;

namespace Orvane.Zarkona.Server;

/// <summary>The lines of one guild's chat, or of everybody's. What is said is kept, and shown to those who are there when the call has ended.</summary>
sealed class ChatRoom(uint gid, Call call)
{
    /// <summary>In place of a guild.</summary>
    public const uint Everybody = 0;

    public const int Kept = 100, Told = 50;

    /// <summary>A real player's words, as they may be shown.</summary>
    public void Say(Person who, string words) => Add(From(who, new() { msg = words, time = call.Now }));

    /// <summary>A neighbour's words, which each reader gets in their own language.</summary>
    public void Recite(Person who, StringParamLoc words, DateTimeOffset at) => Add(From(who, new() { locMsg = words, time = at }));

    /// <summary>A word from the game itself.</summary>
    public void Announce(StringParamLoc news) => Add(new() { type = ChatMessage.MessageType.Sys, locMsg = news, time = call.Now });

    /// <summary>The oldest first.</summary>
    public List<ChatMessage> Last(int count) => call.Store.AskRows(static row =>
    {
        var line = FullSerializerUtil.Deserialize<ChatMessage>(row.GetString(1))!;
        line.timepid = row.GetString(0);
        return line;
    }, "SELECT * FROM (SELECT id, json FROM chat WHERE gid = @0 ORDER BY id DESC LIMIT @1) ORDER BY id", gid, count);

    /// <summary>What a newcomer to the room is shown. It begins by saying who is not a person.</summary>
    public JsonText History()
    {
        var lines = Last(Told);
        var start = lines.FirstOrDefault()?.time ?? call.Now;
        lines.Insert(0, new() { type = ChatMessage.MessageType.Sys, locMsg = "Chat/Honesty", roomType = RoomType, time = start.AddSeconds(-1) });
        return new(FullSerializerUtil.Serialize(lines));
    }

    public void Clear() => call.Store.Do("DELETE FROM chat WHERE gid = @0", gid);

    ChatSubWorker.ChatRoomType RoomType => gid == Everybody ? ChatSubWorker.ChatRoomType.GLOBAL : ChatSubWorker.ChatRoomType.GUILD;

    static ChatMessage From(Person who, ChatMessage line)
    {
        (line.playerId, line.name, line.lvl, line.isNameHighlighted) = (who.Uid, who.Data.playerName, who.Data.teamLvl, who.IsNameHighlighted);
        return line;
    }

    void Add(ChatMessage line)
    {
        line.roomType = RoomType;
        line.timepid = call.Store.Ask<string>("INSERT INTO chat (gid, json) VALUES (@0, @1) RETURNING id", gid, FullSerializerUtil.Serialize(line));
        call.Store.Do("DELETE FROM chat WHERE gid = @0 AND id <= (SELECT id FROM chat WHERE gid = @0 ORDER BY id DESC LIMIT 1 OFFSET @1)", gid, Kept);
        call.Outbox.Say(gid, new(FullSerializerUtil.Serialize(line)));
    }
}
