using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>One message that the server keeps for a player or a guild, maybe with something in it.</summary>
public sealed class Mail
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

    public enum MailIconType
    {
        None = 0,
        PromoteLeagueSilver = 1,
        PromoteLeagueGold = 2,
        PromoteLeaguePlatinum = 3,
        PromoteLeagueDiamond = 4,
        DemoteLeagueBronze = 5,
        DemoteLeagueSilver = 6,
        DemoteLeagueGold = 7,
        DemoteLeaguePlatinum = 8,
        EventLeaderboardRewardBronze = 9,
        EventLeaderboardRewardSilver = 10,
        EventLeaderboardRewardGold = 11,
        EventLeaderboardRewardPlatinum = 12,
        EventLeaderboardRewardDiamond = 13,
        PvPLeaderboardRewardBronze = 14,
        PvPLeaderboardRewardSilver = 15,
        PvPLeaderboardRewardGold = 16,
        PvPLeaderboardRewardPlatinum = 17,
        PvPLeaderboardRewardDiamond = 18,
    }

    static readonly DateTimeOffset earliestExpiry = new(new DateTime(1980, 1, 1));

    public ulong id;
    public string? playerName;
    /// <summary>The name of a <see cref="MailType"/>.</summary>
    public string? type;
    public uint fromPID;
    public uint gid;
    /// <summary>The guild that invites.</summary>
    public uint fromGID;
    public StringParamLoc msg;
    /// <summary>The name of a <see cref="MailIconType"/>, or none.</summary>
    public string? iconType;
    public LootData.Chest[]? previewChests;
    public LootData.Chest[]? grantChests;
    /// <summary>Not 0 for a mail that is left out when all are claimed at once.</summary>
    public int isCanNotAutoClaim;
    /// <summary>When it goes by itself; the earliest date for one that stays.</summary>
    public DateTimeOffset ttl;
    public DateTimeOffset createdAt;

    public bool IsHaveChests() => grantChests is { Length: > 0 };

    public bool IsNew() => MailboxManager.instance?.IsNewMail(this) ?? false;

    public bool IsFromGuild() => fromGID != 0 && GetMailType() == MailType.GINVITE;

    public bool IsCanClaimAll() => isCanNotAutoClaim == 0;

    public bool IsWillAutoDelete() => ttl > earliestExpiry;

    /// <summary>A kind that this game does not know counts as a word from the game itself.</summary>
    public MailType GetMailType()
    {
        if (type != null && EnumUtil.HasValue<MailType>(type))
            return Enum.Parse<MailType>(type);
        Log.Error("[Mail] Unrecognized mail type: " + type);
        return MailType.SYS;
    }

    public MailIconType GetMailIconType() => EnumUtil.TryParseEnum<MailIconType>(iconType) ?? MailIconType.None;

    public StringParamLoc GetSenderText() =>
        GetMailType() == MailType.SYS ? new("Mail/From", [(StringParamLoc)"Word/GameTitle"])
        : string.IsNullOrEmpty(playerName) ? ""
        : new StringParamLoc("Mail/From", new object?[] { playerName });
}
