/*
 * Builds the chat's view and the templates of its lines. Settings picks the line templates for a
 * room, each made by a function such as SystemLine or MailLine and registered through Cell, while
 * MakeView builds the list, the writing row and the notice about the connection. The makers only
 * create widgets and hand them to the public fields of the view and message classes; those classes
 * write the words, fit the heights and attach most of the actions later. A field that a maker
 * leaves null must therefore be one its class can do without.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona.Kit;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.UI.MetaUI;

/// <summary>The dress of the chat: who we are above, the talk in the middle, the player's own word below.</summary>
static class ChatTemplates
{
    public const string View = "ChatView";

    /// <summary>
    /// EntryHeight is both the height of the writing bar and the space kept free under the talk, so
    /// the two always meet.
    /// </summary>
    const float EntryHeight = 200, SendWidth = 256;

    /// <summary>
    /// Outside a guild room the mail and donation templates are null, and UIChatView then makes
    /// neither rulers nor cells for them.
    /// </summary>
    public static UIChatView.ViewSettings Settings(ChatRoomType room)
    {
        bool isGuild = room == ChatRoomType.GUILD;
        return new()
        {
            roomType = room,
            roomColor = Look.Pale,
            uiSysMsgPrefab = Cell(SystemLine),
            uiMyMsgPrefab = Cell(static () => Bubble<UIChatMessagePlayer>(isOwn: true)),
            uiPlayerMsgPrefab = Cell(isGuild ? MatesBubble : static () => Bubble<UIChatMessagePlayer>(isOwn: false)),
            uiGuildMailPrefab = isGuild ? Cell(MailLine) : null,
            uiDonationRequestPrefab = isGuild ? Cell(UIChatMessageGuildDonation.Make) : null,
        };

        // The search by base class finds whichever kind of message the maker has put on its root
        // object, so each maker must return a component of that root.
        static UIChatMessage Cell(Func<UIChatMessage> make) => Templates.Build(() => make().GameObject).GetComponent<UIChatMessage>()!;
    }

    /// <summary>The plate at the top of a room.</summary>
    public static Plate Head(Component tab, float height) =>
        Build.Patch(tab, Tone.Purple, Sizes.Column, height).FromTop(Sizes.BelowBand + height / 2).Named("Head");

    /// <summary>All the room under a head. The lines slide away beneath its edge.</summary>
    public static RectTransform Below(Plate head)
    {
        // The head's lower edge lies at BelowBand plus its height, and the room begins one Margin
        // above that. Lines thus vanish behind the head and not at a visible gap.
        var room = Build.Group(head.Transform.Parent!, "Room").Fill(0, 0, 0, Sizes.BelowBand + head.Rect.Size.Y - Sizes.Margin);
        // First among its siblings, the room is drawn before the head, which then covers the
        // lines.
        room.SiblingIndex = 0;
        return room;
    }

    /// <summary>Says what is being waited for, beside a clock that rocks.</summary>
    public static RectTransform Waiting(Component parent, StringParamLoc what, out LocalizedLabel words, out GameObject spinner)
    {
        // The parts stand side by side with a Gap between them. The caller places the returned
        // line and may change words and spinner afterwards.
        var line = Build.Group(parent, "Waiting").SetSize(Sizes.Column, Sizes.Small).Abreast(Sizes.Gap);
        spinner = Build.Spinner(line).GameObject;
        words = Build.Title(line, what, Letters.Label, Sizes.DialogRoom).Tinted(Look.Pale);
        return line;
    }

    /// <summary>The root of a kind of line.</summary>
    public static T Line<T>(float height = Sizes.RowHeight) where T : UIChatMessage, new() =>
        GameObject.WithRect(typeof(T).Name).Rect.SetSize(Sizes.Column, height).GameObject.AddComponent<T>();

    [Template(UIMainPageSocial.Bundle, View)]
    static GameObject MakeView()
    {
        var view = GameObject.WithRect(View).Rect.Fill().GameObject.AddComponent<UIChatView>();
        (view.chatRefRect, view.chatPanel) = (view.GameObject.Rect, Build.Group(view, "Panel").Fill());
        var talk = Build.Group(view.chatPanel, "Talk").Fill(0, EntryHeight, 0, 0);
        view.chatScroller = Build.RecyclingList(talk, Sizes.Gap, Sizes.Gap);
        (view.chatScroller.restsAtEnd, view.chatScroller.paddingStart) = (true, Sizes.Margin + Sizes.BelowBand);
        // Parent of the copies that only measure lines. It sits inside the talk but is switched
        // off below, so the copies do not show.
        view.sizeTestContainer = Build.Group(talk, "Rulers");
        view.emptyChatPanel = Build.EmptyState(talk, Look.Thing("Nav_Social"), "Chat/Empty", "Chat/EmptyAdvice").Arriving().GameObject;
        view.sizeTestContainer.GameObject.SetActive(false);
        // Stays hidden until a reload finds a connected room without lines; before that nobody can
        // tell whether it is empty.
        view.emptyChatPanel.SetActive(false);
        WayDown(view, talk);

        var entry = Build.Fade(view.chatPanel, Color.Hex(0x1B1240), Color.Hex(0x150D2C)).Wide(0, EntryHeight).Named("Entry");
        entry.RaycastTarget = true;
        view.msgInputPanel = Build.Group(entry, "Writing").SetSize(Sizes.Column, Sizes.Small).Place(0, Sizes.DenseGap).GameObject.AddComponent<UIWidget>();
        // The width is what the send button and one Gap leave of the column, so changing SendWidth
        // resizes both together.
        view.msgInputField = Build.Field(view.msgInputPanel, "", Sizes.Column - SendWidth - Sizes.Gap, MaxLetters).Left(0);
        view.sendButton = Build.Button(view.msgInputPanel, Tone.Blue, "Chat/Send", null, SendWidth, Sizes.Small).Right(0);
        view.deactivatePanelsWhenDisconnected = [view.msgInputField.GameObject];
        // Shares the place of the writing row, so showing both at once would lay one over the
        // other.
        view.connectionPanel = Waiting(entry, "Chat/Reconnecting", out view.connectText, out view.connectSpinner).Place(0, Sizes.DenseGap).GameObject;
        return view.GameObject;
    }

    static void WayDown(UIChatView view, RectTransform talk)
    {
        // Measured to the middle of the corner. Were Column 1000 and Small 100, it would sit 450
        // right of centre and end at 500, flush with the column's edge.
        var corner = Build.Group(talk, "WayDown").SetSize(Sizes.Small, Sizes.Small).FromBottom(Sizes.Gap + Sizes.Small / 2, (Sizes.Column - Sizes.Small) / 2);
        // Starts hidden; UIChatView.OnScrolled shows it once the reader is far enough from the
        // end.
        var panel = view.scrollToBotPanel = corner.GameObject.AddComponent<UIWidget>(static made =>
            (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, 0.15f, 0.12f));
        view.scrollToBotButton = Build.SignButton(Build.Group(corner).Fill().Popping(panel), Tone.Blue, "Arrow_Down");
        view.scrollToBotNewText = Build.Tag(corner, Tone.Red, "Chat/NewLines", Letters.Caption).At(1, 1).Place(Sizes.DenseGap, 44).Arriving().GameObject;
    }

    /// <summary>
    /// The speech's own widgets are also entered in the general message fields, so the base class
    /// can write words and age without knowing about bubbles. The speech itself is kept because the
    /// player's Fit measures through it.
    /// </summary>
    static T Bubble<T>(bool isOwn) where T : UIChatMessagePlayer, new()
    {
        var cell = Line<T>();
        var speech = cell.speech = Build.Speech(cell, isOwn);
        (cell.plate, cell.msgText, cell.timeText, cell.playerNameText) = (speech.GameObject.Rect, speech.Words, speech.Age, speech.Who);
        (cell.nameHighlight, cell.copyButton) = (speech.Who.Highlightable(), speech.Bubble.Pressable());
        // Relies on the bubble carrying a PressMotion by now; without one this line throws.
        speech.Bubble.GetComponent<PressMotion>()!.Sunk = 0.98f;
        return cell;
    }

    /// <summary>
    /// The name is held to 460 and the role to 300 so that both find room in one head line. The
    /// cast needs the speaker's label to be a LocalizedLabel.
    /// </summary>
    static UIChatMessage MatesBubble()
    {
        var cell = Bubble<UIChatMessagePlayerGuild>(isOwn: false);
        ((LocalizedLabel)cell.speech.Who).MaxWidth = 460;
        // Only the height of -30 lasts: Fit moves the role sideways to the end of the name.
        cell.roleText = Build.Note(cell.speech.Bubble, "", maxWidth: 300).At(0, 1).Place(0, -30).Named("Role");
        return cell;
    }

    /// <summary>
    /// Has no timeText, so its age is never written. The plate's first width is provisional, as
    /// UIChatMessageSystem.Fit narrows it to the words.
    /// </summary>
    static UIChatMessage SystemLine()
    {
        var cell = Line<UIChatMessageSystem>();
        (cell.plate, cell.padding) = (Build.Hollow(cell, Sizes.Half, 72).Rect, Sizes.Gap);
        cell.msgText = Build.Body(cell.plate, "", Sizes.DialogRoom, Letters.Caption).ForPlayers().Tinted(Look.Pale);
        (cell.msgText.Alignment, cell.copyButton) = (TextAlignment.MiddleCenter, cell.plate.Pressable());
        return cell;
    }

    /// <summary>
    /// Leaves copyButton null, so OnCreated attaches no menu and no copying to this line.
    /// </summary>
    static UIChatMessage MailLine()
    {
        const float edge = Sizes.PlatePadding, picture = 152, age = 240;
        var cell = Line<UIChatMessageGuildMail>();
        // The padding set below is all the height that is not words: an edge above and one below,
        // a Gap and the row of buttons.
        var plate = Build.Patch(cell, Tone.Dark, Sizes.Column, Sizes.TaskRow);
        (cell.plate, cell.padding) = (plate.Rect, edge * 2 + Sizes.Gap + Sizes.Small);
        Build.Icon(plate, Look.Thing("Mail"), picture).Left(edge);
        float start = edge + picture + Sizes.RowPadding;
        // The words begin right of the picture and stop 240 short of the right edge, which keeps
        // the age clear of them.
        cell.msgText = Build.Paragraph(plate, "", Sizes.Column - start - edge - age, Color.White).ForPlayers().At(0, 1).Place(start, -edge);
        cell.timeText = Build.Note(plate, "", maxWidth: age - Sizes.Gap).At(1, 1).Place(-edge, -edge);
        // Gets no action here; UIChatMessageGuildMail.OnCreated adds those for accepting and
        // rejecting.
        cell.acceptButton = Answer(Tone.Green, "Word/Accept", 0);
        cell.rejectButton = Answer(Tone.Red, "Word/Reject", 1);
        var profile = Answer(Tone.Blue, "PlayerProfile/ViewProfile", 2);
        cell.uiPlayerProfile = profile.GameObject.AddComponent<UIPlayerProfile>(made => made.button = profile);
        return cell;

        // Counts the buttons from the right. With a Gap of 20 they would start 0, 384 and 768
        // further in than the edge, so a new button takes the next number.
        UIButton Answer(Tone tone, string term, int fromRight) =>
            Build.Button(plate, tone, term, null, 364, Sizes.Small).At(1, 0).Place(-edge - fromRight * (364 + Sizes.Gap), Sizes.Margin);
    }
}
