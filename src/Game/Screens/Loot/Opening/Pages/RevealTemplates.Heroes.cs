/*
 * Builds the pages that reveal hero cards, a hero seen for the first time and a skin, with the bar
 * to which won cards fly. The rarities table drives them: index 0 stands for one star, and its
 * light, card back and suspense feed the decorators and the animator of HeroScene. Each template
 * lays out named parts, describes their motion in a Reveal that uses the same names, and lets
 * Staging add the page component before its fields are set.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The pages of heroes, whose light has the colour of their rarity.</summary>
static partial class RevealTemplates
{
    const string HeroPage = "Page_Unit", FirstPage = "Page_FirstUnit", SkinPage = "Page_Skin", GainBar = "ShardGainBar";

    /// <summary>By stars: the light, the back of the card, and the seconds for which that trembles before it turns.</summary>
    static readonly (Color Light, string Back, float Suspense)[] rarities =
    [
        (Color.Hex(0x4DFF90), "Card", 0), (Color.Hex(0xFFE13A), "CardRare", 0.25f),
        (Color.Hex(0xFF9524), "CardEpic", 0.8f), (Color.Hex(0xEE4DFF), "CardLegendary", 1.5f),
    ];

    public static Color[] RarityLights => [.. rarities.Select(static rarity => rarity.Light)];

    [Template(Bundle, HeroPage)]
    static GameObject MakeHero(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        RarityRays(root);
        Back(root, 900).Place(0, Middle).Named("Back").Dressing();
        // Glow, card and sparkles share one holder, so the single part Card widens and hides them
        // together.
        var holder = Build.Group(root, "Card").SetSize(720, 940).Place(0, Middle);
        Build.Picture(holder, Look.Piece("Outline_Glow")).Fill(-92, -92, -92, -92).Tinted(Color.Hex(0xFFE9A0)).BorderScale = 2.8f;
        var card = Build.Anchor(holder).Fill();
        card.prefab = CardTemplates.NamelessCard;
        holder.GameObject.AddComponent<UIUnitInfoAnchors>().anchorUnits = [card];
        Build.Sparkles(holder, (-500, 350, 150), (520, 190, 110), (-560, -230, 90), (470, 510, 70));
        RarityAndName(root);
        var unitInfo = Build.UnitInfo(root);

        // Siblings are drawn in order: the first-time page covers the light and the card, while
        // the rosette and the shard bar made after it stay on top. The anchor is filled only for a
        // new or whole hero.
        var first = Build.Anchor(root).Fill();
        first.prefab = new(Bundle, FirstPage);
        var rosette = Build.Picture(root, new OrvAssetSprite("ui/guild/textures.hd", "Cloth_Scallop"), 280, 280).Place(370, -110).Scaled(1, 8).Named("Gain");
        var gain = Build.Number(rosette, 0, Letters.Shout, "+{0}").Size(210, 150).Place(-6, 6);
        var shards = ShardGain(root);
        var page = HeroScene().Staging<UIChestOpeningItemPageUnit>(root, Festive.Fountain(Color.Hex(0xFFE9A0)), Middle);
        (page.unitInfo, page.unitShardGain, page.anchorFirstUnitReveal, page.gainText) = (unitInfo, shards, first, gain);
        return page.GameObject;
    }

    /// <summary>
    /// The path is Rise, a Suspense state for two stars or more, Turn, and then Found for a new
    /// hero or Known for others, each ending in its own rest state. StarLevel and IsFirstUnit come
    /// from the page's TellAnimator.
    /// </summary>
    static Reveal HeroScene()
    {
        const float turn = 0.1f;
        var scene = new Reveal("Rays", "Back", "Card", "Rarity", "Name", "Gain", "Bar");
        scene.Controller.Float("StarLevel").Bool("IsFirstUnit");
        var rising = scene.State("Rise", scene.Clip(0.3f, ("Back", 0.001f)).Rising("Back").At(0, static _ => AudioManagerMeta.PlaySFX(SFX.PanelOpen)));
        var turning = scene.State("Turn", scene.Clip(turn, ("Back", 0)).Move("Back", AnimatedProperty.ScaleX, Curve.Linear(1, 0, turn)));
        // Index comes before Where, so i stays the place in the full table: 1, 2 and 3, as the
        // first entry has no suspense.
        foreach (var (i, (_, _, seconds)) in rarities.Index().Where(static rarity => rarity.Item.Suspense > 0))
        {
            // The card swings from -(2 + i) to 2 + i in 0.06 seconds and back again: 3 either way
            // for two stars, 5 for the rarest.
            var tremble = new Curve(new CurveKey(0, -2 - i), new CurveKey(0.06f, 2 + i)) { Wrap = CurveWrap.PingPong };
            // While it trembles, the light grows from 0.2 to 0.25 * (i + 1) and the back to 1 +
            // 0.08 * i. For i = 2 that is 0.75 and 1.16 within 0.8 seconds.
            var waiting = scene.State($"Suspense{i}", scene.Clip(seconds, ("Back", 0), ("Rays", 0)).Move("Back", AnimatedProperty.Angle, tremble)
                .Scale("Rays", Curve.Eased(Ease.OutQuad, 0.2f, 0.25f * (i + 1), seconds)).Scale("Back", Curve.Linear(1, 1 + 0.08f * i, seconds)));
            // Table index i stands for i + 1 stars. The last entry has no upper limit, so four
            // stars and more share the longest wait.
            rising.To(waiting, 0).Within("StarLevel", i + 1, i == rarities.Length - 1 ? float.MaxValue : i + 1).AtEnd();
            waiting.To(turning, 0);
        }
        // Left for the star levels that no suspense claims, such as one star.
        rising.To(turning, 0);

        // Card, name and light are left out here, because the first-time page displayed at 0
        // brings its own. The count starts at 1.6, just after the bar has appeared at 1.55.
        var found = scene.State("Found", scene.Clip(1.9f, ("Gain", 1.45f), ("Bar", 1.55f))
            .At<UIChestOpeningItemPageUnit>(0, static page => page.RevealFirstTimeUnit())
            .At<UIChestOpeningItemPageUnit>(1.6f, static page => page.ShowShardGain()));
        // The card widens from 0 after Turn has narrowed the back to 0, which together look like
        // one flip. Above two stars a different sound plays.
        var known = scene.State("Known", scene.Clip(0.7f, ("Rays", 0.01f), ("Card", 0), ("Rarity", 0.1f), ("Name", 0.1f), ("Gain", 0.25f), ("Bar", 0.3f))
            .Move("Card", AnimatedProperty.ScaleX, Curve.Eased(Ease.OutBack, 0, 1, 0.25f)).Flash(0.01f, 0.6f)
            .At(0, static page => AudioManagerMeta.PlaySFX(page.GetComponent<Animator>()!.GetFloat("StarLevel") > 2 ? SFX.EventGood : SFX.BubbleBounce))
            .At<UIChestOpeningItemPageUnit>(0.3f, static page => page.ShowShardGain()));
        turning.To(found, 0).When("IsFirstUnit").AtEnd();
        turning.To(known, 0);
        found.To(scene.Rest("Welcomed", "Gain", "Bar"), 0);
        known.To(scene.Rest("Shown", "Rays", "Card", "Rarity", "Name", "Gain", "Bar"), 0);
        return scene;
    }

    [Template(Bundle, FirstPage)]
    static GameObject MakeFirst(string name) => Figure<UIChestOpeningItemPageFirstUnit>(name, "Chest/NewHero");

    [Template(Bundle, SkinPage)]
    static GameObject MakeSkin(string name) => Figure<UIChestOpeningItemPageSkin>(name, "Chest/NewSkin");

    static GameObject Figure<T>(string name, string news) where T : UIChestOpeningItemPageFigure, new()
    {
        // The figure is a dark silhouette until this moment, then flashes, has its colours by
        // 0.98, hops up by 70 and lands at 1.25. Rarity and name wait until 1.05 and the ribbon
        // until 1.25, so the words do not come before the face.
        const float moment = 0.9f;
        var root = GameObject.WithRect(name).Rect.Fill();
        RarityRays(root);
        var figure = Build.UnitImage(root, UIUnitImage.UiType.FullFigure, 1040).Place(0, Middle + 40).Named("Figure");
        RarityAndName(root);
        var ribbon = Build.Ribbon(root, Tone.Purple, news, 640).Place(-60, -170);
        Build.UnitGem(ribbon, 168).FromLeft(0, 14);
        var scene = new Reveal("Rays", "Figure", "Rarity", "Name", "Ribbon");
        scene.OnDisplay(scene.Clip(2, ("Rays", 0.01f), ("Figure", 0.1f), ("Rarity", moment + 0.15f), ("Name", moment + 0.15f), ("Ribbon", moment + 0.35f))
            .Tint("Figure", Color.Hex(0x0C0620), Color.White, Curve.Steps(0, 0, moment, 0, moment + 0.08f, 1)).Flash(moment, 1)
            .Move("Figure", AnimatedProperty.Y, Curve.Through(0, 0, moment, 0, moment + 0.15f, 70, moment + 0.35f, 0))
            .At(0.1f, static _ => AudioManagerMeta.PlaySFX(SFX.ChestImpactCommon)).At(moment, static _ => AudioManagerMeta.PlaySFX(SFX.EventGood)),
            "Rays", "Figure", "Rarity", "Name", "Ribbon");
        var unitInfo = Build.UnitInfo(root);
        var page = scene.Staging<T>(root, Festive.Confetti(90), Middle);
        page.unitInfo = unitInfo;
        // Nothing may fly before a face that is seen for the first time.
        page.burst!.Transform.SiblingIndex = figure.Transform.SiblingIndex;
        return page.GameObject;
    }

    /// <param name="holder">Gets the component, where that is not to be the cards' own layer.</param>
    public static UIUnitShardGain ShardGain(RectTransform root, RectTransform? holder = null, float barAt = Below, float from = -780)
    {
        // The cards fly to x -320, near the left end of the 720 wide bar, and to the same barAt,
        // so the goal moves with the bar.
        var bar = Build.Anchor(root, width: 720, height: 96).Place(0, barAt).Named("Bar");
        bar.prefab = new(Bundle, GainBar);
        var air = Build.Group(root, "Cards");
        var flight = air.GameObject.AddComponent<UIChestOpeningCardGainAnim>(cards =>
        {
            cards.cardPool = Build.Pool(air, static () => Back(GameObject.WithRect("Card").Rect, 150, isRoot: true));
            (cards.cardTransform, cards.targetTransform) = (Build.Group(air, "From").Place(0, from), Build.Group(air, "To").Place(-320, barAt));
            (cards.localOffsetMin, cards.localOffsetMax, cards.spawnDelayMax, cards.waitToLandTime) = (new(20, 120), new(300, 280), 0.35f, 0.05f);
            (cards.spawnTimeMinMax, cards.spawnEase, cards.landTimeMinMax, cards.landEase) = (new(0.18f, 0.25f), Ease.OutCubic, new(0.2f, 0.3f), Ease.InCubic);
        });
        var gain = (holder ?? air).GameObject.AddComponent<UIUnitShardGain>(made => (made.anchorShardProgress, made.cardGainAnim) = (bar, flight));
        gain.onCardGained.Add(air.GameObject.AddComponent<LootCatcher>(static catcher => catcher.sound = SFX.LootCollect).Sound);
        return gain;
    }

    [Template(Bundle, GainBar)]
    static GameObject MakeBar(string name)
    {
        // The bar is built at the same 720 by 96 as the anchor that ShardGain reserves for it;
        // change both together.
        var root = GameObject.WithRect(name).Rect.Fill();
        Build.ShardBar(root, 720, 96);
        return Build.UnitInfo(root).GameObject;
    }

    /// <summary>
    /// Makes a picture whose sprite follows the star level and is empty at first. With isRoot the
    /// component sits on the parent itself, as for the pooled cards, otherwise on the picture.
    /// </summary>
    public static UIByStarLevel Back(RectTransform parent, float size, bool isRoot = false)
    {
        var picture = Build.Picture(parent, new OrvAssetSprite(), size, size);
        picture.PreserveAspect = true;
        return (isRoot ? parent.GameObject : picture.GameObject).AddComponent<UISpriteAssetByStarLevel>(swap => (swap.rndr, swap.sprites) =
            (picture.GetComponent<OrvAssetSpriteRenderer>(), [.. rarities.Select(static rarity => new OrvAssetSprite(Look.Thing(rarity.Back)))]));
    }

    static void RarityRays(RectTransform root)
    {
        // The rays are made white and each child gets its own tint, because the decorator colours
        // a single graphic.
        var rays = Build.Rays(root, Color.White, 2500).Place(0, Middle);
        foreach (var light in rays.Children)
            InRarityColor(light.GetComponent<Graphic>()!, 0.55f);
    }

    static void RarityAndName(RectTransform root)
    {
        var rarity = InRarityColor(Build.Title(root, "", Letters.Title).Place(0, 1150).Named("Rarity"), 1);
        // The texts run from Rarity/Tier1 to Rarity/Tier4 in the table's order. The title carries
        // one decorator for colour and one for text, and each needs its own Dressing.
        rarity.GameObject.AddComponent<UILocalizedStringByStarLevel>(swap =>
            (swap.text, swap.localizedStrings) = (rarity, [.. rarities.Select(static (_, i) => (StringParamLoc)$"Rarity/Tier{i + 1}")])).Dressing();
        var name = Build.Headline(root, "", Letters.Display).Place(0, 980).Named("Name");
        name.GameObject.AddComponent<UIUnitInfoName>().nameText = name;
    }

    static T InRarityColor<T>(T graphic, float alpha) where T : Graphic
    {
        graphic.GameObject.AddComponent<UIColorByStarLevel>(tint =>
            (tint.graphic, tint.colors) = (graphic, [.. rarities.Select(rarity => rarity.Light.WithAlpha(alpha))])).Dressing();
        return graphic;
    }

    /// <summary>Has a decorator told the stars of the page's hero.</summary>
    static void Dressing(this UIByStarLevel decorator) => decorator.GameObject.AddComponent<UIUnitInfoRarity>().uiStarLevel = decorator;
}
