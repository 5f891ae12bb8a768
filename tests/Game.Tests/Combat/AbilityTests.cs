/*
 * Checks the pieces around casting an ability: its level tables, weighted picks, the order of a
 * cast, the effects of a skin and the order of buff icons. Small private classes stand in for real
 * content and write down what they are told, so most tests compare a list of notes. The cast and
 * icon tests run on a Battle, where the first sends a whole cast through the caster and the second
 * steps two view coroutines by hand.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Skins;

namespace Orvane.Game.Tests.Combat;

[Collection(SharedState.Name)]
public class AbilityTests
{
    sealed class Tables : PlayerAbility
    {
        public static int AtLevel(int level) => GetStatsByLvl(InitSkillStats(10, 5), level);
    }

    /// <summary>Notes how full the bar is whenever it is asked something.</summary>
    sealed class Witness(List<string> notes) : PlayerAbility
    {
        public override CombatEffect? PreCast(CastOptions options, IAbilityContext context) => Note("precast", options.caster);
        public override CombatEffect? CastAnimations(Unit caster) => null;
        public override CombatEffect? Cast(CastOptions options, IAbilityContext context) => Note("cast", options.caster);

        CombatEffect? Note(string what, Unit caster)
        {
            // Returns no effect, so the cast goes on with nothing but the note added. The mana is
            // read at the moment of the call, which is what the order test relies on.
            notes.Add($"{what} {caster.mana}");
            return null;
        }
    }

    sealed class WitnessBuff : Buff
    {
        public List<string> notes = [];
        public Unit owner = null!;

        public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted) => Note("used");
        public override CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context) => Note("end");

        CombatEffect? Note(string what)
        {
            notes.Add($"{what} {owner.mana}");
            return null;
        }
    }

    /// <summary>
    /// The table starts at 10 and gains 5 a level, so level 4 gives 10 + 3 * 5 = 25. Level 0
    /// answers like level 1, and level 9 stays at 30 instead of going on to 50.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 10)]
    [InlineData(4, 25)]
    [InlineData(9, 30)]
    public void A_table_answers_at_every_level(int level, int value) => Assert.Equal(value, Tables.AtLevel(level));

    [Fact]
    public void Picks_follow_the_weights_and_draw_only_when_there_are_any()
    {
        // No weights give -1 and all-zero weights give index 0, both without touching the stream.
        // Replays depend on the number of rolls, so these cases must stay free.
        var generator = new RandomUtil.Generator(3);
        Assert.Equal(-1, PlayerAbility.GetRandomIndex(generator));
        Assert.Equal(0, PlayerAbility.GetRandomIndex(generator, 0, 0));
        Assert.Equal(0, generator.numRolls);

        int[] picks = new int[3];
        // Each pick costs two rolls, 800 for 400 picks. Weights 1 and 3 put a quarter on index 0,
        // about 100, and the range leaves room for chance; a weight of zero is not picked.
        for (int i = 0; i < 400; i++)
            picks[PlayerAbility.GetRandomIndex(generator, 1, 0, 3)]++;
        Assert.Equal(800, generator.numRolls);
        Assert.Equal(0, picks[1]);
        Assert.InRange(picks[0], 70, 130);
    }

    [Fact]
    public void A_cast_empties_the_bar_before_the_buffs_hear_of_it()
    {
        var battle = new Battle(1, Heroes.All(), Heroes.All());
        var notes = new List<string>();
        var caster = battle.Bottom(0);
        Heroes.Teach(caster, new Witness(notes));
        var context = battle.game.OnGetNewAbilityContext!();
        caster.buffManager.AddBuff(context, new WitnessBuff { owner = caster, notes = notes });

        caster.CastAbility(battle.Top(0), battle.game.BottomSideTeam, battle.game.TopSideTeam, context);
        // The ability still sees a full bar in both of its steps, and the buff sees it empty. The
        // full value is replaced by a fixed number so that the test does not depend on the hero's
        // maximum.
        Assert.Equal(["precast 10000", "cast 10000", "used 0", "end 0"], notes.Select(note => note.Replace(caster.manaMax.ToString(), "10000")));
    }

    sealed class SkinnedHero(SkinData skin) : Unit(Heroes.Make(TileElement.Red), 1, CombatOptions.DefaultOptions)
    {
        public override SkinData GetSkinData() => skin;
    }

    [Fact]
    public void A_skin_shows_its_own_effects_once_they_are_here()
    {
        OrvAssetPrefab own = new("skins/gold", "Flame"), usual = new("heroes/red", "Flame");
        var unit = new SkinnedHero(new SkinData { abilityPrefabs = [SkinPrefabAsset.Create("flame", own)] });
        var ability = new PlayerAbility();
        Assert.Equal(own, ability.GetVfxPrefab(unit, "flame", usual));
        // Effect names are matched by case, so "Flame" misses the skin's "flame" and falls back to
        // the usual prefab.
        Assert.Equal(usual, ability.GetVfxPrefab(unit, "Flame", usual));

        // The check is a static delegate that other tests use too, so the standard one is kept
        // here and put back at the end.
        var standard = OrvAssetPrefab.IsBundleReady;
        OrvAssetPrefab.IsBundleReady = bundle => bundle != "skins/gold";
        Assert.Equal(usual, ability.GetVfxPrefab(unit, "flame", usual));
        OrvAssetPrefab.IsBundleReady = standard;
    }

    /// <summary>
    /// Serves as unit view and as its own icon view, and notes only icons that come and go.
    /// </summary>
    sealed class Icons : IUnitView, IBuffIconsView
    {
        public readonly List<string> heard = [];
        public IBuffIconsView GetBuffView() => this;
        public void OnBuffAdd(Buff buff) => heard.Add("add");
        public void OnBuffRemove(Buff buff) => heard.Add("remove");
        public void ModifyMinionHealth(uint buffUUID, int delta) { }
        public void PlayAbilityCastAnim() { }
        public IEnumerator PlayHitAnimation(float hitFrameHoldTime) { yield break; }
        public void SetStealth(bool isStealth) { }
        public void SetTaunt(bool isTaunt) { }
        public void SetSilenced(bool isSilenced) { }
        public Transform? GetEffectAnchor(bool isFront) => null;
    }

    [Fact]
    public void An_icon_is_not_taken_away_before_it_came()
    {
        var battle = new Battle(1, Heroes.All(), Heroes.All(), isWatched: true);
        var icons = new Icons();
        battle.view.card = icons;
        var context = battle.game.OnGetNewAbilityContext!();
        var buff = new WitnessBuff { ownerId = 1 };
        // The removal is played before the arrival, as may happen when effects overlap. Its
        // coroutine has to keep waiting while the icon is absent, and finish once the arrival has
        // taken its step.
        var removal = context.NotifyRemoveBuff(buff).OnPlay(battle.view)!;
        var arrival = context.NotifyAddBuff(buff).OnPlay(battle.view)!;

        Assert.True(removal.MoveNext() && removal.MoveNext());
        Assert.Empty(icons.heard);
        arrival.MoveNext();
        removal.MoveNext();
        Assert.Equal(["add", "remove"], icons.heard);
    }
}
