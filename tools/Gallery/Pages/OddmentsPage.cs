/*
 * Adds widgets to plain elements and drives most of them with a single button. Each builder makes
 * its rows, wires the widget and returns an action that takes a state from 0 to 2; Show keeps
 * these actions in an array and runs them all at each step. The builders run in the order they are
 * written, which is also the order of the rows. The collapsible box stands outside this, as it has
 * a switch of its own.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>The widgets that have no function in the kit, as they are added to an element. One button steps them through their states.</summary>
static class OddmentsPage
{
    const float Wide = 760;

    /// <summary>
    /// Indexed by the state, like things below, so both need an entry for each of the three states.
    /// </summary>
    static readonly TileElement[] elements = [TileElement.Red, TileElement.Green, TileElement.Blue];
    static readonly string[] things = ["Gold", "Gems", "Trophy"];

    [Scene("gallery/oddments"), Exhibit("Oddments", "Selectors, stacks, fans, curved and drifting words", "Search", Tone.Blue)]
    static void Show()
    {
        var list = Page.Sewn("Oddments", spacing: Sizes.DenseGap);
        var next = Build.Button(list, Tone.Gold, "Next state", width: Sizes.Half);
        Action<int>[] widgets = [Stacks(list), PlainBar(list), ElementBar(list), Selectors(list), Groups(list), Words(list)];
        Collapsible(list);
        int state = 0;
        // Goes 0, 1, 2 and back to 0. Another state means changing the 3 here and giving every
        // builder something to show for it.
        next.onClick.Add(() => ShowState(state = (state + 1) % 3));
        // Run once by hand, so that the widgets do not wait for the first press to have a state.
        ShowState(0);

        void ShowState(int shown) => Array.ForEach(widgets, show => show(shown));
    }

    static Action<int> Stacks(Component list)
    {
        var row = Row(list, "Too few, enough, craftable");
        var stacks = row.GameObject.AddComponent<UIStacks>();
        (stacks.stacksText, stacks.maxStacksText) = (Build.Number(row, 0).Right(130), Build.Number(row, 0, format: "/{0}").Right(32));
        (stacks.notEnoughColor, stacks.craftableColor) = (Look.Short, Look.Good);
        // State 0 is 4 of 10, state 1 is 12 of 10, and state 2 is 4 of 10 again, this time with
        // something craftable to make up the rest.
        return state => stacks.SetStacks(state == 1 ? 12 : 4, 10, isHaveCraftable: state == 2);
    }

    static Action<int> PlainBar(Component list)
    {
        var trough = Build.Inset(Row(list, "The plainest bar"), Wide, Sizes.BarHeight).Right(32);
        // The offset 8 - y * 16 is -8 for the upper half and 8 for the lower, which moves the two
        // towards each other.
        Image Half(float y) => Build.Group(trough).Wide(y, 22, 16).Place(0, 8 - y * 16).GameObject
            .AddComponent<BarFill>(static fill => (fill.Sprite, fill.BorderScale) = (Look.Piece("Bar_White"), 0.4f));
        var (upper, lower) = (Half(1), Half(0));
        var bar = trough.GameObject.AddComponent<UIFillBar>(made =>
            (made.imageFill1, made.imageFill2, made.text, made.maxValue) = (upper, lower, Build.Title(trough, "", Letters.Caption), 10));
        bar.SetFillColor(Look.Good);
        // Gives 2.7, 6.35 and 10, the last being the full bar.
        return state => bar.OnUpdateValue(2.7f + state * 3.65f);
    }

    static Action<int> ElementBar(Component list)
    {
        var bar = Build.Bar<UIFillBarMultiElement>(Row(list, "An element's bar"), Wide, Sizes.BarHeight, "White").Right(32);
        bar.elementFillSprites = new() { red = Look.Piece("Bar_Red"), green = Look.Piece("Bar_Green"), blue = Look.Piece("Bar_Blue") };
        // The bar goes from one third to full while its element goes from red through green to
        // blue.
        return state => bar.Show(state + 1, 3).SetElement(elements[state]);
    }

    static Action<int> Selectors(Component list)
    {
        var row = Row(list, "By name, by index, by material");
        OrvAssetSprite[] sprites = Array.ConvertAll(things, name => new OrvAssetSprite(Look.Thing(name)));
        OrvAssetSpriteRenderer Picture(float x) => Build.Picture(row, sprites[0], 120, 120).FromRight(x).GetComponent<OrvAssetSpriteRenderer>()!;
        // Trophy has no entry of its own here, so in state 2 the name selector is left with its
        // default, which is the trophy sprite.
        var byName = row.GameObject.AddComponent<UISelectorSprite>(made =>
            (made.targetImage, made.defaultData, made.selectorData) = (Picture(420), sprites[2], [new("Gold", sprites[0]), new("Gems", sprites[1])]));
        var byIndex = row.GameObject.AddComponent<UISpriteSelector>(made => (made.render, made.sprites) = (Picture(260), sprites));
        // Has an entry for Gems alone, so the additive material belongs to state 1.
        var byMaterial = row.GameObject.AddComponent<UISelectorMaterial>(made =>
            (made.targetImage, made.selectorData) = (Build.Icon(row, Look.Thing("Bell"), 120).FromRight(100), [new("Gems", Material.Additive)]));
        return state =>
        {
            byName.Set(things[state]);
            byMaterial.Set(things[state]);
            // Uses the same sprites in the same order as things, so the picture by index and the
            // one by name should agree in each state.
            byIndex.index = state;
        };
    }

    static Action<int> Groups(Component list)
    {
        var fan = Medals<DiagonalLayoutGroup>(Row(list, "A fan", Sizes.TallRow), 200);
        var line = Medals<UIHorizontalLayoutGroup>(Row(list, "A row, either way round"), 120);
        // State 1 turns both groups round. State 2 puts them back and tilts the fan the other way,
        // with a vertical spacing of -20 in place of 20.
        return state => (fan.spacing, fan.reverse, line.reverse) = (new(60, state == 2 ? -20 : 20), state == 1, state == 1);
    }

    static T Medals<T>(Component row, float height) where T : Component, new()
    {
        var room = Build.Group(row).SetSize(360, height).Right(32);
        // The medals carry a preferred size of 120, since the group that is added after them asks
        // its children how much room they want.
        for (int rank = 1; rank <= 3; rank++)
            Build.Icon(room, Look.Thing($"Medal_{rank}"), 120).GameObject.AddComponent<LayoutElement>(static size =>
                size.PreferredWidth = size.PreferredHeight = 120);
        return room.GameObject.AddComponent<T>();
    }

    static Action<int> Words(Component list)
    {
        var curve = Build.Title(Row(list, "On a curve", Sizes.TallRow), "Over the hills and far away").Right(32, -20).GameObject.AddComponent<UITextOnCurve>();
        Build.Note(Row(list, "Outlined"), "A rim of its own", Letters.Label).Right(32).GameObject.AddComponent<UICircleOutlineText>(static rim =>
            (rim.effectColor, rim.effectDistance) = (Look.Short, new(2, -2)));
        var plain = Build.Group(Row(list, "Cut short")).SetSize(Wide, 80).Right(32).GameObject.AddComponent<UIText>();
        (plain.Style, plain.FontSize, plain.Color, plain.Wrap, plain.Alignment) = (Look.Body, Letters.Body, Look.Pale, false, TextAlignment.MiddleLeft);
        // Needs wrapping off and a fixed width to show the cut; the tag at its start is there to
        // be stripped.
        plain.text = "<size=200>Tags go</size>, and so does whatever has no room on the line";
        Build.Note(Row(list, "Still loading"), "", Letters.Body).Left(1120).GameObject.AddComponent<AnimateTextLoading>();
        var drifts = Row(list, "Drifts off at each step");
        return state =>
        {
            curve.CurveScale = 8 + state * 8;
            // Builds a new word at each step, unlike the other widgets, because a drifting text
            // plays once and is not set to a state. Direction is fixed to the right by turning the
            // random one off.
            Build.Title(drifts, "+1").FromRight(240).GameObject.AddComponent<UIFloatingText>(static text =>
                (text.randomDirection, text.direction, text.speed, text.maxTextSize) = (false, Vector2.UnitX, 140, 1.6f));
        };
    }

    static void Collapsible(Component list)
    {
        var toggle = Build.Switch(Row(list, "Opens and closes"), true).Right(32);
        var paper = Build.Row(list, Tone.Light);
        // The box gets its description before the collapsible below sets the text, which has to
        // have somewhere to go. The switch starts on.
        var box = paper.GameObject.AddComponent<UIMessageBox>(made =>
            (made.description, made.easeTime, made.easeOutTime) = (Build.Note(paper, "", Letters.Body, Look.SoftInk), 0.15f, 0.15f));
        toggle.GameObject.AddComponent<UICollapsible>(made => (made.toggle, made.content) = (toggle, box)).SetContentText("There you are.");
    }

    /// <summary>
    /// Labels the row on the left and returns it, so that callers can hang their widget on the
    /// right or add a component to the row itself.
    /// </summary>
    static Image Row(Component list, string name, float height = Sizes.RowHeight)
    {
        var row = Build.Row(list, Tone.Dark, height);
        Build.Title(row, name, Letters.Label).Left(Sizes.RowPadding);
        return row;
    }
}
