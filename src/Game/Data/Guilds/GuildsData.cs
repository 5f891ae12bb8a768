using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>The rules of guilds: ranks and what they allow, cards given away, and the signs to choose from.</summary>
public sealed partial class GuildsData
{
    public enum GuildRoles
    {
        GuildLeader = 10000,
        GuildColeader = 5000,
        GuildElder = 1000,
        GuildInitiate = 100,
    }

    public enum GuildActions
    {
        Invite = 0,
        Leave = 1,
        Kick = 2,
        Disband = 3,
        Promote = 4,
        Demote = 5,
        TransferLeader = 6,
        ChangeProfileInfo = 7,
        UseGuildMailbox = 8,
    }

    public enum GuildIconType
    {
        Background = 0,
        Foreground = 1,
    }

    public record struct GuildIconSprite(string id, OrvAssetSprite spriteAsset)
    {
        public string id = id;
        public OrvAssetSprite spriteAsset = spriteAsset;
    }

    /// <summary>What giving away one card earns.</summary>
    public record struct DonationOptionsTier(int donationPoints, int gold, int teamXp)
    {
        public int donationPoints = donationPoints;
        public int gold = gold;
        public int teamXp = teamXp;
    }

    public Dictionary<int, GuildRoles>? intToGuildRoles;
    public Dictionary<GuildRoles, int>? guildRolesToInt;
    /// <summary>The terms of the ranks' names.</summary>
    public Dictionary<GuildRoles, string>? guildRolesToLoc;
    public Dictionary<GuildRoles, GuildActions[]>? rolesToActions;

    public int donationRequestValidSec = 86400;
    public int donationRequestCooldownSec = 25200;
    public int donationCooldownSec = 25200;
    public int donationsRequestEpicCooldownSec = 172800;
    public int donationCooldownOnLeaveGuildSec = 10800;
    public Dictionary<StarUnitData.Tier, DonationOptionsTier>? donationTierOptions;

    // Epic cards may be asked for once a week, between these two moments. Sunday is day 0.
    public int donationEpicStartDayOfWeekUTC;
    public int donationEpicStartHourUTC = 8;
    public int donationEpicStartMinUTC;
    public int donationEpicStartSecUTC;
    public int donationEpicEndDayOfWeekUTC = 1;
    public int donationEpicEndHourUTC = 7;
    public int donationEpicEndMinuteUTC = 59;
    public int donationEpicEndSecUTC = 59;
    public int dailyDonationPtsResetHourUTC;
    public int dailyDonationPtsResetMinuteUTC;
    public int dailyDonationPtsResetSecUTC;
    public int weeklyGuildDonationPtsResetHourOfWeekUTC;
    public int weeklyGuildDonationPtsResetMinuteOfWeekUTC;
    public int weeklyGuildDonationPtsResetSecondOfWeekUTC;

    public string isActiveString = "ACT_T";
    public string isInactiveString = "ACT_F";
    public string numPlayersPrefix = "PLY_";
    public LootData.Chest creationCost = LootData.Chest.ChestGold(500);
    public Dictionary<string, GuildIconSprite>? bgIcons;
    public Dictionary<string, GuildIconSprite>? fgIcons;
    /// <summary>Between the two halves of a sign's id.</summary>
    public string iconDelimiter = "::";
    public string? defaultIconId_BG;
    public string? defaultIconId_FG;
    public short minNameLength = 2;
    public short maxNameLength = 32;
    public short maxDesLength = 128;
    public int guildAutokickTime = 1209600;
    public short maxPlayersInGuild = 1;

    // Who may take over from a leader who has been away.
    public long minLeaderOfflineTS = 1625865551;
    public KeyValuePair<GuildRoles, int>[] minSecToClaimLeader =
        [new(GuildRoles.GuildColeader, 1209600), new(GuildRoles.GuildElder, 1814400), new(GuildRoles.GuildInitiate, 2419200)];
    public uint minInitiateSecToClaimLeader = 259200;
    public uint afkLeaderClaimRemindMeSec = 432000;

    public static GuildsData? GetData() => StaticDataService.GetInstanceModel<GuildsDataModel>()?.data;

    public Dictionary<string, GuildIconSprite>? GetIconDatas(GuildIconType type) => type switch
    {
        GuildIconType.Background => bgIcons,
        GuildIconType.Foreground => fgIcons,
        _ => null,
    };

    public IEnumerable<string>? GetIconIDs(GuildIconType type) => GetIconDatas(type)?.Keys;
    public int GetIconSpriteCount(GuildIconType type) => GetIconDatas(type)?.Count ?? 0;
    public bool IsHaveIconSprite(GuildIconType type, string? id) => id != null && (GetIconDatas(type)?.ContainsKey(id) ?? false);
    public OrvAssetSprite? GetIconSprite(GuildIconType type, string? id) => IsHaveIconSprite(type, id) ? GetIconDatas(type)![id!].spriteAsset : null;

    public string? GetDefaultIconID(GuildIconType type) => type switch
    {
        GuildIconType.Background => defaultIconId_BG,
        GuildIconType.Foreground => defaultIconId_FG,
        _ => null,
    };

    public string? GetRandomIconID(GuildIconType type) =>
        GetIconDatas(type) is { Count: > 0 } icons ? icons.Keys.ElementAt(RandomSource.Shared.Range(0, icons.Count)) : null;
}

public sealed class GuildsDataModel : StaticDataModel<GuildsData>
{
    protected override bool MultithreadNonBlocking => true;

    public override void Reset() => data = new();
}
