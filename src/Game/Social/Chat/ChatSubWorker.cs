using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.SocketIO.Chat;

/// <summary>Keeps the lines of the global room and of the guild's, sends the player's own, and knows how many of them are unread.</summary>
public sealed class ChatSubWorker : SocketIOSubWorker
{
    public enum ChatRoomType { GLOBAL = 0, GUILD = 1, DEBUG = 2 }

    public delegate void ChatUpdateDelgate(ChatRoomType roomType);
    public delegate void ChatMessageDelegate(ChatMessage msg);

    public const string EVT_HISTORY = "message history", EVT_MESSAGE = "message", EVT_REJOIN = "rejoinChat";

    /// <summary>The server drops longer lines.</summary>
    public const int MaxLetters = 200;

    /// <summary>The server drops a line that follows the player's last one more closely.</summary>
    public const int SecondsBetweenLines = 1;

    /// <summary>A line that has not come back by then was dropped, and the next one need not wait for it.</summary>
    const double SecondsForAnEcho = 5;

    /// <summary>The player's lines that show already, but wait for their turn to go to the server.</summary>
    readonly List<ChatMessage> unsent = [];

    List<ChatMessage>? m_guildChatHistory, m_chatHistory;
    uint reader;

    /// <summary>By the wall's clock, as the server counts it.</summary>
    (DateTimeOffset Start, double Seconds) pause;

    public event ChatUpdateDelgate? onMessageHistoryUpdated, onUnreadCountChanged;

    /// <summary>Received or sent.</summary>
    public event ChatMessageDelegate? onNewMessage;

    public static ChatSubWorker? GetInstance() => Service?.GetWorker<ChatSubWorker>();

    public static string? GetRoomTypeName(ChatRoomType roomType) => roomType switch
    {
        ChatRoomType.GLOBAL => ScriptLocalization.Chat.GlobalRoom,
        ChatRoomType.GUILD => ScriptLocalization.Guild.Name,
        _ => null,
    };

    public override string? GetNamespace() => MetaSettingsData.Settings.chatNS;

    public override void OnSocketAuthenticated(Socket socket)
    {
        // What one player was told is not for the next one at this device.
        if (reader != CurrentPlayer.uid)
        {
            (reader, m_chatHistory, m_guildChatHistory) = (CurrentPlayer.uid, null, null);
            unsent.Clear();
        }
        Listen(EVT_HISTORY, OnMessageHistoryUpdated);
        Listen(EVT_MESSAGE, OnNewMessage);
        Listen(Socket.Connect, OnLetIn);
        base.OnSocketAuthenticated(socket);

        void Listen(string eventName, SocketIOCallback handler)
        {
            socket.Off(eventName, handler);
            socket.On(eventName, handler);
        }
    }

    public void OnMessageHistoryUpdated(Socket socket, Packet packet, object?[] args)
    {
        OrvDebug.Log("[ChatManager] Message history updated");
        var room = ChatRoomType.GLOBAL;
        List<ChatMessage> lines = [];
        if (args is [{ } told, { } roomName, ..])
        {
            room = EnumUtil.TryParseEnum<ChatRoomType>(JsonUtil.ToText(roomName)) ?? room;
            lines.AddRange((told as List<object?> ?? []).Select(ReadLine).OfType<ChatMessage>());
        }
        else
        {
            OrvDebug.LogWarning("[ChatManager].OnMessageHistoryUpdated() Bad packet arguments");
        }
        Replace(room, [.. lines, .. unsent.Where(line => line.roomType == room)]);
    }

    public void OnNewMessage(Socket socket, Packet packet, object?[] args)
    {
        if (ConvertArgs<ChatMessage>(args) is not { } line)
            return;
        // The player's own lines were kept when they were sent, and one that crossed with a history has come in it.
        if (line.IsThisPlayer())
        {
            WaitATurn();
        }
        else if (line.timepid == null || GetChatHistory(line.roomType)?.Exists(known => known.timepid == line.timepid) != true)
        {
            AppendMessageToHistory(line);
            onNewMessage?.Invoke(line);
        }
    }

    public bool AppendMessageToHistory(ChatMessage? chatMsg)
    {
        if (chatMsg == null)
            return false;
        if (chatMsg.roomType is ChatRoomType.GLOBAL or ChatRoomType.GUILD)
        {
            bool isGuild = chatMsg.roomType == ChatRoomType.GUILD;
            var lines = isGuild ? m_guildChatHistory ??= [] : m_chatHistory ??= [];
            if (lines.Count >= Math.Max(1, MetaSettingsData.Settings.maxChatCount))
                lines.RemoveAt(0);
            // A guild's mails wait for an answer, so they stay at the bottom.
            lines.Insert(isGuild && !IsMail(chatMsg) ? lines.FindLastIndex(static line => !IsMail(line)) + 1 : lines.Count, chatMsg);
        }
        onUnreadCountChanged?.Invoke(chatMsg.roomType);
        return true;

        static bool IsMail(ChatMessage line) => line.type == ChatMessage.MessageType.GuildMail;
    }

    /// <summary>The line shows at once, and goes to the server as soon as that will take it.</summary>
    public bool SendChatMessage(string? msg, ChatRoomType type)
    {
        if (string.IsNullOrEmpty(msg) || !IsInitialized())
            return false;
        var line = new ChatMessage();
        line.SetData(ChatMessage.MessageType.Player, type, msg);
        AppendMessageToHistory(line);
        if (type == ChatRoomType.DEBUG)
            EmitSocketMessage(EVT_MESSAGE, line);
        else
            unsent.Add(line);
        SendWhatIsDue();
        onNewMessage?.Invoke(line);
        return true;
    }

    public void SendWhatIsDue()
    {
        if (unsent is not [var line, ..] || (Device.Clock.GetUtcNow() - pause.Start).Duration().TotalSeconds < pause.Seconds || !IsConnected())
            return;
        unsent.RemoveAt(0);
        pause = (Device.Clock.GetUtcNow(), SecondsForAnEcho);
        EmitSocketMessage(EVT_MESSAGE, line);
    }

    /// <summary>Forgets what was said in the old guild, and asks for the talk of the new one.</summary>
    public void OnGuildIdChanged(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo)
    {
        if (oldID == newID)
            return;
        if (oldID != 0)
        {
            unsent.RemoveAll(static line => line.roomType == ChatRoomType.GUILD);
            Replace(ChatRoomType.GUILD, null);
        }
        if (IsConnected())
            EmitSocketMessage(EVT_REJOIN, null);
    }

    /// <summary>Oldest first; none until something has come.</summary>
    public List<ChatMessage>? GetChatHistory(ChatRoomType roomType) => roomType switch
    {
        ChatRoomType.GUILD => m_guildChatHistory,
        ChatRoomType.GLOBAL => m_chatHistory,
        _ => null,
    };

    /// <summary>The words as they may be shown.</summary>
    public string? FilterMessage(ChatMessage? msg)
    {
        var filter = RudeWordFilter.Shared;
        if (string.IsNullOrEmpty(msg?.msg))
            return null;
        if (!filter.IsReady)
            return msg.msg;
        filter.IsFuzzy = false;
        return msg.filteredMsg ??= filter.ReplaceAll(msg.msg.Trim(), "english");
    }

    public void UpdateLastReadTime(ChatRoomType roomType)
    {
        // This device only estimates the server's time, and may be a moment behind the newest line. Times are stored in whole milliseconds.
        var read = (GetChatHistory(roomType) ?? []).Select(static line => line.time).Append(ServerTimeSubManager.serverTimeNow).Max();
        OrvPlayerPrefsUtil.Set(ReadKey(roomType), read.AddTicks(TimeSpan.TicksPerMillisecond - 1));
        onUnreadCountChanged?.Invoke(roomType);
    }

    public DateTimeOffset GetLastReadTime(ChatRoomType roomType) => OrvPlayerPrefsUtil.Get(ReadKey(roomType), new DateTimeOffset(new DateTime(1990, 1, 1)));

    public int GetUnreadMessages(ChatRoomType roomType)
    {
        var read = GetLastReadTime(roomType);
        return (roomType == ChatRoomType.GLOBAL ? m_chatHistory : m_guildChatHistory)?.Count(line => line.time > read && !line.IsThisPlayer()) ?? 0;
    }

    static string ReadKey(ChatRoomType room) => "CHAT_READ_" + room;

    static ChatMessage? ReadLine(object? told)
    {
        string text = told == null ? "null" : JsonUtil.ToText(told);
        try
        {
            return FullSerializerUtil.Deserialize<ChatMessage>(text);
        }
        catch (JsonException error)
        {
            OrvDebug.Log("Failed to parse following String:");
            OrvDebug.Log(text);
            OrvDebug.LogWarning("[ChatManager].OnMessageHistoryUpdated Failed to deserialize: " + error.Message);
            return null;
        }
    }

    // The namespace opens a moment after the player was recognised, and only then is there a chat.
    void OnLetIn(Socket socket, Packet packet, object?[] args)
    {
        // The histories come next, and would lack a line that is on its way.
        WaitATurn();
        RaiseConnectionStatusChanged();
    }

    /// <summary>Counted from a word of the server's, it is long enough however slow the line is.</summary>
    void WaitATurn() => pause = (Device.Clock.GetUtcNow(), SecondsBetweenLines + 0.05);

    void Replace(ChatRoomType room, List<ChatMessage>? lines)
    {
        if (room == ChatRoomType.GUILD)
            m_guildChatHistory = lines;
        else if (room == ChatRoomType.GLOBAL)
            m_chatHistory = lines;
        onUnreadCountChanged?.Invoke(room);
        onMessageHistoryUpdated?.Invoke(room);
    }
}
