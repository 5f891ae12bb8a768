/*
 * Builds the settings dialog from top to bottom: switches, name, language and account rows, tiles,
 * social buttons, policy links, version and error report. Make stores the controls in the fields
 * of the class; OnCreated gives them their actions and InitUI decides on each opening which are
 * shown, so most buttons are built here without an action. The small helpers each build one kind
 * of piece and return it, so that the caller can place it or keep it.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A form on paper, as high as what it shows just then.</summary>
public sealed partial class UISettingsDialog
{
    const string Bundle = "meta/settings/prefabs", Asset = "Overlay_Settings";
    /// <summary>
    /// Two halves and the gap between them fill the room: 1000 wide with a gap of 20 would give 490
    /// each.
    /// </summary>
    const float Half = (Sizes.DialogRoom - Sizes.Gap) / 2, TileHeight = 272;

    static readonly Color thread = Look.SoftInk.WithAlpha(0.35f), linkColor = Color.Hex(0x0067CC);

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UISettingsDialog>(Asset, "Settings/Title");
        var (screen, room) = (frame.Screen, frame.Room);
        // OpenAbove copies this value to the name and language dialogs, so they follow the same
        // rule as this one.
        screen.isBlockedByLoad = false;
        room.GetComponent<VerticalGroup>()!.Spacing = Sizes.Gap;

        var switches = Build.Group(room, "Switches").SetSize(Sizes.DialogRoom, Sizes.RowHeight);
        screen.gameGroup = switches.GameObject;
        screen.musicToggle = Switch(Row(switches, "Settings/Music", "Music", Half).Left(0));
        // The row is kept in a variable because its sign is needed too: OnCreated swaps the
        // picture when sound is switched.
        var sound = Row(switches, "Settings/Sound", "Sound", Half).Right(0);
        (screen.soundSign, screen.sfxToggle) = (sound.Transform.Children[0].GetComponent<Image>(), Switch(sound));
        (screen.nameRow, screen.nameText, screen.changeNameButton) = Value(Row(room, "Settings/Name", "Edit").Named("Name"));
        (screen.languageRow, screen.languageText, screen.languageButton) = Value(Row(room, "Languages/Title", "World").Named("Language"));
        var accounts = Row(room, "Settings/Accounts", "Friends").Named("Accounts");
        // Must stay a direct child of its row, since InitUI hides the row by way of this button's
        // parent.
        screen.accountRecoveryButton = Build.Button(accounts, Tone.Blue, "Settings/SwitchAccount", null, 280, Sizes.Small).FromRight(160, -2);

        Divider(room, "Settings/ToRead");
        var tiles = Line(room, TileHeight, Sizes.Gap, isShared: true);
        screen.newsButton = Tile(tiles, "Word/News", "News");
        screen.helpButton = Tile(tiles, "Settings/HelpAndSupport", "Handshake");
        screen.forumsButton = Tile(tiles, "Settings/Forums", "Nav_Social");
        screen.creditsButton = Tile(tiles, "Settings/Credits", "Crown");

        // Heading and buttons share a group so that they can be hidden together. Its height is the
        // heading, the buttons and 8 between them, as one is set flush with the top and the other
        // with the bottom.
        var social = Build.Group(room, "Social").SetSize(Sizes.DialogRoom, Sizes.HeaderHeight + Sizes.Small + 8);
        Divider(social, "Settings/FindUs").FromTop(Sizes.HeaderHeight / 2);
        var places = Line(social, Sizes.Small, Sizes.Margin).FromBottom(Sizes.Small / 2);
        (screen.socialGroup, screen.facebookButton, screen.instagramButton) = (social.GameObject, Place("Friends"), Place("Heart"));
        (screen.youtubeButton, screen.twitterButton) = (Place("Arrow_Right"), Place("Chat"));

        var terms = Build.Group(room, "Terms").SetSize(Sizes.DialogRoom, Sizes.Small + 8);
        Build.SeamLine(terms, Sizes.DialogRoom).Tinted(thread).FromTop(Sizes.DenseGap);
        var links = Line(terms, Sizes.BarHeight, 160).FromBottom(Sizes.BarHeight / 2);
        (screen.termsGroup, screen.termsButton, screen.privacyButton) =
            (terms.GameObject, Link(links, "Policy/TermsOfService"), Link(links, "Policy/PrivacyPolicy"));
        // Empty until OnOpen writes the version into it.
        screen.versionText = Build.Note(room, "", color: Look.SoftInk);
        // Presses on the version text are counted by this component. The report button below
        // starts hidden and appears at the tenth press, provided no pause between presses was
        // longer than ten seconds.
        var report = screen.GameObject.AddComponent<SendErrorReport>();
        screen.versionText.OnPress(report.OnTapError);
        report.reportButton = Build.Button(room, Tone.Red, "Report/Write", report.OnReportClicked, Sizes.Half, Sizes.Small).Arriving().GameObject;
        report.reportButton.SetActive(false);
        return screen.GameObject;

        UIButton Place(string sign) => Build.SignButton(places, Tone.Blue, sign);
    }

    static Image Row(Component parent, string name, string sign, float width = Sizes.DialogRoom)
    {
        var row = Build.Inset(parent, width, Sizes.RowHeight, isLight: true);
        // The sign has to be added before the name, because Make fetches the sound sign as the
        // row's first child. It reaches from 28 to 116, and the name starts at 136.
        Build.Icon(row, Look.Piece($"Sign_{sign}"), 88).Left(28);
        Build.InkTitle(row, name, maxWidth: 232).Left(136);
        return row;
    }

    static UIToggle Switch(Component row) => Build.Switch(row, isOn: true).FromRight(116);

    /// <summary>
    /// The button, 280 wide and centred 160 from the right edge, covers 20 to 300; the text ends at
    /// 332, which leaves 32 between them. OnFocus fills in the text for both name and language.
    /// </summary>
    static (GameObject, Label, UIButton) Value(Component row) => (row.GameObject,
        Build.Note(row, "", Letters.Body, Look.Ink, 440).ForPlayers().Right(332),
        Build.Button(row, Tone.Blue, "Settings/Change", null, 280, Sizes.Small).FromRight(160, -2));

    static RectTransform Divider(Component parent, string text)
    {
        var line = Line(parent, Sizes.HeaderHeight, 32);
        // Line leaves this off by default, but the seam needs it: built with no width, it can grow
        // only if the group sets the widths.
        line.GetComponent<HorizontalGroup>()!.ControlChildWidth = true;
        Build.InkTitle(line, text, maxWidth: Sizes.Half);
        // The flexible width gives the seam whatever room the title leaves.
        Build.SeamLine(line, 0).Tinted(thread).GameObject.AddComponent<LayoutElement>().FlexibleWidth = 1;
        return line;
    }

    /// <param name="isShared">What stands in it shares its width.</param>
    static RectTransform Line(Component parent, float height, float spacing, bool isShared = false)
    {
        var line = Build.Group(parent, "Line").SetSize(Sizes.DialogRoom, height);
        // When shared, the group sets the widths of its children and spreads them over the line;
        // otherwise they keep their own and stand together in the middle.
        line.GameObject.AddComponent<HorizontalGroup>(row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth, row.ForceExpandWidth) = (spacing, ChildAlignment.MiddleCenter, isShared, isShared));
        return line;
    }

    static UIButton Tile(Component parent, string name, string picture)
    {
        // The width of 370 is what the tile is built with; the shared line it stands in then
        // controls it.
        var tile = Build.Button(parent, Tone.Blue, name, null, 370, TileHeight);
        tile.buttonText!.Wide(0, 72, Sizes.Gap).Place(0, 32).FontSize = Letters.Label;
        Build.Icon(tile, Look.Thing(picture), 148).Place(0, 42);
        return tile;
    }

    static UIButton Link(Component parent, string text)
    {
        var link = Build.Note(parent, text, Letters.Body, linkColor, 500);
        // A bar 4 high in the colour of the text serves as the underline.
        Build.Picture(link, null).Wide(0, 4).Tinted(linkColor);
        return link.Pressable();
    }
}
