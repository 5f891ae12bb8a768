/*
 * Works out which attacks fell into a player's absence. CatchUp draws two moments a day from dice
 * bound to the player, the day and the number, and hands out those in the open span as Missed
 * entries. When such an entry runs, Attack decides the battle by chance and passes it to
 * Attacks.Settle. The time it leaves in Standing.attacked is one of the bounds from which the next
 * CatchUp starts.
 */
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// Neighbours try a player's defence while the player is away and unshielded. Nobody plays those battles: the two teams'
/// strengths give the odds.
/// </summary>
sealed class AttacksWhileAway : ICatchesUp
{
    const int FirstArena = 2;
    const int PerDay = 2;
    const int MostDays = 3;
    const int Steepness = 5;

    /// <summary>Longer than it takes until somebody's being here is written down again.</summary>
    static readonly TimeSpan untilAway = TimeSpan.FromMinutes(10);

    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var standing = who.Standing;
        if (call.Now - standing.seen <= untilAway || !who.IsPastLessons)
            yield break;
        // The latest bound wins: after five days away without an attack, the search starts three
        // days back. Bounds ahead of the clock are dropped; the three-day one always stays, so Max
        // has something to pick.
        var from = ((DateTimeOffset[])[standing.seen + untilAway, standing.attacked, call.Now.AddDays(-MostDays)]).Where(time => time <= call.Now).Max();
        for (var day = Calendar.Day(from); day.Start <= call.Now; day = Calendar.Day(day.Next))
            for (int number = 0; number < PerDay; number++)
            {
                var dice = call.Dice("attack", who.Uid, day.Number, number);
                // Number 0 falls in the first half of the day, number 1 in the second: a draw of
                // 43200 for number 1 gives (86400 + 43200) / 2 = 64800 seconds, 18 hours in.
                var at = day.Start.AddSeconds((number * TimeSpan.SecondsPerDay + dice.Below((int)TimeSpan.SecondsPerDay)) / PerDay);
                if (at > from && at <= call.Now)
                    yield return new(at, () => Attack(who, at, dice, call));
            }
    }

    static void Attack(Person defender, DateTimeOffset at, Dice dice, Call call)
    {
        if (at < defender.Standing.shield || defender.Arena.tier < FirstArena)
            return;
        var attacker = defender.Own<Rivals>().FindNeighbour(defender, dice, call);
        var (mine, theirs) = (defender.Defence, attacker.Defence);
        // The attacker's chance: equal strengths give 1/2, a defence twice as strong only 1 / (1 +
        // 32), about 3%.
        bool isWon = dice.Chance(1 / (1 + Math.Pow(Lineups.StrengthOf(mine) / Lineups.StrengthOf(theirs), Steepness)));
        int Lost(List<PlayerUnitData?> team, bool isBeaten) => team.Count(hero => hero != null) is var all && isBeaten ? all : dice.Below(all);
        var stakes = Stakes.Between(attacker, defender);
        var result = new PvPResult
        {
            isVictory = isWon,
            attackerMMRDelta = isWon ? stakes.Gain : -stakes.Loss,
            attackerUnitsLost = Lost(theirs, !isWon),
            defenderUnitsLost = Lost(mine, isWon),
        };
        defender.Standing.attacked = at;
        Attacks.Settle(attacker, defender, at, call, result, new() { attackerMmr = attacker.Standing.trophies });
    }
}
