/*
 * Checks that combat effects change the model when they are created and carry their own record of
 * it for the view to play later. Blows, heals and mana changes go through a duel, and the tests
 * read the units directly. For the playback a proxy stands in for the view and writes down the
 * calls it gets, while the steps are run through at once, without any frames or waiting.
 */
using System.Collections;
using System.Reflection;
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Game.Tests.Buffs;

[Collection(SharedState.Name)]
public class EffectTests
{
    /// <summary>A view that writes down what it is told.</summary>
    public class Witness : DispatchProxy
    {
        public readonly List<string> Seen = [];

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            // Only integer arguments are kept, so units and other objects never appear in the
            // expected texts.
            if (method!.Name.StartsWith("Handle"))
                Seen.Add(method.Name["Handle".Length..] + " " + string.Join(" ", args!.Where(arg => arg is int)));
            return null;
        }
    }

    readonly Duel duel = new();

    List<string> Play(CombatEffect? effect)
    {
        // The proxy type is derived from the witness at run time, so that class must not be
        // sealed.
        var view = DispatchProxy.Create<IMatchCombatGameView, Witness>();
        if (effect != null)
            Run(effect.Play(view));
        return ((Witness)(object)view).Seen;

        static void Run(IEnumerator steps)
        {
            // Nested steps are finished before the outer ones go on, as a coroutine runner would
            // do; other yielded values are ignored.
            while (steps.MoveNext())
                if (steps.Current is IEnumerator nested)
                    Run(nested);
        }
    }

    [Fact]
    public void Damage_stops_at_the_targets_life()
    {
        duel[0].life = 30;
        Assert.Equal(30, duel.Strike(duel.Enemy(0), duel[0], 100));
        Assert.True(duel[0].IsDead());
        // A dead target takes nothing more.
        Assert.Equal(0, duel.Strike(duel.Enemy(0), duel[0], 100));
    }

    [Fact]
    public void Only_skills_count_as_skill_kills()
    {
        duel.StrikeByTile(duel[0], duel.Enemy(0), 5000);
        duel.Strike(duel[0], duel.Enemy(1), 5000);
        // A skill kill as well, but by the other side; the expected count of 1 covers only the
        // player's skill blow above.
        duel.Strike(duel.Enemy(2), duel[1], 5000);
        Assert.Equal(1, duel.Game.GetFinalStatsTracker().tracker[GameStatsType.SpellKill].Sum(entry => entry.count));
    }

    /// <summary>
    /// 7 at 150% is 10.5, cut to 10; a loss of 7 stays 7 whatever the speed; 20000 stops at the
    /// maximum of 10000.
    /// </summary>
    [Theory]
    [InlineData(7, 150, 10)]
    [InlineData(-7, 150, -7)]
    [InlineData(20000, 100, 10000)]
    public void Only_gains_of_mana_are_scaled(int delta, int speed, int change)
    {
        // A loss needs some mana to take from, or the floor would hide it.
        duel[0].mana = delta < 0 ? 100 : 0;
        duel[0].manaChargeSpeed.baseValue = speed;
        int before = duel[0].mana;
        Fx.ModifyMana(duel[0], delta, ManaModReason.Ability);
        Assert.Equal(change, duel[0].mana - before);
    }

    /// <summary>The model is far ahead by then; only the mana bar ends where the model is now.</summary>
    [Fact]
    public void The_show_tells_what_happened_then()
    {
        var context = duel.Context();
        duel[0].life = 995;
        duel[0].healMul = Fix64Util.Percent(150);
        // 10 at 150% would be 15, but only 5 are missing to 1000, so 5 is what the view hears.
        var heal = Fx.Heal(context, null, duel[0], 10);
        var mana = Fx.ModifyMana(duel[0], 500, ManaModReason.Ability);
        var shield = Fx.Visual.ModifyShieldView(duel[0], 40).Then(Fx.ModifyMaxHP(context, duel[0], 900));
        // Overwrites the model between creating and playing; only the mana sync may pick up this
        // 1.
        duel[0].life = duel[0].mana = 1;
        // The null in the sequence is skipped.
        Assert.Equal(["UnitTakeHeal 1 5 5", "UnitModifyMana 1 500", "UnitManaSync 1 1", "UnitModifyShield 1 40", "UnitModifyMaxHP 1 900 900"],
            Play(Fx.Control.Sequence(heal, null, mana, shield)));
    }

    [Fact]
    public void A_chain_grows_at_its_end()
    {
        var chain = Shield(1).Then(Shield(2)).Then(Shield(3));
        Assert.Equal(["UnitModifyShield 1 1", "UnitModifyShield 1 2", "UnitModifyShield 1 3"], Play(chain));

        CombatEffect Shield(int delta) => Fx.Visual.ModifyShieldView(duel[0], delta);
    }

    [Fact]
    public void Heroes_take_their_state_along_when_they_swap()
    {
        // Kept as units, because the duel looks heroes up by slot and the slots change hands
        // below.
        var (front, back) = (duel[1], duel[0]);
        duel.Strike(duel.Enemy(0), front, 5000);
        var team = duel.Game.BottomSideTeam;
        // The swap is done by the call itself; the returned effect is not needed here.
        Fx.PositionSwap(duel.Context(), team, team.teamFormation[0], team.teamFormation[1], back);
        Assert.Equal((front, true, back, false), (duel[0], team.teamFormation[0].removedFromBoard, duel[1], team.teamFormation[1].removedFromBoard));
    }
}
