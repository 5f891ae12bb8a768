using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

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
        // What is in a list or behind a window is meant to pass out of sight.
        bool mayLeave = seen.IsMasked || Eye.Above<ScrollRect>(seen.Graphic) != null;
        var inSight = Eye.Shared(seen.Area, seen.Window);
        float share = inSight.Width * inSight.Height / (seen.Area.Width * seen.Area.Height);
        if (seen.Graphic is Label label && share > 0 && (Judge(label) ?? (!mayLeave && inSight.Width < seen.Area.Width - 2 ? "runs off the screen" : null)) is { } fault)
            return $"The text \"{Sight.Read(label)}\" {fault} [{label.GameObject.GetFullPath()}]";
        if (!mayLeave && share < LeastShare && seen.Graphic.GetComponent<Selectable>() is { IsActiveAndEnabled: true } control && control.IsInteractable())
            return $"A control lies outside the screen [{control.GameObject.GetFullPath()}]";
        return null;
    }

    static string? Judge(Label label)
    {
        // What players wrote may be as long and as odd as they like.
        if (!label.IsMarkup)
            return null;
        var (lines, box) = (Eye.LinesOf(label), label.Rect.Rect);
        if (label.FittingCharacters < label.Characters.TrimEnd().Length)
            return "is cut off";
        if (lines.Width > box.Width + label.FontSize * SideRoom && box.Width > 0 || label.Lines.Length > 1 && lines.Height > box.Height + label.FontSize * HeadRoom)
            return "overflows its box";
        return Sight.Blank().IsMatch(label.Characters) ? "lacks a value" : null;
    }
}
