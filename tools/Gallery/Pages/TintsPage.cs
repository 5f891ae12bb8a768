/*
 * Demonstrates tints, a dotted path and charts that all follow a single slider. The slider passes
 * its value to the driver, whose onDrivenChanged signal carries it to the handlers that ShowCards,
 * ShowPath and ShowCharts have added; the star in the last section reads the driver directly. Show
 * sends the first value only when every handler is in place.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Components that recolour whole cards or draw shapes of their own, all driven by one slider.</summary>
static class TintsPage
{
    [Scene("gallery/tints"), Exhibit("Tints, paths and charts", "One slider drives them all", "Dice", Tone.Green)]
    static void Show()
    {
        var page = new Page("Tints, paths and charts");
        var driver = page.Section("The slider", 130).GameObject.AddComponent<SetDrivenKeyCustomAttr>();
        Build.Slider(driver, 0.7f, driver.SetDrivenValue, 1200);
        ShowCards(page.Section("Whole cards", 460, Tone.Purple), driver.onDrivenChanged);
        ShowPath(page.Section("A path, step by step", 460, Tone.Blue), driver.onDrivenChanged);
        ShowCharts(page.Section("Charts, and a star that follows", 520), driver);
        // Added after the sections' own handlers, this passes each new value back to the driver
        // through SetDriverValue.
        driver.onDrivenChanged.Add(driver.SetDriverValue);
        // Brings everything into line with the slider's starting position. Sent any earlier, the
        // value would miss the handlers added after it.
        driver.SetDrivenValue(0.7f);
    }

    static void ShowCards(RectTransform room, Signal<float> slid)
    {
        // Returns the gift picture and hands out the whole plate, so that the caller can apply an
        // effect to either.
        Image Card(int place, string name, out GameObject card)
        {
            var plate = Build.Panel(room, Tone.Green, 310, 420).Place((place - 1.5f) * 334, 0);
            Build.Headline(plate, name, Letters.Heading).Place(0, -140);
            card = plate.GameObject;
            return Build.Picture(plate, Look.Thing("Gift"), 230).Place(0, 50);
        }
        Card(0, "Tinted", out var tinted);
        // Being recursive, the tint reaches the card's children too, and its value picks a colour
        // between white and dark blue.
        var ramp = tinted.AddComponent<UIColorTintByValue>(tint =>
            (tint.recursive, tint.active, tint.colorRamp) = (true, true, Gradient.Between(Color.White, Color.Hex(0x4040A0))));
        Card(1, "Grey", out var grey);
        // The coin carries an exclusion and so keeps its colours while the card around it turns
        // grey.
        Build.Picture(grey.Rect, Look.Thing("Gold"), 100).Place(100, 150).GameObject.AddComponent<UIGrayscaleExclude>();
        var grayscale = grey.AddComponent<UIGrayscale>(static g => g.recursive = true);
        var paint = Card(2, "Painted", out _).GameObject.AddComponent<UIColorOverride>();
        // The glow has two halves: a target on the picture, which brings the material, and a
        // modifier on the plate, which changes one of its properties. AddTarget joins them.
        var lit = Card(3, "Glowing", out var glowing).GameObject.AddComponent<UIMaterialModifierTarget>(static t => t.material = new("Sprites/Glow"));
        var glow = glowing.AddComponent<UIMaterialModifier>(static m => m.properties = [new("_GlowTexStrength", 0f, 0.6f)]);
        glow.AddTarget(lit);
        // The grey card is a switch and not a blend: at exactly 0.5 it is still coloured, and
        // above that it is grey.
        slid.Add(share => (ramp.value, grayscale.active, paint.overrideColor, glow.blend) = (share, share > 0.5f, Color.Hex(0x38A4FF, share), share));
    }

    static void ShowPath(RectTransform room, Signal<float> slid)
    {
        const int stops = 6;
        var line = Build.Group(room, "Path").Fill().GameObject.AddComponent<UIDottedLineRenderer>();
        (line.RelativeSize, line.LineThickness, line.gapDistance, line.Color, line.spriteAsset) = (true, 36, 0.2f, Look.Gold, new(Look.Effect("Dot")));
        var curve = line.GameObject.AddComponent<BezierCurve>();
        // Six anchors zigzag from (-575, -140) to (575, 140). Each has its two handles 130 to the
        // left and right at its own height, so the curve runs level through every star.
        curve.SetAnchors(from stop in Enumerable.Range(0, stops)
                         let x = (stop - 2.5f) * 230
                         let y = stop % 2 * 280 - 140
                         select new BezierAnchor(new(x, y, 0), new(x - 130, y, 0), new(x + 130, y, 0)));
        foreach (var anchor in curve.Anchors)
            Build.Picture(room, Look.Piece("Star"), 90).Place(anchor.position.X, anchor.position.Y);
        line.GameObject.AddComponent<UIBezierCurveRenderer>(renderer => (renderer.curve, renderer.lineRenderer) = (curve, line));
        // At least one stop is always shown: a share of 0 gives 1, 0.4 gives 3 and 1 gives all 6.
        slid.Add(share => line.displayKeyCount = 1 + MathUtil.RoundToInt(share * (stops - 1)));
    }

    static void ShowCharts(RectTransform room, SetDrivenKeyCustomAttr driver)
    {
        UIRadarGraph Chart(Color color, bool isFilled, params float[] values) => Build.Group(room, "Chart").SetSize(500, 500).Place(-320, 0).GameObject
            .AddComponent<UIRadarGraph>(chart => (chart.Color, chart.fill, chart.thickness, chart.percents) = (color, isFilled, 12, values));
        // With every value at 1, this outline marks the full reach of the chart, and the golden
        // one is drawn over it.
        Chart(Look.Pale, false, 1, 1, 1, 1, 1, 1);
        var hero = Chart(Look.Gold.WithAlpha(0.8f), true, 0.5f, 0.9f, 0.4f, 0.8f, 0.6f, 0.85f);
        // Only the first of the six values follows the slider, so its 0.5 above lasts until the
        // first value arrives.
        driver.onDrivenChanged.Add(share => hero.SetPercent(0, share));

        // Both entries read the same custom value of the driver, each through a line of its own:
        // one turns the star, the other scales it.
        Build.Picture(room, Look.Piece("Star"), 260).Place(340, 0).GameObject.AddComponent<SetDrivenKey>().dataList =
        [
            new(driver.GameObject, SetDrivenKey.DrivenAttr.Custom, SetDrivenKey.DrivenAttr.RotateZ, Curve.Linear(0, -180)),
            new(driver.GameObject, SetDrivenKey.DrivenAttr.Custom, SetDrivenKey.DrivenAttr.Scale, Curve.Linear(0.5f, 1.5f)),
        ];
    }
}
