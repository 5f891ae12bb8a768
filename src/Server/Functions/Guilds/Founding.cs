/*
 * Creates, changes and disbands guilds for players. Creating and changing share Fill, which checks
 * the fields of a GuildForm and copies them into a profile. Found fills a fresh profile that
 * starts from the usual values, then charges the cost and passes it to Guilds; ChangeGuild fills
 * the profile of the player's guild and then saves it. A failed Demand throws, so none of the
 * later steps run.
 */
using System.Globalization;
using static Orvane.Social.GuildsSubManager.GUILDERRORS;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>What a client sends of a guild's profile. What is left out stays as it is.</summary>
sealed class GuildForm
{
    public string? name = null, description = null, iconID = null, invMode = null, region = null, minTrophy = null;
}

/// <summary>Writes what a player has filled in into a guild's profile, if all of it is in order.</summary>
abstract class ProfileFunction : GuildFunction
{
    const string INVALID_NAME = nameof(INVALID_NAME);

    /// <summary>
    /// The name is judged after tidying, so callers must store the returned text and not the one
    /// that was sent.
    /// </summary>
    protected string CheckedName(string? name)
    {
        name = Tidied(name ?? "");
        Demand(NameChange.Judge(Call, name, Rules.minNameLength, Rules.maxNameLength, new ClientData().guildNameMaxSpaces) == OrvNameUtil.NameStatus.OK,
            INVALID_NAME);
        return name;
    }

    /// <summary>
    /// Fields are written one by one as they pass, and a failure further down leaves the earlier
    /// ones set in the object. Callers must store the profile only after this has returned.
    /// </summary>
    protected void Fill(DbGuild profile, GuildForm form)
    {
        if (form.description != null && form.description != profile.description)
        {
            string words = Tidied(form.description);
            // Line breaks become blanks for the judging only; the stored description keeps them.
            Demand(NameChange.Judge(Call, words.Replace('\n', ' '), 0, Rules.maxDesLength, 0, isFreeText: true) == OrvNameUtil.NameStatus.OK, INVALID_NAME);
            profile.description = words;
        }
        if (form.iconID != null)
        {
            // Exactly two parts are accepted, background first, and each must have a sprite of its
            // own type.
            Require(form.iconID.Split(Rules.iconDelimiter) is [var cloth, var emblem]
                && Rules.IsHaveIconSprite(GuildIconType.Background, cloth) && Rules.IsHaveIconSprite(GuildIconType.Foreground, emblem));
            profile.iconID = form.iconID;
        }
        // What is stored is the parsed value's own text, not the client's; a value that parses to
        // null is refused. Region and trophies work alike.
        if (form.invMode != null)
            profile.invMode = Require(ToGuildInvMode(form.invMode)?.ToString());
        if (form.region != null)
            profile.region = Require(ToGuildRegion(form.region)?.ToString());
        if (form.minTrophy != null)
        {
            // Set before the check, because GetMinTrophyInt reads it from the profile. Nobody may
            // ask for more trophies than they have: with 1200 of their own, a minimum of 1000
            // passes and 1500 fails.
            profile.minTrophy = Require(ToGuildMinTrophy(form.minTrophy)?.ToString());
            Demand(profile.GetMinTrophyInt() <= Me.Standing.trophies, LOWER_THAN_MLV);
        }
    }

    protected void Found(GuildForm form)
    {
        Demand(Me.Guild == null, ALREADY_IN_GUILD);
        var usual = new GuildCreationProfile();
        // Fill does not look at the name, so it is checked here.
        var profile = new DbGuild
        {
            name = CheckedName(form.name),
            description = "",
            iconID = usual.iconID,
            invMode = usual.invMode,
            region = usual.region,
            minTrophy = usual.minTrophy,
        };
        Fill(profile, form);
        // Charged only after the whole form has passed, so a rejected one costs nothing.
        Ledger.Charge(Rules.creationCost);
        Guilds.Found(Me, profile);
    }

    /// <summary>French and Japanese keyboards write blanks of their own, which the form lets pass.</summary>
    static string Tidied(string text) =>
        string.Concat(text.Trim().Select(static sign => char.GetUnicodeCategory(sign) == UnicodeCategory.SpaceSeparator ? ' ' : sign));
}

[Answers("GuildsEvent", "create")]
sealed class CreateGuild : ProfileFunction
{
    public GuildForm guildCreationProfile = new();

    protected override void Act() => Found(guildCreationProfile);
}

/// <summary>A guild keeps its name.</summary>
[Answers("GuildsEvent", "change-gprofile")]
sealed class ChangeGuild : ProfileFunction
{
    public GuildForm newProfile = new();

    protected override void Act()
    {
        var guild = MyGuildFor(GuildActions.ChangeProfileInfo);
        // A client may send the name along if it is unchanged; another one is refused here, as
        // Fill would silently ignore it.
        Require(newProfile.name == null || newProfile.name == guild.Profile.name);
        Fill(guild.Profile, newProfile);
        // Until now the change exists only in memory. It is saved before Hint tells the members
        // that there is news.
        guild.Save();
        guild.Hint();
    }
}

[Answers("GuildsEvent", "disband")]
sealed class DisbandGuild : GuildFunction
{
    /// <summary>
    /// Guild.Disband checks no rights itself, so the rank has to be tested by MyGuildFor first. Me
    /// is passed so that the one who disbands gets no letter about it.
    /// </summary>
    protected override void Act() => MyGuildFor(GuildActions.Disband).Disband(Me);
}
