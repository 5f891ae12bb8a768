/*
 * Checks effects on a canvas, one at a time: damage numbers, floating texts, shaking, healing, and
 * the callback at the end of an effect. Most tests set FinishAction.None where they go on looking
 * at an effect after its end. They run the frame loop to moments before, during and after the
 * effect, so the times in them belong to the life spans set beside them.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.Ui;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.BattleHud;

[Collection(SharedState.Name)]
public class EffectTests : OnCanvas
{
    /// <summary>
    /// The damage goes from 120 to 130.2 and then to 80. When a shield or a minion swallowed the
    /// difference, the number before it is shown, rounded up to 131; with another reason it is the
    /// 80 that is left.
    /// </summary>
    [Theory]
    [InlineData("SHIELD", "131")]
    [InlineData("MINION", "131")]
    [InlineData("Armour", "80")]
    public void A_swallowed_hit_shows_in_full(string reason, string shown)
    {
        var hit = DamageContext.Create(null!, 120);
        hit.UpdateDmg(null!, 120 + (Fix64)102 / 10, "COVER");
        hit.UpdateDmg(null!, 80, reason);
        var effect = Add<EffectDamageText>(e => (e.damageText, e.critTextScale) = (Add<Label>(), 2));
        effect.InitializeDamageNumber(hit, DamageFlags.Critical);
        Assert.Equal((shown, 2f), (effect.damageText!.Text, effect.Transform.LocalScale.X));
    }

    /// <summary>
    /// Of two seconds of life, 0.9 are fully visible, at 1.5 the text is about half gone, and at
    /// 2.1 it is finished. The second round finds an alpha or a clock that Restart did not set
    /// back.
    /// </summary>
    [Fact]
    public void A_floating_text_fades_in_its_last_share_and_does_so_again_when_reused()
    {
        var effect = Add<Label>().GameObject.AddComponent<EffectFloatingText>(e => (e.minLifeTime, e.finishAction) = (2, Effect.FinishAction.None));
        for (int use = 0; use < 2; use++)
        {
            effect.Restart();
            float start = effect.Transform.Position.Y;
            var group = effect.GetComponent<CanvasGroup>()!;
            FrameLoop.Run(0.9);
            Assert.Equal(1, group.Alpha);
            Assert.True(effect.Transform.Position.Y > start);
            FrameLoop.Run(0.6);
            Assert.InRange(group.Alpha, 0.3f, 0.7f);
            FrameLoop.Run(0.6);
            Assert.Equal((0f, true), (group.Alpha, effect.isFinished));
        }
    }

    [Fact]
    public void A_long_refusal_wraps_inside_the_screen()
    {
        var effect = Templates.Get(FloatingTextTemplates.Bundle, FloatingTextTemplates.Usual)!.Copy(Root.Transform).GetComponent<EffectFloatingText>()!;
        // 156 characters, too long for one line.
        effect.text!.Text = string.Concat(Enumerable.Repeat("far too dear ", 12));
        effect.Transform.Position = new(700, 1300, 0);
        FrameLoop.Run(1);
        // One unit of tolerance around the stage, so that rounding at the edge does not count as
        // leaving it.
        var (place, stage) = (effect.GameObject.Rect.WorldRect, Root.GameObject.Rect.WorldRect.Grown(1));
        Assert.True(effect.text.Lines.Length > 1);
        Assert.True(stage.Contains(place.Min) && stage.Contains(place.Max), $"{place}");
    }

    [Fact]
    public void A_new_shake_shakes_and_ends_where_it_began()
    {
        var shake = Add<EffectShake>(e => (e.shakePosition, e.finishAction) = (new(20, 20, 0), Effect.FinishAction.None));
        int done = 0;
        shake.PlayWithCallback(() => done++);
        float widest = 0;
        for (int frame = 0; frame < 10; frame++)
        {
            FrameLoop.Run(1 / 60.0);
            // The widest of ten frames is taken, since in a single one the shake may just be
            // passing its origin.
            widest = Math.Max(widest, shake.Transform.LocalPosition.Length());
        }
        Assert.True(done == 0 && widest > 1, $"{done} done, {widest} wide");
        FrameLoop.Run(0.3);
        // Exactly zero, not nearly: a rest left over would add up when the effect is used again.
        Assert.Equal((1, Vector3.Zero), (done, shake.Transform.LocalPosition));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void An_effect_that_is_ended_from_outside_tells_of_it_once_or_not_at_all(bool sendCallback, int expected)
    {
        int heard = 0;
        var effect = Add<Effect>(e => e.finishAction = Effect.FinishAction.None);
        effect.onFinish.Add(_ => heard++);
        effect.Play();
        FrameLoop.Run(0.1);
        effect._InternalFinish(sendCallback);
        // Further frames would bring out a second callback, or one that was not wanted.
        FrameLoop.Run(0.1);
        Assert.Equal(expected, heard);
    }

    /// <summary>
    /// The end of the bar lies at fill times 1000, so healing from 20 to 60 of 100 covers 200 to
    /// 600: centre 400, width 400. The bar must read 10 again afterwards, whatever the effect did
    /// to it to find those places.
    /// </summary>
    [Fact]
    public void A_healing_covers_what_it_filled_and_leaves_the_bar_as_it_was()
    {
        var bar = Add<UIFillBarMulti>(b => b.fillBarData = [new() { value = 10, maxValue = 100 }]);
        var end = Build.Group(bar);
        bar.GameObject.AddComponent<ObjectData>().SetData("FillLoc", end.GameObject, force: true);
        bar.onValueChanged.Add((_, fill) => end.Place(fill * 1000, 0));
        var sparks = Add<ParticleSystem>();
        Add<EffectHeal>(e => e.healParticle = sparks).SetData(20, 60, bar);
        FrameLoop.Run(0.05);
        Assert.Equal((400, 400, 10), (MathF.Round(sparks.Transform.Position.X), MathF.Round(sparks.Transform.LocalScale.X), bar.GetValue(0)));
    }
}
