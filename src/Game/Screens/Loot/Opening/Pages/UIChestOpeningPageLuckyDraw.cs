/*
 * Spins a wheel of possible prizes to the loot already chosen and highlights it. Initialize clears
 * the last round, fills the wheel with shuffled cells, works out the resting angle and starts
 * Spin, which waits for the entrance, turns the wheel and sets isDone_ at the end.
 * IsCanGoToNextAnimation reads only that flag, so missing loot and a disabled page have to set it
 * too. Make and Spoke build the page and the pooled cells, whose child order Turn relies on.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A wheel that stops on what the server has drawn. Only the order on it and the angle at which it rests are chance.</summary>
public sealed class UIChestOpeningPageLuckyDraw : UIChestOpeningPage
{
    public const string Asset = "Page_LuckyDraw";
    const float Radius = 500;

    // In sixths of a slot, and how often: a wheel that only just gets there is the more exciting.
    static readonly (float UpTo, int From, int To)[] bands = [(0.325f, 0, 1), (0.425f, 1, 2), (0.575f, 2, 4), (0.675f, 4, 5), (1, 5, 6)];
    static readonly SpecType[] placeholders = [SpecType.UNIT_COMMON, SpecType.UNIT_RARE, SpecType.UNIT_EPIC, SpecType.UNIT_LEGENDARY];

    public Transform wheelTransform = null!;
    public UIObjectPool itemPool = null!;
    public float startSpinTime, endWaitTime, angleDegreePerItem;
    public Curve spinEase = Curve.EaseInOut();
    public int spinCycles;

    [NotCopied] UIChest? selectedLootUi_;
    bool isDone_;

    public void Initialize(LootData.Chest[]? possibleLoots, short[]? lootTiers, LootData.Chest? selectedLoot)
    {
        // Stops a running spin and returns the old cells before new ones are taken. It also clears
        // isDone_, so the empty case has to set it afterwards.
        OnUnload();
        if (possibleLoots is not { Length: > 0 } || selectedLoot == null)
        {
            isDone_ = true;
            return;
        }
        // Like the draw, without the cards that the player has nobody for.
        var prizes = possibleLoots.Index().Where(static prize =>
            CurrentPlayer.data is not { } player || CurrentPlayer.season?.IsTrueToItsName(prize.Item, player) != false).ToList();
        var dice = RandomSource.Shared;
        // What is left may be few. Each goes round equally often then, so the wheel stays full and its chances the same.
        int rounds = Math.Max(1, possibleLoots.Length / Math.Max(1, prizes.Count));
        // With 8 possible loots of which 3 remain, rounds is 8 / 3 = 2 and the 6 cells stand 60
        // degrees apart. luck chooses the band below.
        float slot = 360f / (prizes.Count * rounds), winning = 0, luck = dice.Range(0f, 1f);
        var order = prizes.OrderBy(_ => dice.Range(0f, 1f)).ToList();
        foreach (var (place, (drawn, item)) in Enumerable.Repeat(order, rounds).SelectMany(static round => round).Index())
        {
            var cell = itemPool.Get<UIChest>()!;
            cell.SetChest(item);
            cell.Transform.LocalAngle = slot * place;
            // drawn is the place in possibleLoots from before the filter, so it still fits
            // lootTiers. A missing tier counts as 0, which gives one star.
            cell.GetComponent<UIByStarLevel>()?.SetStarLevel((lootTiers?.ElementAtOrDefault(drawn) ?? 0) + 1);
            if (StandsFor(item, selectedLoot))
                (selectedLootUi_, winning) = (cell, slot * place);
        }
        Turn(0);
        // The outermost sixths get 32.5 percent each, their neighbours 10 each and the middle two
        // together 15, so the wheel mostly stops near an edge of its range.
        var (_, from, to) = bands.First(band => luck <= band.UpTo);
        anim?.SetTrigger(Reveal.Display);
        // The sixths become -0.5 to 0.5 of angleDegreePerItem. With 20 degrees, a roll of 0.5, the
        // prize at 120 and 3 cycles, (0.5 / 6 - 0.5) * 20 - 120 - 1080 is about -1208.3, which
        // leaves the prize 8.3 degrees off the top.
        StartTask(Spin((dice.Range((float)from, to) / 6 - 0.5f) * angleDegreePerItem - winning - 360 * spinCycles));
    }

    public override bool IsCanGoToNextAnimation() => isDone_;

    // The spin ends with the page's object, and nobody may wait for it then.
    protected override void OnDisabled() => isDone_ = true;

    protected override void OnUnload()
    {
        StopTasks();
        itemPool.ReleaseAll();
        (selectedLootUi_, isDone_, wheelTransform.LocalAngle) = (null, false, 0);
    }

    /// <summary>
    /// A drawn hero card may be on the wheel only as the placeholder of its rarity: UNIT_EPIC has
    /// index 2 and so stands for three stars.
    /// </summary>
    static bool StandsFor(LootData.Chest item, LootData.Chest drawn) => item == drawn || drawn.specType == SpecType.INVENTORY_UNIT_SHARD
        && drawn.GetLootTemplate()?.GetStarLvl() == Array.IndexOf(placeholders, item.specType) + 1;

    // What hangs on the wheel stays upright, as the cabins of a big one do.
    void Turn(float angle)
    {
        wheelTransform.LocalAngle = angle;
        for (int i = 0; i < wheelTransform.Children.Count; i++)
        {
            var spoke = wheelTransform.Children[i];
            // The last child must be the loot cell, as Spoke adds it. With the wheel at 30 and the
            // spoke at 60 it gets -90, and the sum is 0.
            spoke.Children[^1].LocalAngle = -angle - spoke.LocalAngle;
        }
    }

    IEnumerator Spin(float rest)
    {
        // Asks the base version, which looks at the animator; the override would wait for isDone_,
        // which this task itself has to set.
        while (!base.IsCanGoToNextAnimation())
            yield return null;
        yield return Wait.Seconds(startSpinTime);
        anim?.SetTrigger("Spin");
        for (float time = 0, slot = 360f / itemPool.inUseCount; time < spinEase.Length; time += Time.Delta)
        {
            float before = wheelTransform.LocalAngle, now = spinEase.At(time) * rest;
            Turn(now);
            // The rounded value changes when a border between two cells passes the top, so that is
            // where it clicks, at most once a frame.
            if (MathF.Round(before / slot) != MathF.Round(now / slot))
                AudioManagerMeta.Play("SFX/UI/ButtonSelectSmall");
            yield return null;
        }
        // The loop ends before the curve's last value is reached, so the exact resting angle is
        // set here.
        Turn(rest);
        selectedLootUi_?.GetComponent<Animator>()?.SetTrigger("Highlight");
        burst?.GameObject.SetActive(true);
        AudioManagerMeta.PlaySFX(SFX.EventGood);
        yield return Wait.Seconds(endWaitTime);
        isDone_ = true;
    }

    [Template(UIChestOpeningView.Bundle, Asset)]
    static GameObject Make()
    {
        var root = GameObject.WithRect(Asset).Rect.Fill();
        Build.Rays(root, Color.Hex(0xFFB000, 0.5f), 2600);
        var frame = Build.Group(root, "Frame");
        // Drawn one over the other, the discs leave an outer rim 10 wide and a gold one 30 wide
        // around the face.
        Disc(frame, Color.Hex(0x7A3406), 1400);
        Disc(frame, Look.Gold, 1380);
        Disc(frame, Color.Hex(0x2C2060), 1320);
        var wheel = Build.Group(frame, "Wheel");
        Build.Light(frame, Color.Hex(0xB98CFF, 0.6f), 800, 800);
        Build.Picture(frame, Look.Chest("Chest_LuckyDraw"), 420);
        Build.Icon(frame, Look.Piece("Arrow_Down"), 170).Place(0, 700).Tinted(Look.Short);
        Build.Headline(root, "ChestTypes/LuckyDraw", Letters.Display).Place(0, 980).Named("Name");
        var scene = new Reveal("Rays", "Frame", "Name");
        scene.OnDisplay(scene.Clip(0.6f, ("Rays", 0.01f), ("Frame", 0.1f), ("Name", 0.25f)), "Rays", "Frame", "Name");
        var page = scene.Staging<UIChestOpeningPageLuckyDraw>(root, Festive.Fountain(Look.Gold), Radius);
        (page.wheelTransform, page.itemPool, page.spinEase) = (wheel, Build.Pool(wheel, Spoke), Curve.Eased(Ease.OutCubic, 0, 1, 3.5f));
        (page.startSpinTime, page.endWaitTime, page.angleDegreePerItem, page.spinCycles) = (0.2f, 1, 20, 3);
        return page.GameObject;

        static void Disc(RectTransform frame, Color color, float size)
        {
            var round = Build.Group(frame, "Disc").SetSize(size, size);
            round.GameObject.AddComponent<Mask>().CornerRadius = size / 2;
            Build.Fade(round, color, Color.Lerp(color, Look.Ink, 0.3f)).Fill();
        }
    }

    static UIChest Spoke()
    {
        // The root stays at the hub and its parts sit Radius away, so turning the root alone
        // carries them to their place on the rim.
        var root = GameObject.WithRect("Spoke").Rect;
        var light = Build.Light(root, Color.White, 460, 460).Place(0, Radius);
        root.GameObject.AddComponent<UIColorByStarLevel>(tint => (tint.graphic, tint.colors) = (light, RevealTemplates.RarityLights));
        var loot = Build.LootCell(root, 232).Place(0, Radius);
        var motion = new AnimatorController().Trigger("Highlight");
        motion.Base.State("Still").To(motion.Base.State("Won", new Clip(0.4f).Scale("Loot", Curve.Eased(Ease.OutBack, 1, 1.35f, 0.4f))), 0).When("Highlight");
        root.GameObject.AddComponent<Animator>().Controller = motion;
        return root.GameObject.AddComponent<UIChest>(cell => cell.chestInfo = loot.chestInfo);
    }
}
