using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>A form on paper: switches, values that can be changed, and tiles that lead elsewhere.</summary>
static class SettingsPage
{
    const float Cell = (Sizes.DialogRoom - Sizes.Gap) / 2;

    public static readonly OrvAssetPrefab Prefab = new("gallery", "Settings");

    [Scene("gallery/settings"), Exhibit("Settings", "A form in a dialog", "Gift", Tone.Purple)]
    static void Show() => DialogsPage.ShowOverArena("Settings", Prefab);

    [Template("gallery", "Settings")]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIOverlay>("Settings", "Settings", Sizes.TallestDialog);
        var room = frame.Room;
        Build.Switch(Row(room, "Music", "Music", Cell).FromTop(100, -(Cell + Sizes.Gap) / 2), true, static _ => { }).Right(32);
        Build.Switch(Row(room, "Sound", "Sound_Off", Cell).FromTop(100, (Cell + Sizes.Gap) / 2), false, static _ => { }).Right(32);
        Value(Row(room, "Name", "Edit").FromTop(276), "Wren");
        Value(Row(room, "Language", "World").FromTop(452), "English");

        Divider(room, "Help and news").FromTop(600);
        (string Name, string Picture)[] links =
            [("News", "News"), ("Help", "Handshake"), ("Forums", "Nav_Social"), ("Credits", "Crown"), ("Promo code", "Gift"), ("Recovery", "ChestOpener")];
        for (int i = 0; i < links.Length; i++)
        {
            var tile = Build.Button(room, Tone.Blue, "", Ask, 370, 272).FromTop(796 + i / 3 * 296, Placing.Spread(i % 3, 3, 395));
            Build.Icon(tile, Look.Thing(links[i].Picture), 148).Place(0, 42);
            Build.Title(tile, links[i].Name, Letters.Label, 320).Place(0, -68);
        }

        Divider(room, "Find us").FromTop(1304);
        string[] places = ["Friends", "Heart", "Chat", "Mail"];
        for (int i = 0; i < places.Length; i++)
            Build.SignButton(room, Tone.Blue, places[i], Ask).FromTop(1424, Placing.Spread(i, 4, 168));

        Build.SeamLine(room, Sizes.DialogRoom).Tinted(Look.SoftInk.WithAlpha(0.35f)).FromTop(1540);
        Link(room, "Policy/TermsOfService").FromTop(1616, -260);
        Link(room, "Policy/PrivacyPolicy").FromTop(1616, 260);
        Build.Note(room, "Version 1.0.0", color: Look.SoftInk).FromTop(1706);
        return frame.Screen.GameObject;
    }

    static void Ask() =>
        PopupMessageManager.PopupMessage("Only on show", "In the gallery this leads nowhere, but it leads there nicely.", "Word/Ok",
            isClickBackgroundToCancel: true);

    static Image Row(Component room, string name, string sign, float width = Sizes.DialogRoom)
    {
        var row = Build.Inset(room, width, Sizes.RowHeight, isLight: true);
        Build.Icon(row, Look.Piece($"Sign_{sign}"), 88).Left(28);
        Build.InkTitle(row, name).Left(136);
        return row;
    }

    static void Value(Component row, string value)
    {
        Build.Note(row, value, Letters.Body, Look.Ink).Right(332);
        Build.Button(row, Tone.Blue, "Change", Ask, 280, Sizes.Small).FromRight(160, -2);
    }

    static RectTransform Divider(Component room, string text)
    {
        var line = Build.Group(room, "Divider").SetSize(Sizes.DialogRoom, 72);
        float start = Build.InkTitle(line, text).Left(4).Rect.Size.X + 32;
        Build.SeamLine(line, Sizes.DialogRoom - start).Tinted(Look.SoftInk.WithAlpha(0.35f)).Left(start, -4);
        return line;
    }

    static Component Link(Component room, string text)
    {
        var link = Build.Note(room, text, Letters.Body, Color.Hex(0x0067CC));
        Build.Group(link, "Line").Wide(0, 4).Place(0, 0).GameObject.AddComponent<Image>().Color = link.Color;
        return link.OnPress(Ask);
    }
}
