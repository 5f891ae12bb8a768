/*
 * Answers questions about guilds and fills nothing but the reply. The first two classes look at
 * the caller's own guild, ListGuild at any guild by its number, and SearchGuilds goes through
 * players' guilds and neighbours' guilds with the client's filter.
 */
using System.Globalization;

namespace Orvane.Zarkona.Server.Functions;

[Answers("GuildsEvent", "listAll")]
sealed class ListOwnGuild : GuildQuery
{
    protected override void Act()
    {
        (Reply["donationsManager"], Reply["donationRequests"]) = (Own<Giving>().state, new CardRequests(Call).SeenBy(Me));
        // Without a guild these two keys are left out, while the donations above are told all the
        // same.
        if (Guilds.Of(Me) is { } guild)
            (Reply["guildInfo"], Reply["mail"]) = (guild.List(), MailOf(guild));
    }
}

[Answers("GuildsEvent", "list-gmail")]
sealed class ListGuildMail : GuildQuery
{
    protected override void Act() => Reply["mails"] = Guilds.Of(Me) is { } guild ? MailOf(guild) : [];
}

/// <summary>Who sits in a guild is no secret.</summary>
[Answers("GuildsEvent", "list")]
sealed class ListGuild : GuildQuery
{
    public uint guildID;
    public bool isCheckJoinRequest;

    protected override void Act()
    {
        // Zero stands for the caller's own guild; any other number that finds none is answered
        // with INACTIVE_GUILD.
        var guild = guildID == 0 ? MyGuild : Guilds.Find(guildID) ?? throw new CallError(Social.GuildsSubManager.GUILDERRORS.INACTIVE_GUILD);
        Reply["guildInfo"] = guild.List();
        if (isCheckJoinRequest)
            Reply["isJoinRequest"] = guild.Requests.Has(Me);
    }
}

/// <summary>Players' guilds first, then the neighbours' that are nearest in trophies. A guild's number finds it whatever else is asked.</summary>
[Answers("GuildsEvent", "search")]
sealed class SearchGuilds : GuildQuery
{
    const int Most = 30;

    internal override int Weight => 4;

    public GuildSearchFilter filter = new();

    protected override void Act()
    {
        string words = filter.keywords?.Trim() ?? "";
        // NumberStyles.None takes bare digits only, so "123" can be a guild's number but "-1" or
        // "1,000" cannot. After a failed parse gid is 0.
        IEnumerable<Guild> found = uint.TryParse(words, NumberStyles.None, CultureInfo.InvariantCulture, out uint gid) && Guilds.Find(gid) is { } meant
            ? [meant] : [];
        // The guild meant by its number comes first and skips the filter; leaving its gid out of
        // the rest keeps it from being listed twice. The sequence is lazy, so guilds are only
        // loaded until enough have been found.
        Reply["searchResults"] = found.Concat(Guilds.OfPlayers().Concat(Guilds.Near(Me.Standing.trophies))
            .Where(guild => guild.Gid != gid && Fits(guild, words)))
            .Take(Most).Select(static guild => guild.Describe()).ToArray();
    }

    /// <summary>
    /// Each condition that the filter leaves unset lets the guild pass, and empty words are
    /// contained in any name. Despite its name, isLessThan also accepts a minimum equal to the one
    /// asked for.
    /// </summary>
    bool Fits(Guild guild, string words) => guild.Profile is var profile && profile.name!.Contains(words, StringComparison.OrdinalIgnoreCase)
        && (filter.GetRegion() is not { } region || region == profile.GetRegion())
        && (filter.GetInviteMode() is not { } mode || mode == profile.GetInvMode())
        && (filter.GetMinTrophyFilter() is not { } least
            || (least.isLessThan ? profile.GetMinTrophy() <= least.minTrophy : profile.GetMinTrophy() == least.minTrophy))
        && !(filter.onlyHasEmptySpots && guild.IsFull);
}
