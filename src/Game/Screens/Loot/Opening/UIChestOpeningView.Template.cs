/*
 * Builds the view's object tree in code and fills the fields that the ceremony works with. `Make`
 * lays the parts from back to front, so the order of its calls matters. `ChestPage` also writes
 * the chest's animator, whose triggers `OpenChest` sends; `ListPage` sets up a pool of cells from
 * `ListCell`, which `ListItems` draws on and `Arrange` lays out at run time. Clips find their
 * parts by name or path, so a renamed part must be renamed in its clips too.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A dark stage with one thing in the light. The chest stays open at its foot while its loot comes out.</summary>
public sealed partial class UIChestOpeningView
{
    public const string Bundle = "meta/chestopening/prefabs", Asset = "Overlay_ChestOpening";
    const float ListRow = 424;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        // A press runs a page at 4 times its pace, the wait screen comes after 1.5 seconds, and
        // the cells of the list start 0.07 seconds apart.
        var view = Build.Overlay<UIChestOpeningView>(Asset);
        (view.isFullScreen, view.dimBackground, view.blurPreviousLayer, view.widget.easeTime) = (true, false, false, 0.2f);
        (view.pressedAnimSpeed, view.loadingScreenWaitTime, view.itemListGapTime) = (4, 1.5f, 0.07f);
        Build.Ground(view, Quilting.Of(0x160C30, 0x341858));
        Build.Picture(view, Look.Effect("Vignette")).Fill(-200, -200, -200, -200);
        view.chestPage = ChestPage(view, out view.zkChest);
        view.itemsContainer = Build.Group(view, "Items").Fill();
        view.pagePrefabs = RevealTemplates.Pages();
        view.anchorLuckyDrawPage = Build.Anchor(view).Fill();
        // Only named here. The wheel's page is made when `SpinWheel` asks the anchor for its
        // child, and `Unload` removes it again.
        view.anchorLuckyDrawPage.prefab = new(Bundle, UIChestOpeningPageLuckyDraw.Asset);
        view.itemListPage = ListPage(view, out view.listPool);
        view.itemTitleText = Build.Title(view, "").Place(0, 1284);

        var rest = Build.Panel(view, Tone.Dark, 280, 200).Place(540, -960);
        view.remainItemCountText = Build.Amount(rest, Goods.Thing("Card"), Letters.Heading).Place(0, 28).Number;
        Build.Note(rest, "Chest/ToCome", maxWidth: 240).FromBottom(48);
        view.remainingCountPanel = Fading(rest);
        var hint = Build.Note(view, "Chest/TapToGoOn", Letters.Body).FromBottom(110);
        hint.GameObject.AddComponent<Breathing>();
        view.tapHint = Fading(hint);

        // Comes after the pages and before the two buttons, so that the buttons lie above it.
        Build.Group(view, "Hand").Fill().GameObject.AddComponent<InputCatcher>();
        view.luckyDrawButton = Build.Button(view, Tone.Gold, "Ad/LuckyDraw", view.OnLuckyDrawClick, 860, Sizes.Large).FromBottom(170, 244).Arriving();
        view.luckyDrawCost = Build.CostOn(view.luckyDrawButton);
        // Off until `OfferLuckyDraw` switches it on.
        view.luckyDrawButton.GameObject.SetActive(false);
        view.declineButton = Fading(Build.Button(view, Tone.Blue, "Ad/NotNow", view.OnCloseClick).FromBottom(170, -442));
        return view.GameObject;

        // Makes a part that starts hidden and is shown and hidden by the ceremony, in 0.2 and out
        // 0.1 seconds.
        static UIWidget Fading(Component part) =>
            part.GameObject.AddComponent<UIWidget>(static widget => (widget.displayOnAwake, widget.easeTime, widget.easeOutTime) = (false, 0.2f, 0.1f));
    }

    /// <summary>
    /// The chest's states run Land, Wait, Rattle, Burst, Open. The stand hangs large in the middle
    /// until the burst, which drops it to the foot of the stage and opens the lid.
    /// </summary>
    static UIChestOpeningPage ChestPage(Component view, out UIZarkonaChest chest)
    {
        // Height and size of the stand before the burst. Landing, waiting, rattling and the start
        // of the burst all use them, so that it does not jump between states.
        const float lift = 800, size = 1.7f;
        var root = Build.Group(view, "ChestPage").Fill();
        Build.Rays(root, Color.Hex(0xB98CFF, 0.55f), 2000).Place(0, -60);
        Build.Picture(root, Look.Effect("Cone"), 1100, 900).Place(0, -420).Scaled(1, 180).Tinted(Color.Hex(0xFFE7A8, 0.6f)).Material = Material.Additive;
        var stand = Build.Group(root, "Stand").Place(0, -870);
        Build.Light(stand, Color.Hex(0xB98CFF, 0.5f), 1500, 420).Place(0, -220);
        Build.Picture(stand, Look.Effect("Ground_Shadow"), 820, 200).Place(0, -220);
        ChestTemplates.Icon(stand, 520).Size(760, 520).Named("Chest");
        var name = Build.Headline(root, "", Letters.Shout).Place(0, 760).Named("Name");
        root.GameObject.AddComponent<UIZKChestNameText>().text = name;
        chest = ChestTemplates.Gather(root);

        // "Stand" is not in the cast, since the clips give it scale curves of their own, and a
        // second curve would add to them.
        var scene = new Reveal("Rays", "Cone", "Name");
        scene.Controller.Trigger("ChestOpen").Bool("IsReadyToOpen");
        // An entrance at 0.01 rather than 0 makes the rays pop up instead of being there from the
        // start. The name is at 0 until 0.15, at 1.12 by 0.31 and at rest by 0.45, just as the
        // clip ends.
        var landing = scene.State("Land", scene.Clip(0.45f, ("Rays", 0.01f), ("Name", 0.15f)).Scale("Stand", Motions.Pop(0.3f, 0.5f, 1.08f).Times(size))
            .Move("Stand", AnimatedProperty.Y, Curve.Constant(lift)).At(0.12f, static _ => AudioManagerMeta.PlaySFX(SFX.ChestImpactCommon)));
        var waiting = scene.State("Wait", Raised(1.6f).Move("Stand/Chest", AnimatedProperty.Angle, Motions.Wobble(0.6f).Times(4)));
        // The swing begins and ends at angle 0, so the loop has no visible seam.
        var rattling = scene.State("Rattle", Raised(0.3f)
            .Move("Stand/Chest", AnimatedProperty.Angle, Curve.Through(0, 0, 0.05f, 6, 0.12f, -6, 0.19f, 6, 0.26f, -6, 0.3f, 0)));
        // The parts meet at 0.2 seconds: the stand reaches the ground, the flash fires, the lid
        // opens and the cone starts to grow. Rays and name are listed at 0 only to keep the clip
        // from adding a zero curve, as they shrink by curves of their own. The stand ends at scale
        // 1 and offset 0, which is how "Open" leaves it.
        var bursting = scene.State("Burst", scene.Clip(0.5f, ("Rays", 0), ("Name", 0), ("Cone", 0.2f)).Flash(0.2f)
            .Scale("Rays", Curve.Linear(1, 0, 0.2f)).Scale("Name", Curve.Linear(1, 0, 0.12f))
            .Scale("Stand", Curve.Eased(Ease.InQuad, size, 1, 0.2f)).Move("Stand", AnimatedProperty.Y, Curve.Eased(Ease.InQuad, lift, 0, 0.2f))
            .Move("Stand/Chest", AnimatedProperty.ScaleY, Curve.Through(0, 1, 0.19f, 0.8f, 0.3f, 1.16f, 0.5f, 1))
            .At(0.2f, static page =>
            {
                page.GetComponentInChildren<ChestLid>()?.IsOpen = true;
                AudioManagerMeta.PlaySFX(SFX.ChestImpactCommon);
            }));
        // A tap during the landing goes straight to the rattle, and without one the chest settles
        // into "Wait".
        landing.To(rattling).When("ChestOpen");
        landing.To(waiting, 0);
        waiting.To(rattling).When("ChestOpen");
        // Leaves only at the end of a rattle and once the loot is there. The chest thus rattles at
        // least once, and goes on for as long as the server takes.
        rattling.To(bursting, 0).When("IsReadyToOpen").AtEnd();
        bursting.To(scene.Rest("Open", "Cone"), 0);
        return scene.Staging<UIChestOpeningPage>(root, Festive.Fountain(Look.Gold), burstAt: -780);

        // Holds the stand aloft with rays and name in view. The cone is not named, so it stays
        // hidden.
        Clip Raised(float seconds) =>
            scene.Clip(seconds, ("Rays", 0), ("Name", 0)).Scale("Stand", Curve.Constant(size)).Move("Stand", AnimatedProperty.Y, Curve.Constant(lift)).Loop();
    }

    static UIChestOpeningPage ListPage(Component view, out UIObjectPool cells)
    {
        var root = Build.Group(view, "ListPage").Fill();
        Build.Rays(root, Color.Hex(0xB98CFF, 0.3f), 2400).Arriving(from: 0.3f);
        var grid = Build.Group(root, "Grid").Place(0, -80);
        Build.Headline(grid, "Chest/AllYours", Letters.Shout).FromTop(-130).Arriving();
        cells = Build.Pool(grid, ListCell);
        // This page gets no animator, as its cells each carry one.
        return root.GameObject.AddComponent<UIChestOpeningPage>();
    }

    /// <summary>In rows of about the same length, each centred. A few get larger, very many smaller.</summary>
    void Arrange(UIChest[] cells)
    {
        // At most four to a row, shared out evenly: 5 cells give 2 rows of up to 3, so 3 and 2
        // rather than 4 and 1; 10 give 3 rows, 4, 4 and 2. Needs at least one cell, as `rows` is a
        // divisor; `ListItems` runs only for two or more.
        const int mostRows = 5;
        int rows = (cells.Length + 3) / 4, across = (cells.Length + rows - 1) / rows;
        // Rows of three or fewer are drawn at 1.3. Beyond five rows the grid shrinks to keep the
        // height of five: 24 cells make 6 rows, drawn at 5/6.
        listPool.Size(Sizes.Column, rows * ListRow).Scaled(Math.Min(across < 4 ? 1.3f : 1, (float)mostRows / rows));
        foreach (var (row, line) in cells.Chunk(across).Index())
            foreach (var (i, cell) in line.Index())
                cell.Place(Placing.Spread(i, line.Length, Sizes.Quarter), -Placing.Spread(row, rows, ListRow));
    }

    static UIChest ListCell()
    {
        var root = GameObject.WithRect("Cell").Rect.SetSize(Sizes.Quarter, ListRow);
        var loot = Build.LootCell(root, Sizes.ResultCell, isGain: true, isNamed: true).FromTop(Sizes.ResultCell / 2);
        var scene = new Reveal("Loot");
        // Hidden until `ListItems` sends "Display". The sound belongs to the clip, so each cell
        // plays it as it appears.
        scene.OnDisplay(scene.Clip(0.35f, ("Loot", 0.01f)).At(0, static _ => AudioManagerMeta.PlaySFX(SFX.LootCollect)), "Loot");
        root.GameObject.AddComponent<Animator>().Controller = scene.Controller;
        return root.GameObject.AddComponent<UIChest>(cell => cell.chestInfo = loot.chestInfo);
    }
}
