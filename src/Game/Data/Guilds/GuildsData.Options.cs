using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

public sealed partial class GuildsData
{
    public enum GuildInvMode
    {
        /// <summary>Anybody may join.</summary>
        MOD_O = 0,
        /// <summary>By request or invitation.</summary>
        MOD_I = 1,
    }

    public enum GuildRegions
    {
        RGN_INTL = 0,
        RGN_NA = 1,
        RGN_ASIA = 2,
        RGN_WEU = 3,
        RGN_EEU = 4,
        RGN_LATA = 5,
        RGN_OC = 6,
        RGN_MIDE = 7,
        RGN_AFC = 8,
    }

    public enum GuildMinTrophies
    {
        MMR_0 = 0,
        MMR_200 = 1,
        MMR_400 = 2,
        MMR_800 = 3,
        MMR_1200 = 4,
        MMR_1600 = 5,
        MMR_2000 = 6,
    }

    /// <summary>Asks for guilds at one step, or at any step up to it.</summary>
    public record struct GuildMinTrophyFilter(GuildMinTrophies minTrophy, bool isLessThan)
    {
        public GuildMinTrophies minTrophy = minTrophy;
        public bool isLessThan = isLessThan;
    }

    static readonly string[] regionNames =
        ["International", "NorthAmerica", "AsiaPacific", "WestEurope", "EastEurope", "LatinAmerica", "Oceania", "MiddleEast", "Africa"];

    public static GuildInvMode GetDefaultInvMode() => GuildInvMode.MOD_O;
    public static GuildRegions GetDefaultRegion() => GuildRegions.RGN_INTL;
    public static GuildMinTrophies GetDefaultMinTrophy() => GuildMinTrophies.MMR_0;

    public static string GetGuildInvModeString(GuildInvMode value) => value.ToString();
    public static string GetGuildRegionString(GuildRegions value) => value.ToString();
    public static string GetGuildMinTrophyString(GuildMinTrophies value) => value.ToString();

    public static GuildInvMode? ToGuildInvMode(string? text) => Parse<GuildInvMode>(text);
    public static GuildRegions? ToGuildRegion(string? text) => Parse<GuildRegions>(text);
    public static GuildMinTrophies? ToGuildMinTrophy(string? text) => Parse<GuildMinTrophies>(text);

    public static int ToGuildMinTrophyInt(GuildMinTrophies value) => value switch
    {
        GuildMinTrophies.MMR_200 => 200,
        GuildMinTrophies.MMR_400 => 400,
        GuildMinTrophies.MMR_800 => 800,
        GuildMinTrophies.MMR_1200 => 1200,
        GuildMinTrophies.MMR_1600 => 1600,
        GuildMinTrophies.MMR_2000 => 2000,
        _ => 0,
    };

    public static string GetGuildInvModeDisplayName(GuildInvMode value) => value switch
    {
        GuildInvMode.MOD_O => Localized("Guild/InviteMode/Open"),
        GuildInvMode.MOD_I => Localized("Guild/InviteMode/InviteOnly"),
        _ => Unnamed("[GuildsData] Invalid guild Invite mode: ", value),
    };

    public static string GetGuildRegionDisplayName(GuildRegions value) => regionNames.ElementAtOrDefault((int)value) is { } name
        ? Localized("Guild/Region/" + name)
        : Unnamed("[GuildsData] Invalid guild region: ", value);

    public static string GetGuildRoleDisplayName(GuildRoles value) => GetData()?.guildRolesToLoc?.GetValueOrDefault(value) is { } term
        ? Localized(term)
        : Unnamed("[GuildsData] Invalid guild role: ", value);

    /// <summary>No rating has a name or a colour of its own so far.</summary>
    public static string? GetGuildRatingName(byte rating) => null;
    public static Engine.Color GetGuildRatingColor(byte rating) => Engine.Color.White;

    /// <summary>Asks for the player at this device when the level is below 0.</summary>
    public static bool IsGuildUnlocked(int teamLevel = -1) =>
        CurrentPlayer.data is { } player && (teamLevel < 0 ? player.GetTeamLevel() : teamLevel) >= MetaSettingsData.Settings.guildsUnlockTeamLevel;

    static T? Parse<T>(string? text) where T : struct, Enum => Enum.TryParse<T>(text, ignoreCase: true, out var value) && Enum.IsDefined(value) ? value : null;
    static string Localized(string term) => ((StringParamLoc)term).ToString();

    static string Unnamed<T>(string warning, T value) where T : Enum
    {
        OrvDebug.LogWarning(warning + value);
        return value.ToString();
    }
}
