using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Tours;

/// <summary>Finds what is wrong with the screen in front: words that are cut off or unfinished, and controls that cannot be reached.</summary>
static class Proofreader
{
    /// <summary>Shares of a letter's size by which lines may reach beyond their box, sideways and up and down together.</summary>
    const float SideRoom = 0.5f, HeadRoom = 1;

    /// <summary>So much of a control must be on the screen; tabs and bars run off its edge by design.</summary>
    const float LeastShare = 0.75f;

    public static List<string> Faults() => [.. Eye.Uncovered().Select(Judge).OfType<string>().Distinct()];

    static string? Judge(Seen seen)
    {
        var (sideways, upright) = MayLeave(seen);
        var (area, screen) = (seen.Area, Stage.ScreenSize);
        float wide = sideways ? area.Width : Math.Max(0, Math.Min(area.Right, screen.X) - Math.Max(area.X, 0));
        float high = upright ? area.Height : Math.Max(0, Math.Min(area.Top, screen.Y) - Math.Max(area.Y, 0));
        // A line is higher than its letters, so only sideways does every pixel count.
        bool runsOff = wide < area.Width - 2 || high < area.Height * LeastShare;
        if (seen.Graphic is Label label && area.Overlaps(seen.Window) && (Judge(label) ?? (runsOff ? "runs off the screen" : null)) is { } fault)
            return $"The text \"{Sight.Read(label)}\" {fault} [{label.GameObject.GetFullPath()}]";
        if (wide * high < area.Width * area.Height * LeastShare
            && seen.Graphic.GetComponent<Selectable>() is { IsActiveAndEnabled: true } control && control.IsInteractable())
            return $"A control lies outside the screen [{control.GameObject.GetFullPath()}]";
        return null;
    }

    /// <summary>
    /// What is behind a window is meant to pass out of sight, and so is what is in a list: but only the way that the list
    /// moves, and not on a page that is wholly in view. Or nothing in the lobby could ever be out of place.
    /// </summary>
    static (bool Sideways, bool Upright) MayLeave(Seen seen)
    {
        bool isInList = false, sideways = false, upright = false;
        for (var part = seen.Graphic.Transform; part.Parent is { } parent; part = parent)
        {
            if (Eye.Above<ScrollRect>(parent) is not { } list || list.Content != parent)
                continue;
            var area = Eye.OnScreen(seen.Camera, part, part.GameObject.Rect.Rect);
            bool isPageInView = Math.Abs(area.X) < 2 && Math.Abs(area.Right - Stage.ScreenSize.X) < 2;
            (isInList, sideways, upright) = (true, sideways || list.Horizontal && !isPageInView, upright || list.Vertical);
        }
        return isInList ? (sideways, upright) : (seen.IsMasked, seen.IsMasked);
    }

    static string? Judge(Label label)
    {
        // What players wrote may be as long and as odd as they like.
        if (!label.IsMarkup)
            return null;
        var (lines, box) = (Eye.LinesOf(label), label.Rect.Rect);
        if (label.FittingCharacters < label.Characters.TrimEnd().Length)
            return "is cut off";
        if (lines.Width > box.Width + label.FontSize * SideRoom && box.Width > 0 || label.Lines.Length > 1
            && lines.Height > box.Height + label.FontSize * HeadRoom)
            return "overflows its box";
        if (label.Characters.Contains('/') && LocalizationTable.Has(label.Characters.ToString()))
            return "is a term, not its words";
        return Sight.Blank().IsMatch(label.Characters) ? "lacks a value" : null;
    }
}
