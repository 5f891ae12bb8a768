/*
 * Answers questions about one player with a profile in one of two forms. GetProfile fills the
 * social form and adds how that person stands to the caller's guild; TeamsProfile fills the form
 * with lineups, season and event places. The two classes at the end only look the person up, by
 * number or by text id, and pass the result to TellOf. Somebody who isn't found leaves the reply
 * empty.
 */
using System.Globalization;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>What every player may know of any other, real or not. The answer about somebody unknown has no profile.</summary>
[Answers("Social", "GetProfile")]
sealed class GetProfile : PlayerQuery
{
    public string playerId = "";
    public uint playerUid;

    protected override void Run()
    {
        // The number wins when it isn't 0; only without it is the text id looked up.
        if ((playerUid != 0 ? Call.People.Find(playerUid) : Call.People.Find(playerId)) is not { } who)
            return;
        var (player, standing, seat) = (who.Data, who.Standing, who.Guild);
        var teams = who.Teams.presets;
        // Without a guild the ids and the rank fall back to "" and 0. The two flags are about the
        // caller's guild, not this person's: a caller without one gets false for both, since no
        // request's Gid equals null.
        Reply["playerProfile"] = new Social.PlayerProfile
        {
            id = player.id,
            uid = who.Uid,
            playerName = player.playerName,
            teamLvl = player.teamLvl,
            isNameHighlighted = who.IsNameHighlighted,
            teams = teams,
            playerUnits = player.GetPlayerUnits().ToDictionary(hero => hero.id),
            mmr = (uint)standing.trophies,
            prev_mmr = (uint)standing.lastSeason,
            highest_mmr = (uint)standing.highest,
            season_highest_mmr = (uint)player.arenaProgress!.seasonTopMmr,
            guildId = seat?.Guild.uid.ToString(CultureInfo.InvariantCulture) ?? "",
            guildUid = seat?.Guild.uid ?? 0,
            guildName = seat?.Guild.name,
            guildIcon = seat?.Guild.iconID,
            guildRank = seat?.Rank ?? 0,
            isInvitedToGuild = Me.Guild is { } host && Invitations.Has(who, host.Guild.uid, Call),
            isRequestToJoinGuild = JoinRequests.Of(who, Call).Exists(knock => knock.Gid == Me.Guild?.Guild.uid),
            gamesWon = (uint)player.pvpPlayerDataObject!.numWins,
            enemiesKilled = (uint)standing.kills,
            donations = (uint)standing.donated,
        };
    }
}

/// <summary>The same in the form that shows the teams hero by hero.</summary>
abstract class TeamsProfile : PlayerQuery
{
    protected void TellOf(Person? who)
    {
        if (who == null)
            return;
        var (player, seat) = (who.Data, who.Guild);
        // SeasonGroups writes this placing when a season ends. Until then it's a new Placing,
        // whose rank 0 means that there's no finish to show.
        var (challenge, lastSeason) = (who.Own<Challenge>(), who.Own<SeasonPlacing>().last);
        // Either group may be null, for somebody who has no place in it; points, rank and size
        // then read 0. The person is only looked up here, not seated, so viewing a profile gives
        // nobody a place.
        var (inEvent, inSeason) = (challenge.GroupOf(who, Call), Group.Of(who, SeasonGroups.Kind, Calendar.Season(Now).Number, Call));
        // A season's league is LeagueOf(0) for whoever has a place and the default for others, so
        // the league goes by the group or the kept rank, not by trophies. The avatar is the hero
        // with the most combat power in the defence.
        Reply["playerProfile"] = new PlayerProfile
        {
            id = player.id,
            uid = who.Uid,
            playerName = player.playerName,
            teamLvl = player.teamLvl,
            createdAt = player.createdAt ?? Now,
            unitCount = player.GetPlayerUnitCount(),
            avatar = who.Defence.OfType<PlayerUnitData>().MaxBy(hero => hero.GetStat(StarUnitData.StatType.combatPower)),
            teamUnits = [.. who.Teams.presets.teams!.Select(team => Lineups.Field(player, team!).ToArray())],
            pvpScore = who.Standing.trophies,
            lastPvpScore = who.Standing.lastSeason,
            pvpLeague = inSeason == null ? default : Challenge.LeagueOf(0),
            pvpRank = inSeason?.RankOf(who) ?? 0,
            pvpGroupSize = inSeason?.Size ?? 0,
            lastPvpLeague = lastSeason.rank == 0 ? default : Challenge.LeagueOf(0),
            lastPvpRank = lastSeason.rank,
            lastPvpGroupSize = lastSeason.size,
            eventLeague = Challenge.LeagueOf(challenge.league),
            eventScore = inEvent?.PointsOf(who) ?? 0,
            eventRank = inEvent?.RankOf(who) ?? 0,
            eventGroupSize = inEvent?.Size ?? 0,
            lastEventLeague = challenge.last.rank == 0 ? default : Challenge.LeagueOf(challenge.last.league),
            lastEventScore = challenge.last.points,
            lastEventRank = challenge.last.rank,
            lastEventGroupSize = challenge.last.size,
            gid = seat?.Guild.uid ?? 0,
            guildName = seat?.Guild.name,
            guildIconID = seat?.Guild.iconID,
            guildRank = (ushort)(seat?.Rank ?? 0),
        };
    }
}

[Answers("PlayerProfileEvent", "getByUID")]
sealed class GetProfileByUid : TeamsProfile
{
    public uint playerID;

    protected override void Run() => TellOf(Call.People.Find(playerID));
}

[Answers("PlayerProfileEvent", "getByID")]
sealed class GetProfileById : TeamsProfile
{
    public string playerID = "";

    protected override void Run() => TellOf(Call.People.Find(playerID));
}
