/*
 * Builds the sheet shown for a held hero, from its name and numbers down to its abilities and
 * buffs. Make starts from Sheet, a stacked panel that is switched off, and hangs the parts into it
 * from top to bottom, storing each in the field that UIAbilityTooltip later fills. Entry lays out
 * a sign with words beside it, for abilities and buff lines alike. Buff lines come from a pool,
 * since their number changes with each hero.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The sheet of paper that tells about a held hero. It lies over the board, where no finger covers it.</summary>
static class AbilityTooltipTemplate
{
    public const float Room = Sizes.Column - Sizes.Margin * 2;

    /// <summary>Over all that the battle draws, and under every screen.</summary>
    public const int Order = 900;

    public static UIAbilityTooltip Make(RectTransform team, bool isTop)
    {
        var tooltip = Sheet<UIAbilityTooltip>(team, "Tooltip");
        // The sheet reaches from the team towards the other side. For the top team it is pinned to
        // the lower edge with its pivot at its own top, so it grows downwards; for the bottom team
        // all of this is mirrored.
        tooltip.Pin(0.5f, isTop ? 0 : 1, 0, isTop ? -Sizes.RowPadding : Sizes.RowPadding).GameObject.Rect.Pivot = new(0.5f, isTop ? 1 : 0);
        // The sheet must not catch touches, as it appears while a finger is still holding the
        // hero.
        tooltip.blockRaycasts = false;

        var head = Line(tooltip, "Head", Sizes.Gap);
        Build.UnitGem(head, 88);
        tooltip.unitNameText = Build.InkTitle(head, "", Letters.Heading, Room - 120);

        var stats = Line(tooltip, "Numbers", Sizes.Gap);
        tooltip.attackText = Stat(stats, "Sign_Attack", 250);
        tooltip.defenseText = Stat(stats, "Sign_Defense", 250);
        // One chip carries two numbers that meet in the middle. Of its width of 480, the current
        // life fills 96 to 270, aligned right, and the maximum 274 to 464, aligned left, so they
        // read as one "life/max".
        var life = Stat(stats, "Sign_Life", 480);
        (tooltip.healthText, tooltip.healthNonMaxColor, life.text.Alignment) = (life.Fill(96, 0, 210, 0), Look.Short, TextAlignment.MiddleRight);
        tooltip.maxHealthText = Build.Number(life.Transform.Parent!, 0, Letters.Label, "/{0}").Fill(274, 0, 16, 0);
        tooltip.maxHealthText.text.Alignment = TextAlignment.MiddleLeft;
        tooltip.shieldText = Stat(stats, "Sign_Shield", 270);
        // The panel is the whole chip, so the shield's icon and inset vanish together with its
        // number.
        tooltip.shieldPanel = tooltip.shieldText.Transform.Parent!.GameObject;

        AddAbility(tooltip, PlayerUnitData.ABILITY_SLOT_ACTIVE);
        AddAbility(tooltip, PlayerUnitData.ABILITY_SLOT_PASSIVE);
        tooltip.unitInfo = Build.UnitInfo(tooltip);

        // The seam line is inside this group, so it goes too when BuffTooltipsView switches its
        // object off for a hero without visible buffs.
        var buffs = Stack(Build.Group(tooltip, "Buffs"), 0);
        Build.SeamLine(buffs, 0).Tinted(Look.SoftInk);
        tooltip.buffTooltipsView = buffs.GameObject.AddComponent<BuffTooltipsView>(list => list.buffTooltipPool = Build.Pool(buffs, BuffLine));
        return tooltip;
    }

    /// <summary>Paper that stacks what is hung into it, and is away until it is displayed.</summary>
    public static T Sheet<T>(Component parent, string name) where T : UIWidget, new()
    {
        var paper = Stack(Build.Panel(parent, Tone.Light, Sizes.Column, 400).Named(name), Sizes.Margin).GameObject;
        // The height follows the content, so the 400 given to the panel is only a starting value.
        paper.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        paper.AddComponent<Canvas>(static canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, Order));
        // Switched off before the widget is added, so that its OnCreated waits for the first
        // activation. By then Make has pinned the sheet, and the place the tooltip remembers is
        // the right one.
        paper.SetActive(false);
        return paper.AddComponent<T>(static widget => (widget.displayOnAwake, widget.easeTime, widget.easeOutTime) = (false, 0.1f, 0.1f));
    }

    /// <summary>A square for a sign, and words beside it that take as many lines as they need.</summary>
    public static (RectTransform Sign, RectTransform Words) Entry(RectTransform line, float signSize)
    {
        line.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildHeight) = (Sizes.Gap, ChildAlignment.MiddleLeft, true));
        var sign = Build.Group(line, "Sign").SetSize(signSize, signSize);
        // The row controls the height of its children, so the sign has to ask for its own or it
        // would not stay square.
        sign.GameObject.AddComponent<LayoutElement>().PreferredHeight = signSize;
        return (sign, Stack(Build.Group(line, "Words").SetSize(Room - signSize - Sizes.Gap, signSize), 0, spacing: 0));
    }

    /// <summary>
    /// Makes the part a column that sets the width and height of its children and stretches them to
    /// its full width. Returns the same part, so that calls can be chained.
    /// </summary>
    public static T Stack<T>(T part, float padding, float spacing = Sizes.DenseGap) where T : Component
    {
        part.GameObject.AddComponent<VerticalGroup>(column =>
        {
            (column.Spacing, column.Padding) = (spacing, new(padding, padding, padding * 0.8f, padding));
            column.ControlChildHeight = column.ControlChildWidth = column.ForceExpandWidth = true;
        });
        return part;
    }

    static void AddAbility(Component sheet, int slot)
    {
        // The slot decides which field gets the note beside the title: the recharge speed for the
        // active ability, the type for the passive one. The other field stays null.
        bool isActive = slot == PlayerUnitData.ABILITY_SLOT_ACTIVE;
        var line = Build.Group(sheet, "Ability");
        var (sign, words) = Entry(line, 132);
        UIUnitInfoSkillSign.Make(sign, isActive ? UIUnitInfoSkillSign.Kind.Active : UIUnitInfoSkillSign.Kind.Passive, 132);
        var title = Line(words, "Title", Sizes.Gap);
        line.GameObject.AddComponent<UIUnitInfoSkills>(ability =>
        {
            (ability.skillSlot, ability.isShowNextLevelDiff, ability.nameText) = (slot, false, Build.InkTitle(title, "", maxWidth: 860));
            var note = Build.Note(title, "", color: Look.SoftInk);
            (ability.rechargeSpeedText, ability.typeText) = isActive ? (note, null) : ((Label?)null, note);
            ability.descripText = Build.Paragraph(words, "", Room, Look.Ink);
        });
    }

    static RectTransform Line(Component parent, string name, float spacing)
    {
        var line = Build.Group(parent, name);
        return line.Abreast(spacing, ChildAlignment.MiddleLeft);
    }

    /// <summary>
    /// Returns the number and not the chip; Make reaches the chip through the number's parent.
    /// </summary>
    static UITextInt Stat(Component line, string sign, float width)
    {
        var chip = Build.Inset(line, width, 84);
        Build.Icon(chip, Look.Piece(sign), 64).FromLeft(52);
        return Build.Number(chip, 0).Fill(88, 0, 20, 0);
    }

    /// <summary>
    /// Makes an empty line for the pool. BuffTooltip.Initialize puts in the sign and the words each
    /// time the line is used.
    /// </summary>
    static BuffTooltip BuffLine()
    {
        var line = GameObject.WithRect("Buff").Rect;
        var (sign, words) = Entry(line, 76);
        return line.GameObject.AddComponent<BuffTooltip>(made =>
            (made.iconContainer, made.descriptionText) = (sign, Build.Paragraph(words, "", Room, Look.Ink)));
    }
}
