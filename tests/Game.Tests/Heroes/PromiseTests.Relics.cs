using static Orvane.Zarkona.MatchCombat.MatchCombatGame;

namespace Orvane.Game.Tests.HeroSkills;

public partial class PromiseTests
{
    /// <summary>The whole team has just been given it, the way the server gives it.</summary>
    static Row[] Relics =>
    [
        new("BackRowCrit", n => $"a024 crit +{n[0]}"),
        new("BackRowCrit: belongs to the row", n => $"a1 goes to 0; a0 goes to 1; a0 crit -{n[0]}; a1 crit +{n[0]}", s => s.Forget().Swap(s.A[0], s.A[1])),
        new("BackRowSpecialAtkUp", n => $"a024 attack +{2 * n[0]}", s => s.Match(setOff: 2).Match(forms: true).Match(setOff: 1, by: TeamSide.TopSide)),
        new("BackRowSpecialAtkUp: at most", n => $"a024 attack +{n[0] * n[1]}", s => s.Repeat(9, () => s.Match(setOff: 1))),
        new("BackRowSpellDamageUp", n => $"e0 loses {100 + n[0]}; e12 loses 100", s => s.Blow(s.A[0], s.E[0]).Blow(s.A[1], s.E[1]).Tile(s.A[0], s.E[2])),
        new("BackRowTileDmgAtkDown", n => $"e0 has WetTowel {n[0]} for {n[1]}; e012 loses 100; e0 attack -{n[0]}",
            s => s.Tile(s.A[0], s.E[0]).Tile(s.A[1], s.E[1]).Blow(s.A[0], s.E[2])),
        new("DeathPrevention", n => $"{n[0]}", s => s.Say($"{s.A.Count(ally => s.Fell(ally).Place(ally).unit.life == 1)}")),
        new("FrontRowAliveBackRowDmgReduction", n => $"a0 loses {100 - n[0]}; a1 loses 100", s => s.Tile(s.E[0], s.A[0]).Tile(s.E[0], s.A[1])),
        new("FrontRowAliveBackRowDmgReduction: nobody in front", _ => "a0 loses 100", s => s.Fell(s.A[1]).Fell(s.A[3]).Forget().Tile(s.E[0], s.A[0])),
        new("FrontRowCounterAttack", n => $"a01 loses 100; e2 loses {n[0]}", s => s.Tile(s.E[0], s.A[0]).Tile(s.E[2], s.A[1])),
        new("FrontRowDodge", n => $"a13 dodge +{n[0]}"),
        new("FrontRowFormSpecialDefUp", n => $"a13 defence +{n[0]}", s => s.Match(forms: true).Match(setOff: 1).Match(forms: true, by: TeamSide.TopSide)),
        new("FrontRowFormSpecialDefUp: at most", n => $"a13 defence +{n[0] * n[1]}", s => s.Repeat(9, () => s.Match(forms: true))),
        new("FrontRowLifestealTiles", n => $"e01 loses 100; a1 heals {n[0]}", s => s.Tile(s.A[0], s.E[0]).Tile(s.A[1], s.E[1])),
        new("FrontRowShield", n => $"a13 has Shield {n[0] * 100}; a1 loses 0", s => s.Rounds(5).Tile(s.E[0], s.A[1])),
        new("FullHPReduceDmg", n => $"a2 loses {100 - n[1]}; a3 loses 100", s => s.Tile(s.E[0], s.A[2]).Tile(s.E[0], s.A[3])),
        new("HealUp", n => $"a0 heals {100 + n[0]}; a01234 healing +{n[0]}", s => s.Heal(s.A[0])),
        new("KillToHeal", n => $"e1 loses 6000; a0134 heals {n[0] * 100}; e1 on the board -1", s => s.Fell(s.E[1]).Rounds(1)),
        new("MoreDmgOnLowHP", n => $"e0 loses {100 + n[0]}; e1 loses 100", s => s.Tile(s.A[0], s.E[0]).Tile(s.A[1], s.E[1])),
        new("OnDeathManaUp", n => $"a1 loses 5000; a0234 mana +{n[0] * 100}; a1 on the board -1", s => s.Fell(s.E[1]).Forget().Fell(s.A[1])),
        new("OnMinionAttack", n => $"a0 has Soldier {n[0]}; e?? loses {(n[2] * (100 + n[1]) + 99) / 100}; a0 attack +{n[1]}", s => s.Rounds(2)),
        new("OnSwapAttack", n => $"a2 goes to 1; e?? loses {n[1]}; a1 goes to 2", s => s.Rounds(4)),
        new("RandomAllyFullMana", n => $"{n[0]} {2 * n[0]}", s => s.Say(string.Join(" ",
            Enumerable.Range(2, 11).Where(_ => s.Forget().Rounds(1).Tell().Contains("mana +10000"))))),
        new("ShieldMoreDamage", n => $"a01234 has Shield {n[0] * 100}; a1 rid of Shield; a1 loses {1000 - n[0] * 100}; e0 loses {100 + n[1]}; e1 loses 100",
            s => s.Blow(s.E[0], s.A[1], 1000).Tile(s.A[0], s.E[0]).Tile(s.A[1], s.E[1])),
    ];
}
