/*
 * Holds up its chain for the given seconds, with a line of trace before and after; building it
 * changes nothing.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

public sealed class CombatEffectWait(float seconds) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        CombatTrace.Write($"Start Wait for {seconds} seconds");
        yield return Wait.Seconds(seconds);
        CombatTrace.Write($"End Wait for {seconds} seconds");
    }
}
