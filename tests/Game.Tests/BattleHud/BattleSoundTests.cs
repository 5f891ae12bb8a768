/*
 * Checks which sounds the shared mixer plays while a battle goes on, and that the arenas and the
 * tunes of the main music match. The constructor loads the audio bundle into the mixer and Dispose
 * silences it, since the mixer is static and would carry sounds over into the next test. Tests
 * cause something in the battle and then call Hear, which waits for the sounds and for the end of
 * the turn.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Game.Tests.InBattle;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Game.Tests.BattleHud;

public sealed class BattleSoundTests : BattleSceneTest
{
    static readonly AudioMixer mixer = AudioMixer.Shared;

    readonly AudioManagerMeta desk = AudioManagerMeta.Create();

    public BattleSoundTests() => mixer.Load(Bundles.Get("audio/main")!);

    public override void Dispose()
    {
        desk.GameObject.DestroyNow();
        mixer.StopAll();
        base.Dispose();
    }

    [Fact]
    public void A_swap_a_hit_a_cast_and_a_fall_are_heard()
    {
        Begin();
        var (from, to) = AnySwap();
        Drag(from, to);
        Hear("SFX/Battle/Swap", "SFX/Gameplay/Tiles/Match", "SFX/Gameplay/Tiles/Hit");

        var (hero, enemy) = (Rules.BottomSideTeam.GetAllUnits(true).First(), Rules.TopSideTeam.GetAllUnits(true).First());
        var context = Manager.GetNewAbilityContext();
        int dealt = 0;
        // Fills the hero's mana and strikes the enemy down in one go: the fall is heard first, and
        // the full mana is what lets the tap below become a cast.
        context.RunCombatEffect(null, Fx.Control.Parallel(
            Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability), Fx.Damage.AbilitySingleTarget(context, hero, enemy, (Util.Fix64)99, ref dealt)));
        Hear("SFX/Battle/HeroDown");

        TapHero(hero.unitCombatId);
        Hear("SFX/Battle/Cast" + hero.element);
    }

    /// <summary>
    /// Red is strong against green, weak against blue and plain against red. With a hit chance of 0
    /// the miss decides the sound, even against green.
    /// </summary>
    [Theory]
    [InlineData(TileElement.Green, 100, "Strong")]
    [InlineData(TileElement.Blue, 100, "Weak")]
    [InlineData(TileElement.Red, 100, "Plain")]
    [InlineData(TileElement.Green, 0, "Missed")]
    public void A_red_tile_sounds_like_what_it_does(TileElement target, int hitChance, string sound)
    {
        Begin();
        foreach (var hero in Rules.TopSideTeam.GetHeroes(false))
            (hero.element, hero.dodgeChance.baseValue) = (target, 0);
        foreach (var hero in Rules.BottomSideTeam.GetHeroes(false))
            (hero.element, hero.hitChance.baseValue) = (TileElement.Red, hitChance);
        var context = Manager.GetNewAbilityContext();
        // A tile made up for the test and handed straight to the rules, so the sound does not
        // depend on what lies on the board.
        var tile = new MatchBoardTile { tileId = 9999, element = TileElement.Red, position = new(3, 0) };
        Rules.ResolveTileAttacks(context, 0, MatchCombatGame.TeamSide.TopSide, 1, 3, [tile]);
        Manager.gameView.OnPlayAbilityCastGroup(context.GetAbilityCastIndex(), null);
        Hear("SFX/Gameplay/Tiles/Hit");
        Assert.Equal(sound, mixer.SwitchOf("SFX/Gameplay/Tiles/Hit"));
    }

    // The mixer passes over a tune that it does not know, and the common one would play on.
    [Fact]
    public void Every_arena_has_a_tune_and_no_tune_waits_in_vain()
    {
        var tunes = mixer.Events.Single(sound => sound.Name == AudioManagerMeta.MainMusic).Sounds.Keys;
        // Sorted and without repeats, the two lists must be equal, which finds both an arena
        // without a tune and a tune without an arena.
        var arenas = Zarkona.Gallery.SampleBattle.Places.Select(place => ArenaBackground.TuneOf(ArenaBackground.Of(place)));
        // These two belong to the lobby and to the search for an opponent.
        Assert.Equal(tunes.Order(), arenas.Concat([nameof(Music.Town), nameof(Music.DungeonEnter)]).Distinct().Order());
    }

    /// <summary>
    /// A sound counts as heard if it plays in at least one of 180 frames, in whatever order. The
    /// loop runs to its end even when nothing is missing any more, and AwaitTurn then leaves the
    /// battle ready for the next action.
    /// </summary>
    void Hear(params string[] sounds)
    {
        var missing = sounds.ToList();
        for (int frame = 0; frame < 180; frame++, FrameLoop.Run(FrameLoop.Step))
            missing.RemoveAll(mixer.IsPlaying);
        Assert.Empty(missing);
        AwaitTurn();
    }
}
