using System.Text.Json.Serialization;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.SocketIO.Chat;

/// <summary>One line of a chat: somebody's words, the game's own, or a guild's mail or request for cards that stands among them.</summary>
public sealed class ChatMessage
{
    public enum MessageType { Player = 0, Sys = 1, GuildMail = 2, Donation = 3 }

    /// <summary>0 for a line that is nobody's.</summary>
    public uint playerId;
    public string? name;
    public int lvl;
    public bool isNameHighlighted;
    public string? msg;
    /// <summary>Shown in place of <see cref="msg"/>, in the reader's language.</summary>
    public StringParamLoc? locMsg;
    public ChatRoomType roomType;

    // These never travel: a sender could slip its own words past the filter.
    [JsonIgnore] public float cellSize, quickCellSize;
    [JsonIgnore] public string? filteredMsg;
    [JsonIgnore] public Mail? mail;
    [JsonIgnore] public dbGuildDonation? donation;

    public MessageType type { get; set; }

    /// <summary>The server's name for the line.</summary>
    public string? timepid { get; set; }

    public DateTimeOffset time { get; set; }

    /// <summary>The line with which a history begins: it says who is not a person.</summary>
    internal bool IsHeading => type == MessageType.Sys && timepid == null;

    /// <summary>A line that is written on this device.</summary>
    public void SetData(MessageType type, ChatRoomType roomType, string msg)
    {
        var sender = type == MessageType.Player ? CurrentPlayer.data : null;
        Begin(type, msg.Trim(), TimeUtil.GetServerTimeNow(), sender?.uid ?? 0, sender?.playerName);
        (this.roomType, mail, locMsg) = (roomType, null, null);
        (lvl, isNameHighlighted) = (sender?.teamLvl ?? 0, sender?.cosmetics?.IsHaveNameHighlight() ?? false);
    }

    public void SetData(Mail? mail)
    {
        if (mail == null)
            return;
        Begin(MessageType.GuildMail, mail.msg, mail.createdAt, mail.fromPID, null);
        this.mail = mail;
    }

    public void SetData(dbGuildDonation? donation, string? playerName)
    {
        if (donation == null)
            return;
        var words = new StringParamLoc("{0} is requesting {1}!", (object?[])[playerName, StarUnitData.GetByTemplateID(donation.unitId)?.GetUnitName()]);
        Begin(MessageType.Donation, words, donation.createdAt, donation.pid, playerName);
        this.donation = donation;
    }

    public bool IsThisPlayer() => playerId == CurrentPlayer.uid;

    /// <summary>0 until it has been measured.</summary>
    public float GetCellSize() => cellSize;

    public void SetCellSize(float size) => cellSize = size;

    void Begin(MessageType kind, string words, DateTimeOffset at, uint sender, string? senderName)
    {
        (type, msg, time, playerId, name) = (kind, words, at, sender, senderName);
        (lvl, cellSize, quickCellSize, filteredMsg) = (0, 0, 0, null);
    }
}
