using System.Diagnostics.CodeAnalysis;
using static Orvane.Social.GuildsSubManager.GUILDERRORS;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Something done in or about a guild. Clients have words for each way in which it can fail, so here a refusal is an error.</summary>
abstract class GuildFunction : PlayerFunction
{
    protected const string REFUSED = nameof(REFUSED);

    protected static GuildsData Rules => GetData()!;

    protected Guilds Guilds => new(Call);

    protected Guild MyGuild => Guilds.Of(Me) ?? throw new CallError(INACTIVE_GUILD);

    protected GuildRoles MyRole => MyGuild.SeatOf(Me.Uid)!.Role;

    protected abstract void Act();

    protected sealed override void Run()
    {
        Demand(IsRead || Player.teamLvl >= MetaSettingsData.Settings.guildsUnlockTeamLevel, NOT_UNLOCKED);
        try
        {
            Act();
        }
        catch (Refusal)
        {
            throw new CallError(REFUSED);
        }
    }

    protected override void Tell()
    {
        if (Guilds.Of(Me) is { } guild)
            (Reply["guildInfo"], Reply["mails"]) = (guild.List(), MailOf(guild));
    }

    protected static void Demand([DoesNotReturnIf(false)] bool isSo, string error)
    {
        if (!isSo)
            throw new CallError(error);
    }

    /// <summary>The player's guild, if their rank allows this there.</summary>
    protected Guild MyGuildFor(GuildActions action)
    {
        Demand(Rules.IsCanPerformAction(MyRole, action), INSUFFICIENT_RANK);
        return MyGuild;
    }

    /// <summary>A guild that has a seat for the player, who has none.</summary>
    protected Guild RoomIn(uint gid)
    {
        Demand(Me.Guild == null, ALREADY_IN_GUILD);
        var guild = Guilds.Find(gid) ?? throw new CallError(INACTIVE_GUILD);
        Demand(!guild.IsFull, AT_MAX_MEMBERS);
        return guild;
    }

    /// <summary>Empty for those who may not answer it.</summary>
    protected List<Mail> MailOf(Guild guild) => Rules.IsCanPerformAction(MyRole, GuildActions.UseGuildMailbox) ? guild.Requests.List() : [];
}

/// <summary>Only looks, at any team level.</summary>
abstract class GuildQuery : GuildFunction
{
    protected sealed override bool IsRead => true;

    protected sealed override void Tell() { }
}
