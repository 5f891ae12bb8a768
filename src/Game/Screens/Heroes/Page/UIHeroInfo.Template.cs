/*
 * Builds the hero page in code and fits its layout to what the shown hero has. Make creates the
 * header, stage, sheet and buttons and stores in the screen the references that the page's logic
 * works with. Arrange is called at the end of Reload, once the buttons and the passive panel have
 * been switched on or off, because it reads those states to work out sizes and places. MakeStats
 * also serves the level-up view, so a change to its cells shows in both.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using StatType = Orvane.Zarkona.StarUnitData.StatType;

namespace Orvane.UI.MetaUI;

/// <summary>The hero stands on the ground of its element, above a sheet that is as long as it has things to say.</summary>
public sealed partial class UIHeroInfo
{
    const float SheetRoom = 1330, SkillsTop = 504, ActiveHeight = 420, PassiveHeight = 360, ButtonsHeight = 320;

    RectTransform stage = null!, sheet = null!;

    public static OrvAssetPrefab Prefab => new(UIHeroCollection.Bundle, "Overlay_HeroInfo");

    void Arrange()
    {
        bool hasLevelUp = levelUpButton.GameObject.ActiveSelf, hasUse = useButton.GameObject.ActiveSelf;
        // With neither button shown, the sheet sinks to the margin and the stage gains the room.
        float foot = hasLevelUp || hasUse ? ButtonsHeight : Sizes.Margin;
        // Without a passive skill this is 504 + 420 = 924 plus the padding; with one, another 360
        // and a gap are added.
        float height = SkillsTop + ActiveHeight + (passiveSkillPanel.ActiveSelf ? Sizes.Gap + PassiveHeight : 0) + Sizes.PlatePadding;
        // The position is that of the sheet's centre, so adding half the height keeps the lower
        // edge at foot and lets the sheet grow upwards.
        sheet.SetSize(Sizes.Column, height).FromBottom(foot + height / 2);
        stage.Fill(0, foot + height + Sizes.BelowBand, 0, 0);
        // Alone, either button stands in the middle. Together they share the row: the level-up
        // button, 952 wide and centred at 244, begins at -232 and leaves the left to the other.
        useButton.FromBottom(164, hasLevelUp ? -488 : 0);
        levelUpButton.FromBottom(164, hasUse ? 244 : 0);
    }

    /// <summary>
    /// Bundle and name must match those in Prefab, which is how the page is asked for.
    /// </summary>
    [Template(UIHeroCollection.Bundle, "Overlay_HeroInfo")]
    static GameObject Make(string name)
    {
        var (screen, room, head) = Build.Page<UIHeroInfo>(name, "", titleWidth: 780);
        head.Title.GameObject.AddComponent<UIUnitInfoName>().nameText = head.Title;
        screen.purse = Build.StatusPurse(head.Column, SpecType.GOLD, 332).FromRight(166);
        screen.statusElements = [screen.purse, screen.teamLevel = Build.StatusStar(head.Column).FromRight(424)];
        // This one part is filled in stages: the ground here, the element's caption by the first
        // Fact, the rarity and whereText in MakeHead.
        var dress = Build.Group(room, "Dress").GameObject.AddComponent<UIUnitInfoOrigin>();
        dress.ground = screen.GameObject.Find("Ground")!.GetComponent<Shade>();

        screen.stage = Build.Group(room, "Stage").Fill();
        Build.Rays(screen.stage, Color.White.WithAlpha(0.4f), 1500).Place(0, 20);
        Build.Sparkles(screen.stage, (-330, 250, 90), (350, 120, 70), (290, 310, 50));
        Build.UnitGem(Fact(screen.stage, "", -1, out dress.elementText), 128).Place(0, 30);
        var cost = Build.Number(Fact(screen.stage, "HeroInfo/TeamCost", 1, out _), 0, Letters.Title).Place(0, 30);
        cost.GameObject.AddComponent<UIUnitInfoTeamCost>().teamCostText = cost;

        screen.sheet = Build.Patch(room, Tone.Dark, Sizes.Column, 1300).Rect;
        MakeHead(screen.sheet, dress);
        // Centred 380 below the sheet's top and 200 high, the stats end at 480, which leaves 24
        // before SkillsTop.
        var stats = Build.Group(screen.sheet, "Stats").SetSize(SheetRoom, 200).FromTop(380);
        var gains = MakeStats(stats);
        Skill(screen.sheet, PlayerUnitData.ABILITY_SLOT_ACTIVE, ActiveHeight).FromTop(SkillsTop + ActiveHeight / 2);
        // Built for every hero; Reload hides it for those without a passive ability, and Arrange
        // then leaves out its height.
        screen.passiveSkillPanel = Skill(screen.sheet, PlayerUnitData.ABILITY_SLOT_PASSIVE, PassiveHeight)
            .FromTop(SkillsTop + ActiveHeight + Sizes.Gap + PassiveHeight / 2).GameObject;

        screen.useButton = Build.Button(room, Tone.Blue, "").Named("Use");
        screen.levelUpButton = Build.Button(room, Tone.Gold, "Word/LevelUp", null, 952, Sizes.Large).Named("LevelUp");
        screen.costPanel = Build.CostOn(screen.levelUpButton);

        var all = Build.UnitInfo(screen);
        // The gains must not stay in this list: Reload gives it the hero alone, while
        // unitInfoAfter gets the predicted hero together with the present one to compare.
        all.list = [.. all.list.Except(gains)];
        screen.unitInfoBefore = all;
        screen.unitInfoAfter = stats.GameObject.AddComponent<UIUnitInfoList>(after => after.list = gains);
        // Last, since it dresses its figure itself.
        screen.skinSelection = UISkinSelection.Make(screen.stage);
        return screen.GameObject;
    }

    /// <param name="side">-1 for the left corner, 1 for the right.</param>
    static Plate Fact(Component stage, string term, int side, out Label caption)
    {
        // The 120 is half the plate's height, so its upper edge lies at the margin. Side -1 puts
        // it at -590, side 1 at 590.
        var plate = Build.Panel(stage, Tone.Dark, 260, 240).FromTop(Sizes.Margin + 120, side * 590);
        caption = Build.Note(plate, term, maxWidth: 228).FromBottom(52);
        return plate;
    }

    static void MakeHead(RectTransform sheet, UIUnitInfoOrigin dress)
    {
        var rarity = Build.Inset(sheet, 600, 96).FromTop(-4);
        rarity.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.Padding, row.ChildAlignment, row.ControlChildWidth) = (Sizes.Gap, new(32, 40, 0, 0), ChildAlignment.MiddleCenter, true));
        // The 600 given above is only a start: the width follows the stars and the rarity's text,
        // whose length varies.
        rarity.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        Build.UnitStars(rarity, 68);
        dress.rarityText = Build.Title(rarity, "", Letters.Label, Sizes.Third);
        var saying = Build.Note(sheet, "", Letters.Body, maxWidth: SheetRoom).FromTop(100);
        saying.GameObject.AddComponent<UIUnitInfoDescription>().descriptionText = saying;
        var level = Build.Title(sheet, "", Letters.Heading, 350).At(0, 1).Place(60, -166);
        level.GameObject.AddComponent<UIUnitInfoLevel>().fullLevelText = level;
        Build.ShardBar(sheet, 900, Sizes.TallBar).FromTop(204, 214);
        dress.whereText = Build.Note(sheet, "", Letters.Body, Look.Gold, 900).At(1, 1).Place(-60, -176);
    }

    /// <summary>Four cells with a stat each. Returns the parts that show the gains, which go by another hero than the values.</summary>
    internal static UIUnitInfo?[] MakeStats(RectTransform row)
    {
        (StatType Stat, string Sign)[] stats = [(StatType.combatPower, "Power"), (StatType.hp, "Life"), (StatType.atk, "Attack"), (StatType.def, "Defense")];
        // Select is lazy, and the spread runs it once, here, which is what builds the cells.
        // Handing out the bare query instead would build another four each time it was read.
        return [.. stats.Select((entry, index) =>
        {
            // Four cells of 316 at steps of 338 span 3 × 338 + 316 = 1330, which is SheetRoom, so
            // these numbers have to change together.
            var cell = Build.Inset(row, 316, 200).Place(Placing.Spread(index, stats.Length, 338), 0);
            var (caption, numbers) = (Line(cell, 52), Line(cell, -32));
            Build.Icon(caption, Look.Piece($"Sign_{entry.Sign}"), 56);
            var (word, value) = (Build.Note(caption, "", maxWidth: 220), Build.Number(numbers, 0, Letters.Heading, Build.Grouped));
            // This part shows the value and is not returned, so it stays with the callers' main
            // list when they take the gains out.
            cell.GameObject.AddComponent<UIUnitInfoStat>(info => (info.statType, info.nameText, info.valueText) = (entry.Stat, word, value));
            var gain = Build.Number(numbers, 0, Letters.Body, "+{0}");
            gain.color = Look.Good;
            return numbers.GameObject.AddComponent<UIUnitInfoStat>(info => (info.statType, info.diffText) = (entry.Stat, gain));
        })];

        static RectTransform Line(Component cell, float y)
        {
            var line = Build.Group(cell, "Line").SetSize(300, 80).Place(0, y);
            return line.Abreast(10);
        }
    }

    internal static Image Skill(Component sheet, int slot, float height)
    {
        // The words start right of the sign, which leaves 1330 - 256 = 1074 less the padding for
        // their width.
        const float indent = 256, width = SheetRoom - indent - Sizes.RowPadding;
        bool isActive = slot == PlayerUnitData.ABILITY_SLOT_ACTIVE;
        var paper = Build.Row(sheet, Tone.Light, height, SheetRoom);
        UIUnitInfoSkillSign.Make(paper, isActive ? UIUnitInfoSkillSign.Kind.Active : UIUnitInfoSkillSign.Kind.Passive, 192).Pin(0, 1, 130, -132);
        var skill = Build.Group(paper, "Words").Fill().GameObject.AddComponent<UIUnitInfoSkillOutlook>();
        skill.skillSlot = slot;
        skill.nameText = Build.InkTitle(skill, "", Letters.Heading, 580).At(0, 1).Place(indent, -28);
        skill.rankText = Build.Tag(skill, Tone.Blue, "", maxWidth: 440).At(1, 1).Place(-Sizes.RowPadding, -26).Label;
        // The text begins 118 below the top and is 200 shorter than the paper, so 82 stay free at
        // the foot for the notes below: 420 - 118 - 220 for an active skill, 360 - 118 - 160 for a
        // passive one.
        skill.descripText = Build.Paragraph(skill, "", width, Look.Ink).Size(width, height - 200).At(0, 1).Place(indent, -118);
        skill.descripText.MinFontSize = Letters.Caption * 0.8f;
        // An active skill shares this line with its speed, so the outlook is held to 620; a
        // passive one has the whole width and leaves speedText null.
        skill.outlookText = Build.Note(skill, "", color: Look.GoodOnPaper, maxWidth: isActive ? 620 : width).At(1, 0).Place(-Sizes.RowPadding, 28);
        if (isActive)
            skill.speedText = Build.Note(skill, "", color: Look.SoftInk, maxWidth: 400).At(0, 0).Place(indent, 28);
        return paper;
    }
}
