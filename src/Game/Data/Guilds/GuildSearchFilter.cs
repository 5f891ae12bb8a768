using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

/// <summary>What somebody looks for in a guild. None means anything will do.</summary>
public sealed class GuildSearchFilter
{
    public string? keywords;
    public string? region;
    public string? invMode;
    public string? minTrophy;
    public bool checkMinTrophyOrLess;
    public bool onlyHasEmptySpots = true;

    public GuildSearchFilter() { }

    public GuildSearchFilter(GuildSearchFilter? other) => other?.CopyTo(this);

    public void CopyTo(GuildSearchFilter target)
    {
        target.keywords = keywords;
        target.region = region;
        target.invMode = invMode;
        target.minTrophy = minTrophy;
        target.checkMinTrophyOrLess = checkMinTrophyOrLess;
        target.onlyHasEmptySpots = onlyHasEmptySpots;
    }

    public void ResetToDefault(bool excludeKeywords)
    {
        string? kept = excludeKeywords ? keywords : null;
        new GuildSearchFilter().CopyTo(this);
        keywords = kept;
    }

    /// <summary>Asks for the guilds that a player with so many trophies can join, the most demanding in front.</summary>
    public void AutoSetMinTrophyFilter(int trophies)
    {
        SetMinTrophyFilter(null);
        foreach (var step in Enum.GetValues<GuildsData.GuildMinTrophies>())
        {
            if (GuildsData.ToGuildMinTrophyInt(step) < trophies)
                continue;
            SetMinTrophyFilter(new(step, step != GuildsData.GuildMinTrophies.MMR_0));
            return;
        }
    }

    public bool IsSame(GuildSearchFilter? other) =>
        other != null && keywords == other.keywords && region == other.region && invMode == other.invMode && minTrophy == other.minTrophy
        && checkMinTrophyOrLess == other.checkMinTrophyOrLess && onlyHasEmptySpots == other.onlyHasEmptySpots;

    public bool IsDefault(bool excludeKeywords) =>
        (excludeKeywords || string.IsNullOrEmpty(keywords)) && string.IsNullOrEmpty(region) && string.IsNullOrEmpty(invMode)
        && string.IsNullOrEmpty(minTrophy) && !checkMinTrophyOrLess && onlyHasEmptySpots;

    public string? GetKeywords() => keywords;
    public void SetKeywords(string? value) => keywords = string.IsNullOrEmpty(value) ? null : value;
    public GuildsData.GuildRegions? GetRegion() => GuildsData.ToGuildRegion(region);
    public void SetRegion(GuildsData.GuildRegions? value) => region = value?.ToString();
    public GuildsData.GuildInvMode? GetInviteMode() => GuildsData.ToGuildInvMode(invMode);
    public void SetInviteMode(GuildsData.GuildInvMode? value) => invMode = value?.ToString();
    public bool GetIsEmptySpotsOnly() => onlyHasEmptySpots;
    public void SetIsEmptySpotsOnly(bool value) => onlyHasEmptySpots = value;

    public GuildsData.GuildMinTrophyFilter? GetMinTrophyFilter() =>
        GuildsData.ToGuildMinTrophy(minTrophy) is { } step ? new(step, checkMinTrophyOrLess) : null;

    public void SetMinTrophyFilter(GuildsData.GuildMinTrophyFilter? value)
    {
        minTrophy = value?.minTrophy.ToString();
        checkMinTrophyOrLess = value?.isLessThan ?? false;
    }

    /// <summary>What is asked for besides the keywords, in words.</summary>
    public string GetFilterString()
    {
        var parts = new List<string>();
        if (GetRegion() is { } wantedRegion)
            parts.Add(GuildsData.GetGuildRegionDisplayName(wantedRegion));
        if (GetInviteMode() is { } wantedMode)
            parts.Add(GuildsData.GetGuildInvModeDisplayName(wantedMode));
        if (GetMinTrophyFilter() is { } trophies)
            parts.Add(new StringParamLoc(
                trophies.isLessThan ? "Guild/RequiredLvlNumOrLess" : "Guild/RequiredLvlNum",
                [GuildsData.ToGuildMinTrophyInt(trophies.minTrophy)]).ToString());
        if (!onlyHasEmptySpots)
            parts.Add(((StringParamLoc)"Guild/AnyEmptySpots").ToString());
        return new StringParamLoc("Guild/FilterPrefix", [parts.Count > 0 ? string.Join(", ", parts) : ((StringParamLoc)"Word/Off").ToString()]).ToString();
    }
}
