/*
 * Turns a ticket into the two replies that a client needs: one when an opponent is found, one when
 * the battle is entered. Both draw on the same seeds and teams of the ticket's request, which
 * Replay later plays again with the client's moves, so a value changed here alone would make the
 * two battles differ. The first reply may come before Tickets.Enter has fixed the player's own
 * team; the second relies on it. The private helpers below turn teams, opponent and deadline into
 * the clients' types.
 */
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server;

/// <summary>A ticket as clients are told of it. They fight with what is written from it, so that the replay meets the same battle.</summary>
static class TicketReplies
{
    extension(Ticket ticket)
    {
        /// <summary>Who waits, and what is at stake.</summary>
        public void TellFound(Person who, Call call)
        {
            call.Reply["dungeonAccessData"] = ticket.ToAccess(who, call);
            call.Reply["targetInfo"] = Describe(ticket.opponent);
        }

        // Call it after Tickets.Enter, which sets the deadline's start and the player's team;
        // without a team the reply would carry an empty list. Buffs that the battle lacks stay
        // null.
        public void TellEntered(Call call)
        {
            var (battle, reply) = (ticket.battle, call.Reply);
            reply["dungeonData"] = new MetaDungeonManager.SimpleDungeonData
            {
                pvpPlayerUnitDescs = Describe(battle.botTeam),
                pvpUnitDescs = Describe(battle.topTeam),
                expiresAt = Expiry(ticket, call),
                buffUnitBuffs = battle.gameBuffs?.ToArray(),
                playerBuffToAdd = battle.playerBuffs?.ToArray(),
                enemyBuffToAdd = battle.enemyBuffs?.ToArray(),
            };
            reply["token"] = ticket.token;
            reply["boardSeed"] = battle.boardSeed;
            reply["gameSeed"] = battle.gameSeed;
            reply["aiSeed"] = battle.aiSeed;
            reply["targetMmr"] = battle.topTeamMmr;
            reply["matchAcc"] = battle.topTeamMatchAcc;
            reply["isShowStartAnim"] = ticket.showsStart;
            reply["targetPlayerInfo"] = Describe(ticket.opponent);
        }

        // Before the entry botTeam may be null, so the team fielded last stands in, by the same
        // call that Enter uses. Loss is told as a positive number; Tickets.Close subtracts it.
        public dbDungeonAccess ToAccess(Person who, Call call) => new()
        {
            id = who.Uid,
            token = ticket.token,
            target_id = ticket.opponent.uid,
            expireAt = Expiry(ticket, call),
            json = new()
            {
                boardSeed = ticket.battle.boardSeed,
                gameSeed = ticket.battle.gameSeed,
                isRevenge = ticket.kind == BattleKind.Revenge,
                numRerolls = ticket.rerolls,
                attackerUnits = [.. Describe(ticket.battle.botTeam ?? Lineups.Field(who.Data, who.Teams.lastFielded))],
                targetDesc = new()
                {
                    id = ticket.opponent.uid,
                    playerName = ticket.opponent.name.term,
                    teamLvl = ticket.opponent.teamLevel,
                    mmrGain = ticket.stakes.Gain,
                    mmrLoss = ticket.stakes.Loss,
                    mmrPlayer = (uint)who.Standing.trophies,
                    mmrTarget = ticket.battle.topTeamMmr,
                    units = Describe(ticket.battle.topTeam),
                },
            },
        };
    }

    /// <summary>
    /// Until the entry the time counts from the present call, so it moves on with each reply; from
    /// then on it is fixed.
    /// </summary>
    static DateTimeOffset Expiry(Ticket ticket, Call call) => (ticket.entered ?? call.Now).AddSeconds(MetaSettingsData.Settings.gameTimeoutSeconds);

    /// <summary>
    /// An empty slot stays null in its place, so heroes keep their positions; no team at all
    /// becomes an empty list.
    /// </summary>
    static List<PvPUnitDesc?> Describe(List<PlayerUnitData?>? team) =>
        team?.ConvertAll(hero => hero == null ? null : new PvPUnitDesc { playerUnitId = hero.playerUnitId, lvl = hero.lvl, skinId = hero.skinId }) ?? [];

    static MetaDungeonManager.TargetPlayerInfo Describe(Opponent opponent) => new()
    {
        playerName = opponent.name,
        isNameHighlighted = opponent.isNameHighlighted,
        teamLvl = opponent.teamLevel,
        guildName = opponent.guild?.name,
        guildIconID = opponent.guild?.iconID,
    };
}
