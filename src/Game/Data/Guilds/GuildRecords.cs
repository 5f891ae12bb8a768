using System.Globalization;
using System.Text.Json.Serialization;

namespace Orvane.Zarkona;

/// <summary>A guild as it stands beside a player's name.</summary>
public class DbGuildSimple
{
    /// <summary>0 for no guild.</summary>
    public uint uid;
    public string? name;
    public string? iconID;
}

/// <summary>What a guild tells about itself.</summary>
public sealed class DbGuild : DbGuildSimple
{
    GuildIcon? icon;

    public string? id;
    public string? description;
    public string? invMode;
    /// <summary>A number with a prefix, see <see cref="GetNumPlayers"/>.</summary>
    public string? numPlayers;
    public string? region;
    public string? minTrophy;
    public byte rating;
    public uint guildPoints;
    public DateTimeOffset updatedAt;
    public DateTimeOffset createdAt;

    public GuildIcon GetIcon() => icon ??= new GuildIcon(iconID);
    public GuildsData.GuildInvMode GetInvMode() => GuildsData.ToGuildInvMode(invMode) ?? GuildsData.GetDefaultInvMode();
    public GuildsData.GuildRegions GetRegion() => GuildsData.ToGuildRegion(region) ?? GuildsData.GetDefaultRegion();
    public GuildsData.GuildMinTrophies GetMinTrophy() => GuildsData.ToGuildMinTrophy(minTrophy) ?? GuildsData.GetDefaultMinTrophy();
    public int GetMinTrophyInt() => GuildsData.ToGuildMinTrophyInt(GetMinTrophy());

    public int GetNumPlayers() => GuildsData.GetData() is { } rules
        && int.TryParse(numPlayers?.Replace(rules.numPlayersPrefix, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out int count) ? count : 0;
}

public sealed class DbGuildMember
{
    public uint pid;
    public uint gid;
    public ushort gRank;
    public DateTimeOffset updatedAt;
    public DateTimeOffset createdAt;

    public GuildsData.GuildRoles GetRole() => GuildsData.GetData()?.GetGuildRole(gRank) ?? GuildsData.GuildRoles.GuildInitiate;
}

/// <summary>A guild with its people. The server sends it anew when anything changes.</summary>
public sealed class GuildInfo
{
    Dictionary<uint, DbGuildMember>? membersByUid;
    Dictionary<uint, PlayerDataSimple>? playersByUid;
    bool isSorted;

    public DateTimeOffset leaderLastOnlineAt;
    public DbGuild? profile;
    public List<DbGuildMember>? members;
    public PlayerDataSimple[]? simplePlayerDatas;
    /// <summary>By the member's number as text, like the trophies.</summary>
    public Dictionary<string, uint>? uidToDonationPts;
    public Dictionary<string, uint>? uidToMMR;

    public uint GetGuildUID() => profile?.uid ?? 0;
    public int GetMemberCount() => members?.Count ?? 0;
    public uint GetGuildTrophies() => profile?.guildPoints ?? 0;
    public uint GetDonationPoints(uint playerUid) => uidToDonationPts?.GetValueOrDefault(Text(playerUid)) ?? 0;
    public uint GetMMR(uint playerUid) => uidToMMR?.GetValueOrDefault(Text(playerUid)) ?? 0;
    public GuildsData.GuildRoles GetGuildRole(uint playerUid) => GetGuildMember(playerUid)?.GetRole() ?? GuildsData.GuildRoles.GuildInitiate;

    /// <summary>Those who were there last come first.</summary>
    public DbGuildMember? GetGuildMemberByIndex(int index)
    {
        if (!isSorted)
            members?.Sort((a, b) => a.updatedAt != b.updatedAt ? b.updatedAt.CompareTo(a.updatedAt) : b.gRank.CompareTo(a.gRank));
        isSorted = true;
        return members?.ElementAtOrDefault(index);
    }

    public DbGuildMember? GetGuildMember(uint playerUid) => (membersByUid ??= Index(members, member => member.pid)).GetValueOrDefault(playerUid);

    public PlayerDataSimple? GetMemberPlayerDataSimple(uint playerUid) =>
        (playersByUid ??= Index(simplePlayerDatas, player => player.uid)).GetValueOrDefault(playerUid);

    static string Text(uint uid) => uid.ToString(CultureInfo.InvariantCulture);

    static Dictionary<uint, T> Index<T>(IEnumerable<T>? items, Func<T, uint> getUid)
    {
        var index = new Dictionary<uint, T>();
        foreach (var item in items ?? [])
            index.TryAdd(getUid(item), item);
        return index;
    }
}
