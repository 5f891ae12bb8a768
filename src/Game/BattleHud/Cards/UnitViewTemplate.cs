/*
 * Builds the object tree of one battle card in code and wires its parts into the fields of
 * UnitView. Make creates the root with the card and its ElementDress, then AddFigure, AddPlate and
 * AddMarks add the figure, the two bars and the battle signs. AddFigure has to run before
 * AddPlate, which extends the list of ready signs that AddFigure starts. Plate, buffs and marks
 * hang under Standing, the signs of a fallen hero under Resting, and each of the two gets one
 * fading widget. Positions are offsets from the card's own place, so the constants tie touch area,
 * feet and plate together.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>The dress of a hero in battle: a figure on its stand, and below it one plate with life and mana, equally large.</summary>
static class UnitViewTemplate
{
    public const string Bundle = "matchcombat/prefabs";

    /// <summary>How far a card reaches above and below its own place, which is the hero's chest.</summary>
    public const float Above = 190, Below = 246;

    const string KitBundle = "ui/kit/textures.hd";
    const float Feet = -124, PlateWidth = 262, PlateHeight = 108, BarWidth = 208, BarHeight = 46;

    /// <summary>
    /// Reached through the attribute by bundle and name, so changing either string changes what
    /// callers must ask for.
    /// </summary>
    [Template(Bundle, "UnitView")]
    static GameObject Make()
    {
        var root = GameObject.WithRect("UnitView").Rect.SetSize(10, 10);
        var card = root.GameObject.AddComponent<UnitView>();
        var dress = root.GameObject.AddComponent<ElementDress>();
        (card.elementUi, card.deathDuration, card.reviveDuration) = (dress, 0.45f, 0.3f);
        card.deathVfxPrefab = new(SightKit.Bundle, "VFX_Death");
        AddFigure(card, dress);

        // Plate, buffs and marks share this parent so that one widget can fade them together. The
        // figure hangs under Picture instead and takes no part in that fade.
        var standing = Spot(root, "Standing", 0, 0);
        AddPlate(card, dress, standing);
        card.buffView = BuffTemplates.Row(Spot(standing, "Buffs", 0, Feet + 22));
        AddMarks(card, standing);
        card.deathDeactivateWidgets = [Fading(standing, isShown: true)];
        card.deathActivateWidgets = [Fading(RestingPlace(root, dress), isShown: false)];

        card.damageTextLoc = Spot(root, "NumberPlace", 0, -2);
        card.damageTypeTextLoc = Spot(root, "WordPlace", 0, -112);
        card.effectFront = Spot(root, "EffectFront", 0, 0);
        return root.GameObject;
    }

    static void AddFigure(UnitView card, ElementDress dress)
    {
        var picture = card.unitImageContainer = Build.Group(card, "Picture").Fill();
        Build.Picture(picture, Look.Effect("Ground_Shadow"), 280, 100).Place(0, Feet - 4);
        card.effectBack = Spot(picture, "EffectBack", 0, 0);

        var ready = Spot(picture, "Ready", 0, 20).Arriving(from: 0.3f);
        dress.Tint(Build.Picture(ready, Look.Effect("Glow"), 500), pale: 0.45f).GameObject.AddComponent<Breathing>();
        var rays = Build.Picture(ready, Look.Effect("Rays"), 460).Tinted(Color.Hex(0xFFF3C4, 0.9f));
        rays.GameObject.AddComponent<Turning>();
        // Switched off until the skill is ready. AddPlate adds two more objects to the same list,
        // so all three have to be switched together.
        ready.GameObject.SetActive(false);
        card.skillReadyObjs = [ready.GameObject];

        // Neighbours stand a touch's width apart, so that no press can mean two heroes.
        var touch = Build.Group(picture, "Touch").SetSize(260, Above + Below).Place(0, (Above - Below) / 2);
        // One button serves tap, hold and release. A press counts as held after 0.3 seconds, and
        // all three handlers belong to the card, so the card must exist before this runs.
        var button = touch.Pressable();
        button.holdTime = 0.3f;
        button.onClick.Add(card.OnClick);
        button.onHold.Add(card.OnHold);
        button.onHoldRelease.Add(card.OnHoldRelease);
        // Relies on Pressable having added a PressMotion; without one this line throws.
        button.GetComponent<PressMotion>()!.Sound = "SFX/UI/ButtonSelectSmall";

        // The touch group is centred at (190 - 246) / 2 = -28, so the body goes to -124 + 28 = -96
        // inside it, which is the height of Feet again. Subtracting the group's own position keeps
        // the feet in place when Above or Below change.
        var body = Spot(touch, "Body", 0, Feet - touch.AnchoredPosition.Y);
        body.GameObject.AddComponent<CanvasGroup>();
        var stand = Spot(body, "Stand", 0, 0);
        stand.GameObject.AddComponent<CanvasGroup>();
        card.unitImage = Build.UnitImage(stand, UIUnitImage.UiType.FullFigure, 312).Size(312, 341).Named("Figure");
        // 0.08 of 341 is about 27 units above the lower edge, so scaling and turning happen around
        // the feet and not around the middle of the picture.
        card.unitImage.GameObject.Rect.Pivot = new(0.5f, 0.08f);
        card.unitAnim_ = body.GameObject.AddComponent<Animator>(static motion => motion.Controller = UnitMotions.Figure);
    }

    static void AddPlate(UnitView card, ElementDress dress, RectTransform parent)
    {
        // The centre lies at -246 + 54 = -192, which puts the lower edge exactly on -Below, where
        // the touch area ends too.
        var place = Build.Group(parent, "Plate").SetSize(PlateWidth, PlateHeight).Place(8, -Below + PlateHeight / 2);
        var shine = Build.Glow(place).Tinted(Look.Gold).GameObject;
        shine.SetActive(false);
        // Built without a sprite, because the side is not known yet: UnitViewLifeBar.Initialize
        // sets the own or the enemy frame through the renderer handed over below.
        var plate = Build.Picture(place, (OrvAssetSprite?)null, PlateWidth, PlateHeight).Named("Frame");
        float x = (PlateWidth - BarWidth) / 2 - 9;
        // The life bar is centred at 22 and the mana bar at -22. They are 44 apart but 46 high, so
        // they overlap by 2 and leave no gap. Both share x = (262 - 208) / 2 - 9 = 18.
        card.lifeBar = LifeBar(plate).Place(x, BarHeight / 2 - 1);
        card.lifeBar.lifeBarSpriteRender = plate.GetComponent<OrvAssetSpriteRenderer>();

        card.manaBar = Build.Bar(plate, "Cyan", BarWidth, BarHeight).Place(x, -BarHeight / 2 + 1).Named("Mana");
        var room = card.manaBar.GameObject.Find("Room")!.Rect;
        // Even an empty bar is seen to be one that fills with mana.
        Build.Picture(room, Look.Piece("Bar_Cyan")).Fill().Tinted(Color.White.WithAlpha(0.2f)).Transform.SetAsFirstSibling();
        Build.Icon(card.manaBar, Look.Piece("Sign_Mana"), 34).FromRight(24);
        // Keeps the glow that AddFigure put in the list and adds the full bar and the shine behind
        // the plate. A plain assignment here would leave the glow out of the switching.
        card.skillReadyObjs = [.. card.skillReadyObjs, Full("Bar_Gold", Color.White, "Matchboard/Ready"), shine];
        card.silencedMark = Full("Bar_White", Color.Hex(0x8C84A8), "Matchboard/Silenced");

        var gem = dress.Picture(Build.Gem(plate, TileElement.Green, 84).FromLeft(14, 14), "Element");
        card.levelText = Build.Number(gem, 1, Letters.Caption).Place(0, -47);

        // Lays a tinted picture with a word over the mana bar, inset by 3 on each side, and
        // returns it switched off. Ready and silenced are thus shown by switching one object, and
        // the bar beneath keeps its value and colour.
        GameObject Full(string bar, Color color, string word)
        {
            var full = Build.Picture(card.manaBar, Look.Piece(bar)).Fill(3, 3, 3, 3).Tinted(color).Named("Full").Arriving(from: 0.5f);
            Build.Title(full, word, Letters.Caption).Fill(22, -6, 8, -6);
            full.GameObject.SetActive(false);
            return full.GameObject;
        }
    }

    static UnitViewLifeBar LifeBar(Component parent)
    {
        var bar = Build.Bar<UIFillBarMulti>(parent, BarWidth, BarHeight, "Green", "White").Trailing().Named("Life");
        // Segment 1 is the shield in UnitViewLifeBar. Segment 0 is life, whose green is replaced
        // by red in Initialize when the hero is not on the bottom side.
        bar.fillBarData[1].disableOnZero = true;
        bar.SetFillColor(1, Color.Hex(0xDDEEFF));
        // The trail rests for 0.45 seconds and then closes up in 0.35, so a loss stays visible for
        // about 0.8 seconds.
        var trail = bar.GetComponent<UIFillBarMultiDelay>()!;
        (trail.delay, trail.easeTime, trail.imageFill!.Color) = (0.45f, 0.35f, Color.Hex(0xFFD34A));
        // Life alone: a shield that is gone was no part of it.
        trail.followTotal = false;

        var whole = Build.Group(bar.GameObject.Find("Room")!.Rect, "Divisions").Fill();
        var marks = Build.Group(whole, "Marks").Fill();
        return bar.GameObject.AddComponent<UnitViewLifeBar>(life =>
        {
            (life.lifeBar, life.lifeDangerDelayBar) = (bar, trail);
            (life.lifeBarSpritePlayer, life.lifeBarSpriteEnemy) = (new(KitBundle, "Bar_Frame_Own"), new(KitBundle, "Bar_Frame_Enemy"));
            // The slider sizes Marks to the part of the bar that whole divisions cover. With 1100
            // life and divisions of 250, Divide counts 4 and sets 1000 / 1100, about 0.91; marks
            // at quarters of that length then stand at 250, 500, 750 and 1000.
            life.divisionSlider = whole.GameObject.AddComponent<Slider>(slider => (slider.Fill, slider.Interactable) = (marks, false));
            // The pool gets the holder and not the picture: Divide pins the holder, while the mark
            // inside keeps its size of 5 by 18.
            life.divisionPool = Build.Pool(marks, static () => Build.Picture(Loose("Division"), Look.Piece("Bar_Mark"), 5, 18).Transform.Parent!);
            life.lifeText = Build.Number(bar, 0, Letters.Caption).Size(BarWidth - 40, BarHeight + 8).Place(6, 2);
        });
    }

    static void AddMarks(UnitView card, RectTransform parent)
    {
        var taunt = Build.Picture(parent, Look.Effect("Ground_Ring"), 330).Place(0, Feet + 6).Tinted(Color.Hex(0xFF8A2A)).Named("Taunt");
        taunt.Arriving(from: 0.4f).GameObject.AddComponent<Breathing>();
        // Added after plate and buffs, so it has to be moved ahead of them among the children of
        // Standing.
        taunt.Transform.SetAsFirstSibling();
        card.tauntMark = taunt.GameObject;

        var reticle = Spot(parent, "Reticle", 0, 30);
        Build.Picture(reticle, Look.Effect("Target"), 270).Named("Ring").Tinted(Color.Hex(0xFFE14A));
        // Hidden by alpha alone: the object stays active, so its animator can run and bring the
        // ring into view.
        card.targetReticle = reticle.GameObject.AddComponent<CanvasGroup>(static group => group.Alpha = 0);
        reticle.GameObject.AddComponent<Animator>().Controller = UnitMotions.Reticle;
    }

    /// <summary>The fallen still lend their attack to their tiles, so their element stays in sight.</summary>
    static RectTransform RestingPlace(RectTransform root, ElementDress dress)
    {
        var place = Spot(root, "Resting", 0, Feet);
        dress.Picture(Build.Gem(place, TileElement.Green, 84).Place(-30, 16).Scaled(1, 18).Tinted(Color.Hex(0x9A94B4)), "Element");
        Build.Icon(place, Look.Buff("night-sleep"), 84).Place(44, 62).Tinted(Color.White.WithAlpha(0.85f));
        return place;
    }

    /// <summary>
    /// Both directions take 0.3 seconds, which fits within the card's deathDuration of 0.45 and
    /// equals its reviveDuration. A hidden part is not deactivated.
    /// </summary>
    static UIWidget Fading(Component part, bool isShown) => part.GameObject.AddComponent<UIWidget>(widget =>
        (widget.displayOnAwake, widget.easeTime, widget.easeOutTime, widget.deactivateOnHide) = (isShown, 0.3f, 0.3f, false));

    /// <summary>
    /// Has no parent, as the pool's factory needs it; Spot makes the same small rectangle under a
    /// parent.
    /// </summary>
    internal static RectTransform Loose(string name) => GameObject.WithRect(name).Rect.SetSize(10, 10);

    internal static RectTransform Spot(Component parent, string name, float x, float y) => Build.Group(parent, name).SetSize(10, 10).Place(x, y);
}
