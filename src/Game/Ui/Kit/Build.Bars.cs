using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Util;

namespace Orvane.Zarkona.Kit;

/// <summary>Bars and clocks. A bar's colour is "Gold", "Green", "Blue", "Red", "Purple", "Cyan", "Orange" or "White".</summary>
public static partial class Build
{
    const float DrawnBarHeight = 56;

    /// <summary>An empty bar that glides to what it is shown.</summary>
    public static UIFillBarMulti Bar(Component parent, string color, float width, float height = Sizes.BarHeight) =>
        Bar<UIFillBarMulti>(parent, width, height, color);

    /// <summary>Any kind of bar, with one segment for each colour from the lowest up.</summary>
    public static T Bar<T>(Component parent, float width, float height, params ReadOnlySpan<string> colors) where T : UIFillBarMulti, new()
    {
        var room = Trough(parent, width, height);
        var segments = new UIFillBarMulti.UIFillBarData[colors.Length];
        for (int i = 0; i < colors.Length; i++)
            segments[i] = new() { imageFill = Filling(room, colors[i]), maxValue = i == 0 ? 1 : 0 };
        return room.Parent!.GameObject.AddComponent<T>(bar => (bar.fillBarData, bar.easeTime, bar.easeType) = (segments, 0.3f, Ease.OutCubic));
    }

    /// <summary>A bar with "7/12" in it.</summary>
    public static UIFillBarMulti Meter(Component parent, string color, int value, int most, float width, float height = Sizes.BarHeight) =>
        Bar(parent, color, width, height).Numbered().Show(value, most, instant: true);

    /// <summary>Writes the lowest segment's value and maximum into the bar.</summary>
    public static T Numbered<T>(this T bar) where T : UIFillBarMulti
    {
        var size = bar.GameObject.Rect.Size;
        var number = Number(bar, 0, size.Y < 72 ? Letters.Caption : Letters.Label, "{0}/{1}").Size(size.X - 32, size.Y + 8).Place(0, 1);
        number.SetValueCount(2);
        bar.fillBarData[0].valueText = bar.fillBarData[0].maxValueText = number;
        bar.UpdateUI(instant: true);
        return bar;
    }

    /// <summary>After a loss, a pale trail shows for a moment how much it was.</summary>
    public static T Trailing<T>(this T bar) where T : UIFillBarMulti
    {
        var pale = Filling(RoomOf(bar), "White");
        bar.GameObject.AddComponent<UIFillBarMultiDelay>(trail =>
            (trail.sourceFillBar, trail.imageFill, trail.delay, trail.easeTime, trail.easeType) = (bar, pale, 0.1f, 0.3f, Ease.OutQuad));
        return bar;
    }

    /// <summary>Sets the lowest segment.</summary>
    public static T Show<T>(this T bar, float value, float most = 1, bool instant = false) where T : UIFillBarMulti
    {
        bar.UpdateMaxValue(0, most, instant);
        bar.UpdateValue(0, value, instant);
        if (instant)
            bar.GetComponent<UIFillBarMultiDelay>()?.CatchUp();
        return bar;
    }

    /// <summary>Marks across a bar, once they are told their steps.</summary>
    public static UIFillBarDividers Dividers(UIFillBarMulti bar)
    {
        var pool = Pool(Group(RoomOf(bar), "Dividers").Fill(), static () =>
        {
            var track = GameObject.WithRect("Divider").Rect.Fill();
            var mark = Picture(track, Look.Piece("Bar_Mark")).Fill(-3, 0, -3, 0);
            return track.GameObject.AddComponent<Slider>(slider => (slider.Knob, slider.Interactable) = (mark.Rect, false));
        });
        return pool.GameObject.AddComponent<UIFillBarDividers>(dividers => dividers.dividerPool = pool);
    }

    /// <summary>A bar of separate cells, once it is told how many.</summary>
    public static UIFillBarDiscrete Pips(Component parent, string color, float width, float height = Sizes.BarHeight)
    {
        var row = Group(parent, "Pips").SetSize(width, height);
        row.GameObject.AddComponent<HorizontalGroup>(line => (line.Spacing, line.ControlChildWidth, line.ForceExpandWidth) = (6, true, true));
        var pool = Pool(row, () =>
        {
            var cell = GameObject.WithRect("Pip").Rect.SetSize(100, height);
            var room = Trough(cell, 100, height);
            room.Parent!.Fill();
            var lit = Filling(room, color);
            lit.FillAmount = 1;
            return cell.GameObject.AddComponent<Toggle>(pip => (pip.Mark, pip.Interactable) = (lit.GameObject.AddComponent<CanvasGroup>(), false));
        });
        return row.GameObject.AddComponent<UIFillBarDiscrete>(pips => pips.fillObjectPool = pool);
    }

    public static CardBar CardBar(Component parent, float width, float height = Sizes.BarHeight)
    {
        var bar = Bar(parent, "Blue", width, height).Numbered();
        var cards = Icon(bar, Look.Thing("Card"), height * 1.45f).FromLeft(height * 0.4f, 4);
        var arrow = Picture(bar, Look.Piece("Badge_Green"), height * 1.4f).FromLeft(height * 0.4f);
        arrow.Kind = ImageKind.Simple;
        Picture(arrow, Look.Piece("Arrow_Up"), height * 0.86f).Place(0, 3);
        arrow.GameObject.SetActive(false);
        return bar.GameObject.AddComponent<CardBar>(made => (made.Bar, made.Cards, made.Arrow) = (bar, cards, arrow.Arriving(from: 0.4f)));
    }

    /// <summary>A bar with rewards at even steps, each with a note below it; the last is the largest.</summary>
    public static RewardTrack Track(Component parent, float width, params ReadOnlySpan<StringParamLoc> notes)
    {
        var root = Group(parent, "Track").SetSize(width, 280);
        float length = width - 116, step = length / notes.Length;
        var track = new RewardTrack(root, Bar(root, "Gold", length).Left(0), new RewardCell[notes.Length], new LocalizedLabel[notes.Length]);
        for (int i = 0; i < notes.Length; i++)
        {
            track.Cells[i] = RewardCell(root, size: i == notes.Length - 1 ? 232 : Sizes.TightCell).FromLeft(step * (i + 1));
            track.Notes[i] = Note(root, notes[i], maxWidth: step - Sizes.Gap).FromLeft(step * (i + 1), -152);
        }
        return track;
    }

    /// <summary>A chip with a clock and the time that it is told.</summary>
    public static UITimer Clock(Component parent, float size = Letters.Body, TimeUtil.TimeSpanFormat format = TimeUtil.TimeSpanFormat.SingleLetter)
    {
        var chip = Chip(parent, new(Look.Piece("Clock")), size).Named("Clock");
        chip.Label.Style = chip.Label.Style with { DigitWidth = 0.56f };
        return chip.GameObject.AddComponent<UITimer>(timer => (timer.timerText, timer.timeFormat) = (chip.Label, format));
    }

    /// <summary>Hands out copies of what is built here under an element; nothing is made ahead.</summary>
    public static UIObjectPool Pool(Component room, Func<Component> build)
    {
        var template = Templates.Build(() => build().GameObject);
        return room.GameObject.AddComponent<UIObjectPool>(pool => (pool.prefab, pool.initCount) = (new(template), 0));
    }

    static RectTransform Trough(Component parent, float width, float height)
    {
        var back = Picture(parent, Look.Piece("Bar_Back"), width, height).Named("Bar");
        back.BorderScale = height / DrawnBarHeight;
        float rim = height * 0.09f;
        return Group(back, "Room").Fill(rim, rim, rim, rim);
    }

    static RectTransform RoomOf(Component bar) => bar.GameObject.Find("Room")!.Rect;

    // Each lies behind those before it, which are shorter.
    static BarFill Filling(RectTransform room, string color)
    {
        var fill = Group(room, color).Fill().GameObject.AddComponent<BarFill>();
        (fill.Sprite, fill.FillAmount, fill.BorderScale) = (Look.Piece($"Bar_{color}"), 0, room.Parent!.GetComponent<Image>()!.BorderScale);
        fill.Transform.SetAsFirstSibling();
        return fill;
    }
}
