/*
 * Plays the neighbours' part whenever a player is caught up, with no timer of its own. Receive
 * does nothing below the team level that unlocks guilds. It then tries the single invitation, and
 * after that either answers the player's open requests or, if they sit in a guild founded by a
 * player, lets in the visitors that have fallen due. The time of the next visitor is kept in the
 * guild's charter, so all members share it.
 */
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server;

/// <summary>The neighbours' side of guilds: they invite a player once, answer who knocks at their door, and come to a player's own guild.</summary>
sealed class Visitors : ICatchesUp
{
    [Record("Invited")]
    sealed class Invited
    {
        /// <summary>
        /// Set at the first attempt, even if the player has a guild already or no host suits, so it
        /// is never tried again.
        /// </summary>
        public bool isDone;
    }

    /// <summary>
    /// Guilds.Found adds this to the founding time: a guild founded at 12:00 expects its first
    /// visitor at 12:05.
    /// </summary>
    public static readonly TimeSpan FirstWait = TimeSpan.FromMinutes(5);

    /// <summary>
    /// EnoughMembers counts seats and open requests together; TrophiesAround is how far a visitor
    /// may be from the trophies worked out in Choose, to either side.
    /// </summary>
    const int EnoughMembers = 12, TrophiesAround = 400;

    static readonly TimeSpan visitorGap = TimeSpan.FromHours(6), answerWait = TimeSpan.FromMinutes(2);

    public IEnumerable<Missed> CatchUp(Person who, Call call) => [new(call.Now, () => Receive(who, call))];

    static void Receive(Person who, Call call)
    {
        if (who.Data.teamLvl < MetaSettingsData.Settings.guildsUnlockTeamLevel)
            return;
        var guilds = new Guilds(call);
        var own = guilds.Of(who);
        if (!who.Own<Invited>().isDone)
        {
            who.Own<Invited>().isDone = true;
            if (own == null && guilds.Near(who.Standing.trophies).FirstOrDefault(guild => Suits(guild, who)) is { } host)
                Invitations.Send(host, call.People.Find(host.Seats[0].Uid)!, who, call);
        }
        if (own == null)
            AnswerKnocks(who, guilds, call);
        else if (!own.IsOfNeighbours)
            Visit(own, who, call);
    }

    static bool Suits(Guild guild, Person who) =>
        guild.Profile.GetInvMode() == GuildInvMode.MOD_I && guild.Profile.GetMinTrophyInt() <= who.Standing.trophies && !guild.IsFull;

    /// <summary>Neighbours answer where no person may.</summary>
    static void AnswerKnocks(Person who, Guilds guilds, Call call)
    {
        foreach (var (gid, at) in JoinRequests.Of(who, call))
        {
            // The request stays open if it is too fresh, if its guild is gone, or if a person
            // there can answer it.
            if (call.Since(at) < answerWait || guilds.Find(gid) is not { } guild || IsRunByPeople(guild))
                continue;
            if (!guild.IsFull)
            {
                guild.Requests.Accept(who);
                // One guild is enough, so the first with room wins, the oldest request being tried
                // first.
                return;
            }
            guild.Requests.Reject(who);
        }
    }

    /// <summary>
    /// True only if a player, not a neighbour, has a rank that may use the mailbox. Ordinary
    /// members without that right do not count.
    /// </summary>
    static bool IsRunByPeople(Guild guild) =>
        guild.Seats.Exists(static seat => !Neighbour.Has(seat.Uid) && GetData()!.IsCanPerformAction(seat.Role, GuildActions.UseGuildMailbox));

    static void Visit(Guild guild, Person member, Call call)
    {
        var charter = guild.Charter;
        // Only a clock that was ahead can have put them off for longer.
        if (charter.nextVisitor > call.Now + visitorGap)
            charter.nextVisitor = call.Now;
        if (charter.nextVisitor > call.Now)
            return;
        // Where no person could answer a request, visitors are let in directly even if the guild
        // wants to be asked.
        bool isOpen = guild.Profile.GetInvMode() == GuildInvMode.MOD_O || !IsRunByPeople(guild);
        // Makes up for each gap that has passed: if a visitor was due at 0:00 and it is now 13:00,
        // there are visits for 0:00, 6:00 and 12:00, and the next is due at 18:00.
        for (; charter.nextVisitor <= call.Now; charter.nextVisitor += visitorGap)
        {
            if (guild.Seats.Count + guild.Requests.List().Count >= EnoughMembers || Choose(guild, member, call) is not { } visitor)
            {
                // What was missed is dropped here, and the next try comes a whole gap from now.
                charter.nextVisitor = call.Now + visitorGap;
                break;
            }
            if (isOpen)
                guild.Admit(visitor);
            else
                guild.Requests.Add(visitor);
        }
        guild.Save();
    }

    static Person? Choose(Guild guild, Person member, Call call)
    {
        // Starts from the guild's minimum if the member has less. A member with 1000 in a guild
        // that asks 800 gets visitors from 800 to 1400; one with 500 there gets them from 800 to
        // 1200.
        int trophies = Math.Max(member.Standing.trophies, guild.Profile.GetMinTrophyInt());
        var free = call.People.NeighboursBetween(Math.Max(guild.Profile.GetMinTrophyInt(), trophies - TrophiesAround), trophies + TrophiesAround)
            .Where(neighbour => neighbour.Guild == null && !guild.Requests.Has(neighbour)).ToList();
        // The due time goes into the dice, so each round of the loop in Visit draws with a
        // different value.
        return free.Count == 0 ? null : call.Dice("visitor", guild.Gid, guild.Charter.nextVisitor.ToUnixTimeSeconds()).Pick(free);
    }
}
