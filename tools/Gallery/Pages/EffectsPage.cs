/*
 * Shows four demos of motion on one page, each built by its own method into a section that Show
 * hands it. The loot and the pointing hand are built on the page's canvas instead, since they
 * travel beyond their section. Each demo starts by itself, at once or after a short delay, and can
 * be set off again by touch through the same calls.
 */
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Gallery;

/// <summary>What moves over a screen: refusals, loot on its way, the pointing hand, and badges that come and go.</summary>
static class EffectsPage
{
    [Scene("gallery/effects"), Exhibit("Effects and anchors", "Loot that flies, a hand that points", "Hand", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Effects and anchors");
        ShowLoot(page, page.Section("Touch the gift", 620, Tone.Blue));
        ShowRefusals(page.Section("Refusals", 420));
        ShowAnchors(page.Section("Anchors that fill themselves", 220, Tone.Purple));
        ShowHand(page, page.Section("Touch a sign to have it pointed at", 420));
    }

    static void ShowLoot(Page page, RectTransform room)
    {
        var purse = Build.Picture(room, Look.Thing("Gold"), 150).Place(540, 220);
        // The outer group keeps the place at (-420, -140) and the inner one carries the shake, so
        // the offset of up to (40, 20) stays apart from the placement. Open replays this same
        // component, hence no finishing action.
        var shake = Build.Group(Build.Group(room).Place(-420, -140)).GameObject.AddComponent<EffectShake>(effect =>
            (effect.shakePosition, effect.finishAction) = (new(40, 20, 0), Effect.FinishAction.None));
        var gift = Build.Picture(shake, Look.Thing("Gift"), 280);
        var loot = Build.LootGain(page.Canvas);
        void Open()
        {
            shake.Play();
            AudioManagerMeta.PlaySFX(SFX.LootCollect);
            // The start is read from the gift at the moment of the press, while the purse is
            // handed over as a transform to fly to.
            loot.PlayWithEndPos(gift.Transform.Position, purse.Transform, -1, static () => AudioManagerMeta.PlaySFX(SFX.GoldDrop));
        }
        gift.OnPress(Open);
        gift.Delay(0.5, Open);
    }

    static void ShowRefusals(RectTransform room)
    {
        const string Long = "The soup is far too hot to be carried up all these stairs just now.";
        var first = Build.Button(room, Tone.Grey, "Short", static () => UIUtil.AddFloatingText("Not enough gold"), 400).Place(-450, -130);
        var second = Build.Button(room, Tone.Grey, "Long", static () => UIUtil.AddFloatingText(Long, 2.5f), 400).Place(0, -130);
        Build.Button(room, Tone.Blue, "Small", static () => UIUtil.AddFloatingTextSmall("Copied"), 400).Place(450, -130);
        // These two open the show without a touch. They pass a spawn position so that each text
        // starts at the button it belongs to.
        room.Delay(0.5, () => UIUtil.AddFloatingText(Long, spawnPos: second.Transform.Position));
        room.Delay(2, () => UIUtil.AddFloatingText("Not enough gold", spawnPos: first.Transform.Position));
    }

    static void ShowAnchors(RectTransform room)
    {
        ObjectType[] kinds =
            [ObjectType.AttentionStaticRound, ObjectType.AttentionWithCount, ObjectType.AttentionWithCount, ObjectType.ArrowUp, ObjectType.ArrowDown];
        // Runs parallel to kinds, so a new kind needs a count at the same index and a new middle
        // in the placing below, where i - 2 centres exactly five cells.
        int[] counts = [1, 3, 128, 0, 0];
        for (int i = 0; i < kinds.Length; i++)
        {
            var cell = Build.Panel(room, Tone.Dark, 180, 180).Place((i - 2) * 250, 0);
            var anchor = Build.Anchor(cell, kinds[i], 84, 84);
            // Copied inside the loop because a for loop shares one i among its closures; Flip
            // would otherwise read i after it had run past the end.
            int count = counts[i];
            void Flip()
            {
                anchor.AddOrRemoveChild(!anchor.hasChild);
                // The arrows and an anchor just emptied have no UIAttention, so these calls fall
                // away there. Of the counts shown, 128 turns green and 3 stays red.
                anchor.GetChild<UIAttention>()?.SetCount(count);
                anchor.GetChild<UIAttention>()?.SetTone(count > 9 ? Tone.Green : Tone.Red);
            }
            cell.OnPress(Flip);
            Flip();
        }
    }

    static void ShowHand(Page page, RectTransform room)
    {
        var hand = Build.TutorialHand(page.Canvas);
        var bell = Build.Picture(room, Look.Thing("Bell"), 180).Place(-440, -90);
        var dice = Build.Picture(room, Look.Thing("Dice"), 180).Place(440, -90);
        bell.OnPress(() => hand.TapPos(bell.Transform));
        dice.OnPress(() => hand.AimToShoot(new Vector2(dice.Transform.Position.X, dice.Transform.Position.Y)));
        // The hand is shared by both signs, so a later press gives it a new target.
        hand.TapPos(bell.Transform, delay: 0.6f);
    }
}
