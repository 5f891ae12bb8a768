/*
 * Serves the arena screen, the battle history and the choice of a defence team. Reading the unseen
 * defences does not mark them as seen: UnseenDefences names the group by its highest battle id,
 * and only when the client sends that id back does AckDefenderHistory move the mark. The two
 * history lists also go through TellOfPeople, which adds what is known of the people in them.
 */
using System.Globalization;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Looks at a player's battles, and at how those who attacked stand now: that decides whether revenge can be taken.</summary>
abstract class HistoryQuery : PlayerQuery
{
    /// <summary>The group is the last row in it, so an attack that comes while the player reads is not taken for seen.</summary>
    protected PvPDefendHistory UnseenDefences()
    {
        // With nothing unseen, DefaultIfEmpty lets Max give 0 where an empty list would throw, so
        // the group is then "0".
        var unseen = Me.History.Unseen();
        return new()
        {
            defenderHistory = unseen,
            defenderHistoryCheckTime = Now,
            groupId = unseen.Select(battle => battle.id).DefaultIfEmpty().Max().ToString(CultureInfo.InvariantCulture),
        };
    }

    protected void TellOfPeople(List<PvPHistory> battles)
    {
        // Each person is looked up once however many battles they share, and ids that find nobody
        // are dropped. The player stays in this list for the guilds below, and is left out of the
        // targets only.
        var people = battles.SelectMany(battle => (uint[])[battle.attackerId, battle.defenderId]).Distinct().Select(Call.People.Find).OfType<Person>().ToList();
        Reply["pvpTargetStatus"] = people.Where(other => other != Me)
            .Select(other => new PvPTargetStatus { playerId = other.Uid, isOnline = other.IsOnline, shieldExpireAt = other.Standing.shield }).ToList();
        Reply["playerUidToDbGuildSimple"] = people.Select(other => (other.Uid, other.Guild?.Guild)).Where(seat => seat.Guild != null)
            .ToDictionary(seat => seat.Uid.ToString(CultureInfo.InvariantCulture), seat => seat.Guild);
    }
}

[Answers("PvPEvent", "List")]
sealed class ListArena : HistoryQuery
{
    protected override void Run()
    {
        Reply["curSeasonData"] = Backend.Seasons.At(Now).Text;
        Reply["mmr"] = Me.Standing.trophies;
        Reply["highestMmr"] = Me.Standing.highest;
        Reply["shieldExpireAt"] = Me.Standing.shield;
        // Another player's attack may have changed them since their last call. This list waits in line with the changes.
        Reply["updatedPlayerData"] = Original;
        // The key is missing when nothing is unseen, while GetDefendHistory sends an empty list
        // too.
        if (UnseenDefences() is { defenderHistory.Count: > 0 } unseen)
            Reply["defenderHistory"] = unseen;
    }
}

[Answers("PvPEvent", "GetMyHistory")]
sealed class GetMyHistory : HistoryQuery
{
    /// <summary>
    /// Without a timestamp in the call, no battle is ruled out by its time.
    /// </summary>
    public DateTimeOffset timestamp = DateTimeOffset.MaxValue;
    public int limit = 25;

    protected override void Run()
    {
        var battles = Me.History.Before(timestamp, limit);
        Reply["listPvPHistoryRow"] = battles;
        TellOfPeople(battles);
    }
}

[Answers("PvPEvent", "GetDefendHistory")]
sealed class GetDefendHistory : HistoryQuery
{
    protected override void Run()
    {
        var unseen = UnseenDefences();
        Reply["defenderHistory"] = unseen;
        TellOfPeople(unseen.defenderHistory!);
    }
}

[Answers("PvPEvent", "AckDefenderHistory")]
sealed class AckDefenderHistory : PlayerFunction
{
    public string groupId = "";

    protected override void Run()
    {
        // NumberStyles.None takes digits only, so a sign or a space fails the call before anything
        // is marked.
        Require(long.TryParse(groupId, NumberStyles.None, CultureInfo.InvariantCulture, out long lastId));
        Me.History.MarkSeen(lastId);
    }
}

[Answers("PvPEvent", "SetDefenseTeam")]
sealed class SetDefenseTeam : PlayerFunction
{
    public string?[] units = [];

    protected override void Run()
    {
        Require(Lineups.CanFight(Player, units));
        var (teams, presets) = (Me.Teams, Me.Teams.presets);
        teams.defence = Lineups.Whole(units);
        bool IsDefence(string?[]? preset) => preset?.SequenceEqual(teams.defence) ?? false;
        // The chosen preset keeps its place if it already equals the new defence: with equal
        // presets at 0 and 2 and the index at 2, a plain search would move it to 0. When no preset
        // matches, the index stays, and the defence differs from the preset it points to.
        if (!IsDefence(presets.teams!.ElementAtOrDefault(presets.defTeamIndex)) && presets.teams!.FindIndex(IsDefence) is >= 0 and var index)
            presets.defTeamIndex = (byte)index;
    }
}
