/*
 * Downloads a text page, keeps the last one that arrived, and draws it as a list of plates on
 * whatever panel it is shown on. Load and Show may come in either order: Lay draws once both a
 * panel and a text are there, and is called from Show and from OnDone. Hide removes the drawing
 * but keeps the text, so a later Show draws at once.
 */
using System.Text;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona;

/// <summary>Stands where a browser would: it fetches a page of plain text, and sets each heading and its lines on a plate in a list.</summary>
public sealed class NewsPage(Action<bool> onLoaded)
{
    const int MostItems = 24;
    /// <summary>
    /// Three paddings: left of the sign, between sign and words, and right of the words. The
    /// positions in Lay count on the same sum.
    /// </summary>
    const float Width = Sizes.DialogRoom - Sizes.Margin, Sign = 152, Words = Width - Sign - 3 * Sizes.RowPadding;

    /// <summary>
    /// Taken by position in the list; plates after the sixth fall back to "News".
    /// </summary>
    static readonly string[] signs = ["Nav_Events", "Draft", "Gift", "Trophy", "Handshake", "Button"];

    WebRequest? request;
    string? text;
    RectTransform? panel;
    GameObject? list;

    public void Load(string? address)
    {
        (var older, request) = (request, null);
        // The field is emptied before the abort, so that OnDone no longer takes the older request
        // for the current one.
        older?.Abort();
        try
        {
            // A stream for this request alone, so pieces of an older page cannot mix with it.
            var page = new MemoryStream();
            request = new(address ?? "") { TotalSeconds = 15, OnFragment = bytes => page.Write(bytes), OnDone = done => OnDone(done, page) };
            request.Send();
        }
        catch (Exception error) when (error is UriFormatException or InvalidOperationException)
        {
            // An address that cannot be used is reported within the call to Load itself, so
            // callers must be ready for that.
            onLoaded(false);
        }
    }

    public void Show(RectTransform on)
    {
        panel = on;
        Lay();
    }

    public void Hide()
    {
        if (list != null)
            list.Destroy();
        (panel, list) = (null, null);
    }

    void OnDone(WebRequest done, MemoryStream page)
    {
        if (done != request)
            return;
        bool isThere = !done.HasNetworkError && !done.HasHttpError;
        // The same text again leaves the drawn list alone, and a failed load keeps the earlier
        // text. onLoaded hears the outcome in both cases.
        if (isThere && Encoding.UTF8.GetString(page.ToArray()) is var fresh && fresh != text)
        {
            text = fresh;
            Lay();
        }
        onLoaded(isThere);
    }

    void Lay()
    {
        if (panel == null || text == null)
            return;
        if (list != null)
            list.Destroy();
        list = Build.Group(panel, "News").Fill(0, 8, 0, 8).GameObject;
        var column = Build.List(list.Rect, 0, Sizes.DenseGap, Width);
        column.GetComponent<VerticalGroup>()!.Padding = new(0, 0, Sizes.DenseGap, Sizes.Gap);
        // Blank lines part the items: "A\nb\n\nC" gives two plates, the second with a heading and
        // no body.
        foreach (var (i, item) in text.Split("\n\n", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Take(MostItems).Index())
        {
            // At most two pieces, so the first line is the heading and the body keeps its own line
            // breaks.
            string[] lines = item.Split('\n', 2);
            var plate = Build.Panel(column, Tone.Cream, Width, Sizes.TallRow).Arriving(i);
            Build.Icon(plate, Look.Thing(signs.ElementAtOrDefault(i) ?? "News"), Sign).Left(Sizes.RowPadding);
            var heading = Build.InkTitle(plate, "", Letters.Label, Words).ForPlayers();
            heading.At(0, 1).Place(Sign + 2 * Sizes.RowPadding, -Sizes.RowPadding).Text = lines[0];
            var body = Build.Paragraph(plate, "", Words, Look.Ink);
            (body.IsMarkup, body.Text) = (false, lines.ElementAtOrDefault(1) ?? "");
            // The plate grows with its text: the body starts 104 down and leaves 40 below it, so a
            // height of 200 asks for 344, unless Sizes.Cell is more.
            float height = body.HeightFor(Words);
            body.Size(Words, height).At(0, 1).Place(Sign + 2 * Sizes.RowPadding, -104);
            plate.Size(Width, Math.Max(Sizes.Cell, height + 144));
        }
    }
}
