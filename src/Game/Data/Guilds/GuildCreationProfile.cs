/*
 * Carries a guild's editable properties as strings between the form, the enums of GuildsData and a
 * DbGuild. A new guild starts from the defaults; for a change, Load copies the guild in, the
 * setters alter the copy, IsSame tells whether anything differs and ClearSameProperties then
 * reduces it to the differences.
 */
namespace Orvane.Zarkona;

/// <summary>What the founder of a guild fills in. In a change, whatever is none stays as it was.</summary>
public sealed class GuildCreationProfile
{
    public string? name;
    public string? description;
    public string? iconID;
    public string? invMode;
    public string? region;
    public string? minTrophy;

    public GuildCreationProfile() => ResetToDefault();

    /// <summary>
    /// Copies the six strings, which are immutable, so later changes to either profile do not show
    /// in the other. Null gives the defaults.
    /// </summary>
    public GuildCreationProfile(GuildCreationProfile? other)
    {
        if (other == null)
            ResetToDefault();
        else
            (name, description, iconID, invMode, region, minTrophy) = (other.name, other.description,
                other.iconID, other.invMode, other.region, other.minTrophy);
    }

    public void ResetToDefault()
    {
        // The name has no default and stays null until the founder gives one, unlike the
        // description, which becomes empty.
        name = null;
        description = "";
        iconID = GuildIcon.GetDefaultIconID();
        invMode = GuildsData.GetDefaultInvMode().ToString();
        region = GuildsData.GetDefaultRegion().ToString();
        minTrophy = GuildsData.GetDefaultMinTrophy().ToString();
    }

    public void SetName(string? value) => name = value;
    /// <summary>
    /// Null turns into an empty text here, so this setter cannot mark the description as unchanged;
    /// only ClearSameProperties does that.
    /// </summary>
    public void SetDescription(string? value) => description = value ?? "";

    public void SetIcon(string? value)
    {
        // A missing icon is logged and replaced, so after this call iconID is the given value or
        // the default one.
        if (string.IsNullOrEmpty(value))
        {
            OrvDebug.LogWarning("[GuildCreationProfile] Null icon");
            value = GuildIcon.GetDefaultIconID();
        }
        iconID = value;
    }

    public GuildsData.GuildRegions? GetRegion() => GuildsData.ToGuildRegion(region);
    public GuildsData.GuildInvMode? GetInviteMode() => GuildsData.ToGuildInvMode(invMode);
    public GuildsData.GuildMinTrophies? GetMinTrophy() => GuildsData.ToGuildMinTrophy(minTrophy);
    /// <summary>
    /// The enum is stored by its name, and null stays null, which in a change means unchanged.
    /// </summary>
    public void SetRegion(GuildsData.GuildRegions? value) => region = value?.ToString();
    public void SetInviteMode(GuildsData.GuildInvMode? value) => invMode = value?.ToString();
    public void SetMinTrophy(GuildsData.GuildMinTrophies? value) => minTrophy = value?.ToString();

    public void Load(DbGuild? guild)
    {
        if (guild == null)
        {
            ResetToDefault();
            return;
        }
        SetName(guild.name);
        SetDescription(guild.description);
        SetIcon(guild.iconID);
        SetRegion(guild.GetRegion());
        SetInviteMode(guild.GetInvMode());
        SetMinTrophy(guild.GetMinTrophy());
    }

    /// <summary>
    /// Compares the stored strings exactly, so null and an empty text count as different. Ask
    /// before ClearSameProperties, which puts null where the two agree.
    /// </summary>
    public bool IsSame(DbGuild guild) =>
        name == guild.name && description == guild.description && iconID == guild.iconID
        && invMode == guild.invMode && region == guild.region && minTrophy == guild.minTrophy;

    /// <summary>Leaves only what differs from the guild.</summary>
    public void ClearSameProperties(DbGuild guild)
    {
        // If only the name was altered, the name stays and the other five become null.
        name = name == guild.name ? null : name;
        description = description == guild.description ? null : description;
        iconID = iconID == guild.iconID ? null : iconID;
        invMode = invMode == guild.invMode ? null : invMode;
        region = region == guild.region ? null : region;
        minTrophy = minTrophy == guild.minTrophy ? null : minTrophy;
    }
}
