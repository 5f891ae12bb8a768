using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Game.Tests.InBattle;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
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
        context.RunCombatEffect(null, Fx.Control.Parallel(
            Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability), Fx.Damage.AbilitySingleTarget(context, hero, enemy, (Util.Fix64)99, ref dealt)));
        Hear("SFX/Battle/HeroDown");

        TapHero(hero.unitCombatId);
        Hear("SFX/Battle/Cast" + hero.element);
    }

    // The mixer passes over a tune that it does not know, and the common one would play on.
    [Fact]
    public void Every_arena_has_a_tune_of_its_own()
    {
        var tunes = mixer.Events.Single(sound => sound.Name == AudioManagerMeta.MainMusic).Sounds;
        Assert.All(Zarkona.Gallery.SampleBattle.Places, place => Assert.Contains(ArenaBackground.TuneOf(ArenaBackground.Of(place)), tunes.Keys));
    }

    void Hear(params string[] sounds)
    {
        var missing = sounds.ToList();
        for (int frame = 0; frame < 180; frame++, FrameLoop.Run(FrameLoop.Step))
            missing.RemoveAll(mixer.IsPlaying);
        Assert.Empty(missing);
        AwaitTurn();
    }
}
