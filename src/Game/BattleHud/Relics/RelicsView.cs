/*
 * Shows the player's relics as a row of plates and, on a tap, a list of what they do.
 * RelicsView.Initialize reads the relics from the team, fills the row from one pool and hands the
 * same relics to RelicsTooltipView, which fills its list from another but stays hidden until
 * Display. RelicTemplates builds both views on one object and supplies the makers of plates and
 * entries for the pools. Unload undoes all of it, and Initialize calls it first, so a view can be
 * filled again.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The relics that the player has brought into a draft battle. A tap on any of them tells what they all do.</summary>
public sealed class RelicsView : Component, IUnloadable
{
    public UIObjectPool relicIconPool = null!;
    public RelicsTooltipView tooltipView = null!;

    public MatchCombatGameView? GameView { get; private set; }

    public Team? Team { get; private set; }

    public void Initialize(MatchCombatGameView? gameView, Team team)
    {
        // Without this, a second call would add plates to the old ones and leave the old handlers
        // on their buttons.
        Unload();
        (GameView, Team) = (gameView, team);
        // Every hero carries all of them.
        List<BuffRelic> relics = [.. team.GetAllUnits(ignoreDead: false).Take(1).SelectMany(hero => hero.buffManager.BuffList.OfType<BuffRelic>())];
        foreach (var relic in relics)
            if (relicIconPool.Get<UIRelicInfo>() is { } icon)
            {
                icon.SetRelic(relic);
                // Added for each use of a plate and taken off in Unload, because the pool hands
                // the same plates out again.
                ButtonOf(icon.GameObject)?.onClick.Add(OnRelicButtonClick);
            }
        tooltipView.Initialize(relics);
    }

    public void OnRelicButtonClick() => tooltipView.Display();

    public void Unload()
    {
        // Must come before the release: afterwards the pool no longer counts these plates as
        // active, and their handlers would stay on.
        foreach (var icon in relicIconPool.GetActiveObjects())
            ButtonOf(icon)?.onClick.Remove(OnRelicButtonClick);
        relicIconPool.ReleaseAll();
        tooltipView.Unload();
    }

    /// <summary>
    /// The key must be the one that RelicTemplates.Cell stores the button under.
    /// </summary>
    static UIButton? ButtonOf(GameObject icon) => ObjectData.GetObjectData<UIButton>(icon, "Button");
}

/// <summary>The list of what the relics do. Any press puts it away.</summary>
public sealed class RelicsTooltipView : Component, IUnloadable
{
    public UIWidget widget = null!;
    public UIObjectPool relicTooltipPool = null!;

    public void Initialize(IEnumerable<BuffRelic> relics)
    {
        // Clears the rows of an earlier call, so that the list never holds a relic twice through
        // refilling.
        relicTooltipPool.ReleaseAll();
        foreach (var relic in relics)
            relicTooltipPool.Get<UIRelicInfo>()?.SetRelic(relic);
    }

    public void Display() => widget.Display();

    public void Hide() => widget.Hide();

    public void Unload()
    {
        widget.HideInstant();
        relicTooltipPool.ReleaseAll();
    }
}

/// <summary>A row of small plates that grows to the left from the buttons of the top row, and closes up before it reaches the opponent.</summary>
static class RelicTemplates
{
    const float Size = 96;

    [Template(UnitViewTemplate.Bundle, "RelicsView")]
    static GameObject Make()
    {
        var root = GameObject.WithRect("RelicsView").Rect.SetSize(280, Size).At(1, 1).Place(-310, -42);
        var row = Build.Group(root, "Row").Fill();
        // The group sets the widths from what the plates prefer. Two need 96 + 4 + 96 = 196 of the
        // 280, but three need 296, so from then on they move closer together.
        row.GameObject.AddComponent<HorizontalGroup>(static line =>
            (line.Spacing, line.ChildAlignment, line.ControlChildWidth) = (4, ChildAlignment.MiddleRight, true));

        var sheet = AbilityTooltipTemplate.Sheet<UIWidget>(root, "Tooltip");
        sheet.GameObject.AddComponent<StaysInMiddle>();
        var tooltip = root.GameObject.AddComponent<RelicsTooltipView>(list => (list.widget, list.relicTooltipPool) = (sheet, Build.Pool(sheet, Entry)));
        // A catcher far larger than the sheet takes the presses beside the list too. As a child of
        // the sheet it comes and goes with it, and IgnoreLayout keeps its size from stretching the
        // list.
        var anywhere = Build.Group(sheet, "Anywhere").SetSize(8000, 8000).GameObject;
        anywhere.AddComponent<LayoutElement>().IgnoreLayout = true;
        anywhere.AddComponent<InputCatcher>();
        anywhere.AddComponent<UIButton>().onClick.Add(tooltip.Hide);
        root.GameObject.AddComponent<RelicsView>(relics => (relics.relicIconPool, relics.tooltipView) = (Build.Pool(row, Cell), tooltip));
        return root.GameObject;
    }

    static UIRelicInfo Cell()
    {
        var cell = GameObject.WithRect("Relic").Rect.SetSize(Size, Size);
        cell.GameObject.AddComponent<LayoutElement>().PreferredWidth = Size;
        // The pressable part is stored by name, so that RelicsView can find it without knowing how
        // the plate is built.
        cell.GameObject.AddComponent<ObjectData>().SetData("Button", cell.Pressable().GameObject, force: true);
        // A plate has no name or words; those parts stay null in the list, which passes over them.
        return Build.RelicInfo(cell, Build.Group(cell, "Sign").SetSize(Size, Size));
    }

    static UIRelicInfo Entry()
    {
        var line = GameObject.WithRect("Relic").Rect;
        var (sign, words) = AbilityTooltipTemplate.Entry(line, Size);
        // Both texts start empty and are written when the entry is given its relic.
        var name = Build.InkTitle(words, "");
        name.Alignment = Engine.Text.TextAlignment.MiddleLeft;
        var text = Build.Paragraph(words, "", AbilityTooltipTemplate.Room, Look.Ink);
        return Build.RelicInfo(line, sign, name, text);
    }

    /// <summary>Wherever the row is, its list lies over the board.</summary>
    sealed class StaysInMiddle : Component
    {
        /// <summary>
        /// The sheet hangs below the row in the corner, so it is moved to the middle of the root
        /// canvas each time it is enabled. It needs a Canvas on its own object.
        /// </summary>
        protected override void OnEnabled() => Transform.Position = GetComponent<Canvas>()!.RootCanvas.Transform.Position;
    }
}
