/*
 * Checks how a unit's buff manager orders, replaces, silences, dispels and counts down its buffs,
 * and what death and revival do to them. Small nested buffs each show one trait, such as throwing
 * in a callback or outliving their owner. They are given through a fresh duel for each test, whose
 * effects run at once, so the list can be read straight after a call. Turns pass only when a test
 * starts or ends one, and the order in which buffs are given often decides the outcome.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Game.Tests.Buffs;

[Collection(SharedState.Name)]
public class BuffManagerTests
{
    class Plain : Buff;

    sealed class Unique : Plain
    {
        public Unique() => stackingBehavior = StackingBehavior.ReplaceSelf;
    }

    sealed class Sleeper : Plain
    {
        /// <summary>
        /// Death only switches this buff off; it stays in the list and is switched on again when
        /// the owner is healed back to life.
        /// </summary>
        public Sleeper() => onDeathAction = OnDeathAction.Disable;
    }

    sealed class Relic : Plain
    {
        /// <summary>
        /// A relic's group is reported with a suffix, "Hat_RELIC", so replacing the group spares an
        /// ordinary buff whose group is plain "Hat".
        /// </summary>
        public Relic() => (isRelic, stackingBehavior, buffGroup) = (true, StackingBehavior.ReplaceGroup, "Hat");
    }

    sealed class Hasty : Plain
    {
        /// <summary>
        /// Static because one of the buffs is gone before a test can get hold of it. It outlives a
        /// single test, so it has to be cleared before use.
        /// </summary>
        public static readonly List<DeactivateReason> Ends = [];

        public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason)
        {
            Ends.Add(reason);
            return null;
        }
    }

    sealed class Broken : Plain
    {
        public override CombatEffect? OnBuffStartTurn(IAbilityContext context) => throw new InvalidOperationException("on start");
        public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => throw new InvalidOperationException("on end");
    }

    sealed class Restless : Plain
    {
        public Restless() => onDeathAction = OnDeathAction.Disable;

        public override CombatEffect? OnBuffDisabled(IAbilityContext context) => throw new InvalidOperationException("on falling");
        public override CombatEffect? OnBuffEnabled(IAbilityContext context) => throw new InvalidOperationException("on rising");
    }

    sealed class Counter : Plain
    {
        public int starts;

        public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
        {
            starts++;
            return null;
        }
    }

    sealed class Bouncer : Plain
    {
        public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
        {
            // Removes whichever buff is last in the list, so the victim must be given after this
            // one; alone, it would remove itself.
            var owner = this.GetOwner(context)!;
            return Fx.Buff.Remove(context, owner, owner.buffManager.BuffList[^1].uuid, DeactivateReason.Dispelled);
        }
    }

    /// <summary>Leaves a successor of its own kind, which would replace it.</summary>
    sealed class Dynasty : Plain
    {
        public readonly List<DeactivateReason> Ends = [];

        public Dynasty() => stackingBehavior = StackingBehavior.ReplaceSelf;

        public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason)
        {
            Ends.Add(reason);
            uint uuid = 0;
            // Only the first farewell leaves a successor. Should the successor replace the buff
            // that is just leaving, a second reason would be noted and the test would fail instead
            // of recursing without end.
            return Ends.Count > 1 ? null : Fx.Buff.Add(context, ref uuid, new BuffData(typeof(Dynasty)), this.GetOwner(context)!, null);
        }
    }

    readonly Duel duel = new();

    /// <summary>
    /// Yields null when the buff did not survive being given, since it is looked up by its uuid
    /// afterwards.
    /// </summary>
    T Give<T>(params object?[] parameters) where T : Buff => (T)duel.Give(duel[0], new BuffData(typeof(T), parameters));

    [Fact]
    public void An_old_rule_orders_the_list()
    {
        // The uuids 1 to 4 follow the order of giving. Priority 500 comes last, yet lands behind
        // both 1000s and before 20002, so the list is not simply ascending; equal priorities keep
        // their order of arrival.
        foreach (int priority in new[] { 1000, 1000, 20002, 500 })
            Give<Plain>("buffPriority", priority);
        Assert.Equal([1000, 1000, 500, 20002], duel[0].buffManager.BuffList.Select(buff => buff.buffPriority));
        Assert.Equal([1u, 2u, 4u, 3u], duel[0].buffManager.BuffList.Select(buff => buff.uuid));
    }

    [Fact]
    public void A_new_buff_replaces_its_kind_or_its_group()
    {
        Give<Plain>();
        Give<Unique>();
        Give<Unique>();
        // The group is set once the buff is already in the list, so giving it replaces nothing.
        // The first relic must then leave it alone, and the second relic must replace only the
        // first.
        duel.Give(duel[0], new BuffData(typeof(Plain))).buffGroup = "Hat";
        Give<Relic>();
        Give<Relic>();
        Assert.Equal(["Plain", "Unique", "Plain", "Relic"], duel[0].buffManager.BuffList.Select(buff => buff.GetType().Name));
        Assert.Equal("Hat_RELIC", duel[0].buffManager.BuffList[^1].GetBuffGroup());
    }

    [Fact]
    public void One_broken_buff_stops_nobody_else()
    {
        Give<Broken>("isDispellable", true);
        // Given after the broken buff, so its turn starts only if the exception before it was
        // caught.
        var counter = Give<Counter>();
        duel.StartTurn(duel[0]);
        Assert.Equal(1, counter.starts);

        // Only the broken buff is dispellable. It has to leave although its own farewell throws,
        // while the counter stays.
        duel[0].buffManager.DispellBuffs(duel.Context());
        Assert.Same(counter, Assert.Single(duel[0].buffManager.BuffList));

        Give<Broken>();
        duel.Strike(duel.Enemy(0), duel[0], 5000);
        Assert.True(duel[0].IsDead());
        Assert.Empty(duel[0].buffManager.BuffList);
    }

    [Fact]
    public void A_broken_buff_keeps_nobody_from_falling_or_rising()
    {
        // Comes before the sleeper, so its exceptions are thrown first, both at the fall and at
        // the rise, and must not keep the sleeper or the board place from changing.
        Give<Restless>();
        var sleeper = Give<Sleeper>();
        var place = duel.Game.BottomSideTeam.teamFormation[0];
        duel.Strike(duel.Enemy(0), duel[0], 5000);
        Assert.Equal((true, false), (place.removedFromBoard, sleeper.isEnabled));
        duel.Heal(duel[0], 10);
        Assert.Equal((false, true), (place.removedFromBoard, sleeper.isEnabled));
    }

    [Fact]
    public void A_buff_is_sent_away_only_once()
    {
        var old = Give<Dynasty>("isDispellable", true);
        duel[0].buffManager.DispellBuffs(duel.Context());
        // One entry proves that the successor, which replaces its own kind, did not send the old
        // buff away a second time.
        Assert.Equal([Buff.DeactivateReason.Dispelled], old.Ends);
        Assert.NotSame(old, Assert.Single(duel[0].buffManager.BuffList));
    }

    [Fact]
    public void A_buff_that_was_just_removed_no_longer_reacts()
    {
        Give<Bouncer>();
        var counter = Give<Counter>();
        duel.StartTurn(duel[0]);
        Assert.Equal(0, counter.starts);
    }

    [Fact]
    public void Turns_are_counted_while_disabled_too()
    {
        var counter = Give<Counter>("maxTurns", 2, "isSilencable", true);
        var states = new List<bool>();
        counter.onBuffEnabled += states.Add;
        var context = duel.Context();
        // Silences are counted: two on and one off leave one, so the buff is still disabled when
        // the turn starts.
        duel[0].buffManager.SetSilenced(context, true);
        duel[0].buffManager.SetSilenced(context, true);
        duel[0].buffManager.SetSilenced(context, false);
        duel.StartTurn(duel[0]);
        duel.EndTurn(duel[0]);
        // The start of the turn was skipped, but its end took the remaining turns from 2 to 1.
        Assert.Equal((0, 1, false), (counter.starts, counter.remainingTurns, counter.isEnabled));
        duel[0].buffManager.SetSilenced(context, false);
        // One change each way: neither the second silence nor the first release raised the event.
        Assert.Equal([false, true], states);
        duel.EndTurn(duel[0]);
        Assert.Empty(duel[0].buffManager.BuffList);
    }

    [Fact]
    public void What_comes_to_a_silenced_unit_wakes_with_it()
    {
        duel[0].buffManager.SetSilenced(duel.Context(), true);
        var buff = Give<Plain>("isSilencable", true);
        Assert.False(buff.isEnabled);
        duel[0].buffManager.SetSilenced(duel.Context(), false);
        Assert.True(buff.isEnabled);
    }

    [Fact]
    public void A_revived_hero_has_its_lasting_buffs_again()
    {
        var lasting = Give<Sleeper>();
        Give<Hasty>();
        // Drops what earlier tests may have left in the static list.
        Hasty.Ends.Clear();
        // Exactly the hero's whole life, so this blow kills.
        duel.Strike(duel.Enemy(0), duel[0], 1000);
        Assert.False(lasting.isEnabled);

        // A skill that kills and then curses: the second buff finds a dead owner and is gone at once.
        Assert.Null(duel.Give(duel[0], new BuffData(typeof(Hasty))));
        Assert.Equal([Buff.DeactivateReason.OwnerDead, Buff.DeactivateReason.OwnerDead], Hasty.Ends);

        // Healing a dead hero revives it with just the healed amount, 100.
        duel.Heal(duel[0], 100);
        Assert.Equal(100, duel[0].life);
        Assert.Same(lasting, Assert.Single(duel[0].buffManager.BuffList));
        Assert.True(lasting.isEnabled);
    }

    [Fact]
    public void A_servers_word_makes_only_buffs()
    {
        // These names either resemble buffs or belong to other types; each must yield null and
        // leave the list empty.
        foreach (string name in new[] { "BuffManager", "Buff", "PlayerAbility", "LogicProject.Bootstrap", "System.Random", "" })
            Assert.Null(new PersistBuffData(name, new Dictionary<string, object?>()).CreateBuff(out _, duel.Context(), duel[0], null));
        Assert.Empty(duel[0].buffManager.BuffList);

        // The amount arrives as text and still counts as a number: 1000 + 50 = 1050. The uuid is
        // 1, so the refused names used up none.
        var temporary = new PersistBuffData("BuffTemporaryHP", "startingTempHP", "50").CreateBuff(out _, duel.Context(), duel[0], null);
        Assert.Equal(1u, temporary!.uuid);
        Assert.Equal(1050, duel[0].GetLife());
    }
}
