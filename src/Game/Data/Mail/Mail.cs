using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

/// <summary>One message that the server keeps for a player or a guild, maybe with something in it.</summary>
public sealed partial class Mail
{
    public enum MailType
    {
        PLAYER = 0,
        GJOIN = 1,
        GINVITE = 2,
        GINFO = 3,
        SYS = 4,
        GCLAIMLEADER = 5,
    }

    public ulong id;
    public string? playerName;
    /// <summary>The name of a <see cref="MailType"/>.</summary>
    public string? type;
    public uint fromPID;
    public uint gid;
    /// <summary>The guild that invites.</summary>
    public uint fromGID;
    public StringParamLoc msg;
    public string? iconType;
    public LootData.Chest[]? previewChests;
    public LootData.Chest[]? grantChests;
    /// <summary>Not 0 for a mail that is left out when all are claimed at once.</summary>
    public int isCanNotAutoClaim;
    /// <summary>When it goes by itself; the earliest date for one that stays.</summary>
    public DateTimeOffset ttl;
    public DateTimeOffset createdAt;

    public bool IsHaveChests() => grantChests is { Length: > 0 };
}
