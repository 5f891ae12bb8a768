/*
 * Takes one player through everybody's room, a guild's room, giving and asking for cards, a cut
 * line and a restart. It acts through the screen and then compares what shows with the chat
 * history, the guild's donations and the cards in Record. The stories build on each other: the
 * line said on joining is looked for again after the reconnection, the request made in
 * AskAndCollect is settled at the restart, and "Back again." must survive it. GetInstance and the
 * instance properties are read afresh at each use, so nothing stale is held after a restart.
 */
using Orvane.Engine;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Server;
using static Orvane.SocketIO.Chat.ChatSubWorker;

namespace Orvane.Zarkona.Tours;

[Tour("chat", "Everybody's room and a guild's: talk, ask for cards, give and collect; the line drops and comes back")]
sealed class ChatTour : Tour
{
    protected override Preparation Newcomer { get; } = new() { Name = "Pipkin", TeamLevel = 5, CardsOfEach = 14 };

    static ChatSubWorker Chat => GetInstance()!;

    static GuildsSubManager Guilds => GuildsSubManager.instance!;

    /// <summary>
    /// Null both before the donations are loaded and when the player has no open request; the
    /// stories wait for or check either state by it.
    /// </summary>
    static dbGuildDonation? OwnRequest => Guilds.donations?.Find(request => request.pid == CurrentPlayer.uid);

    protected override void Play()
    {
        OpenGame();
        EverybodysRoom();
        JoinAndTalk();
        Give();
        AskAndCollect();
        TheLineDrops();
        NewsComesOutOfSight();
        CardsWaitAtTheNextStart();
    }

    /// <summary>
    /// Counts whole messages that match exactly, so a result of 1 shows that a line arrived and was
    /// not doubled.
    /// </summary>
    static int Lines(ChatRoomType room, string words) => Chat.GetChatHistory(room)?.Count(line => line.msg == words) ?? 0;

    int Cards(string hero) => Record.inventory!.GetItemCount(ItemType.UNIT_SHARD, hero);

    /// <summary>
    /// Sends with the Enter key; EverybodysRoom tries the button separately.
    /// </summary>
    void Say(string words)
    {
        Tap(Thing<UI.UIInputField>());
        Type(words);
        Press(Key.Enter);
    }

    void EverybodysRoom()
    {
        Tap(Picture("Nav_Social"));
        // Waited for before the tab is opened, since opening it marks the messages as read, which
        // is checked further down.
        Until(() => Chat.GetUnreadMessages(ChatRoomType.GLOBAL) > 0);
        Tap("MainView/Social/TabChat");
        Say("<size=300>Is this thing on, you shit?");
        // The size tag must come out as plain text instead of enlarging the line, and the swear
        // word as one asterisk for each of its four letters.
        See(Mention("size=300>Is this thing on, you ****?"));
        Check(Chat.GetUnreadMessages(ChatRoomType.GLOBAL) == 0);
        Type("The button sends too. A long line is as good as a short one, and its bubble grows until all the words have found room in it.");
        Tap("Chat/Send");
        See(Mention("found room in it"));
        Admire("everybody");

        // How many older lines there are is not known, so it pulls up to 20 times until the oldest
        // notice shows; the next wait fails if it never does.
        for (int pull = 0; pull < 20 && !Sees("Chat/Honesty"); pull++)
            Drag(At(0.5f, 0.68f), At(0.5f, 0.1f));
        See("Chat/Honesty");
        Admire("honesty");
        Tap(Picture("Arrow_Down"));
        // The arrow down must lead back to the newest lines, among them the one just sent.
        See(Mention("found room in it"));

        // The asterisks find the player's own censored line, whose menu is wanted.
        Tap(Mention("*"));
        Admire("menu");
        Tap(Words("PlayerProfile/ViewProfile").Near("Chat/CopyMessage"));
        Until(() => UIPlayerProfileView.instance is { isOpen: true } && IsCalm);
        Press(Key.Escape);
        ArriveInLobby();
        Tap("MainView/Social/TabMail");
        See("Word/OpenMail");
        Admire("mail");
    }

    void JoinAndTalk()
    {
        // The way there is the guild's tour.
        Guilds.ServerGuildsCall("join-request-open", new() { ["gid"] = 9_000_000 }, (_, _) => { }, false, true, true);
        See("Word/Request");
        See(Words(new Mordrel.Localize.StringParamLoc("Chat/Joined", (object?[])["Pipkin"]).ToString()));
        Say("Hello all. I brought spare cards.");
        // Only the newest line is looked at, and it must be a localized one whose term begins as
        // the answers do; the player's own words have no such term.
        Until(() => Chat.GetChatHistory(ChatRoomType.GUILD)?[^1].locMsg?.term?.StartsWith("Chat/Answer") == true, what: "a neighbour's answer");
        Admire("guild");
    }

    void Give()
    {
        ScrollTo(Words("MainView/Social/Donate"));
        Tap(Picture("Sign_Info"));
        See(Mention("GuildDonations/DailyPointsAdvice"));
        Admire("points");
        Tap(At(0.02f, 0.5f));
        SeeNoMore(Mention("GuildDonations/DailyPointsAdvice"));

        // The player's cards for each request are noted before giving, as it is not known which
        // request the tap will serve.
        var before = Guilds.donations!.ToDictionary(request => request.id, request => Cards(request.unitId!));
        int gold = Record.GetResourceCount(SpecType.GOLD);
        Tap("MainView/Social/Donate");
        Until(() => Record.GetResourceCount(SpecType.GOLD) > gold && Guilds.donationManager.dailyDonationPts > 0);
        // The request served is the one that now has a card. Single throws if there are none or
        // several, so no other request may have received exactly one by then.
        var given = Guilds.donations!.Single(request => request.GetTotalCardsReceived() == 1);
        // For example, 14 cards of that hero before must be 13 now.
        Check(Cards(given.unitId!) == before[given.id] - 1);
        Admire("given");
    }

    void AskAndCollect()
    {
        Tap("Word/Request");
        Tap(Thing<UIUnit>().Number(2));
        Admire("choice");
        Tap(Words("Word/Request").Near("Word/Info"));
        Until(() => OwnRequest != null);
        ScrollTo(Words("Word/You"));
        Admire("asked");

        string hero = OwnRequest!.unitId!;
        // Counted once the request stands and before time passes, so whatever comes on top is the
        // neighbours' gift.
        int had = Cards(hero);
        LetPass(TimeSpan.FromMinutes(2));
        See(Thing<UIDonationAutoPopup>());
        Admire("gift");
        // The cards must have grown by just what the request says it received, and by at least
        // one, or the first half would also hold when nothing came.
        Check(Cards(hero) == had + OwnRequest!.GetTotalCardsReceived() && Cards(hero) > had);
        SeeNoMore(Thing<UIDonationAutoPopup>());
    }

    void TheLineDrops()
    {
        const string Last = "Hello all. I brought spare cards.";
        // Kept to show after the reconnection that the history has not become shorter.
        int lines = Chat.GetChatHistory(ChatRoomType.GUILD)!.Count;
        CutLine();
        See("Chat/Reconnecting");
        Check(!Sees("Word/Request") && !Sees("Chat/Send"));
        Admire("down");
        // Opening and closing another screen makes the guild's page show itself anew without a
        // line; the talk must be gone from it then, but without the notice of an empty room.
        UIOverlayManager.instance!.OpenSettings();
        See("Settings/Credits");
        Press(Key.Escape);
        See("Chat/Reconnecting");
        SeeNoMore(Last);
        Check(!Sees("Chat/Empty"));
        Admire("only what the guild keeps");
        int mails = MailboxManager.instance!.GetMailCount();
        MendLine();
        // The hint of it reaches nobody.
        World.Server.Prepare(Record.uid, new() { Mails = [new() { type = nameof(Mail.MailType.SYS), msg = "Mail/Welcome" }] });
        // Proves that the chat was still down when the mail was made, so the mail must be found by
        // asking after the reconnection and not through a message.
        Check(!Chat.IsConnected());
        See("Chat/Send", seconds: 60);
        Until(() => MailboxManager.instance.GetMailCount() == mails + 1);
        Frames(30);
        // Fetching the history again must neither double the old line nor lose any.
        Check(Lines(ChatRoomType.GUILD, Last) == 1 && Chat.GetChatHistory(ChatRoomType.GUILD)!.Count >= lines);
        Say("Back again.");
        Until(() => Lines(ChatRoomType.GUILD, "Back again.") == 1);
        // Once in the history and once on the screen: a handler registered twice by the
        // reconnection would show the line twice.
        Check(Count("Back again.") == 1);
    }

    void NewsComesOutOfSight()
    {
        // The badge is whatever hangs at the watcher's anchor, so having a child there means that
        // it shows.
        static bool HasBadge() => UIMainView.instance!.GameObject.GetComponentInChildren<SocialNewAlertWatcher>()!.anchorAlert!.hasChild;
        Tap(Picture("Nav_Battle"));
        Frames(150);
        // Leaving the room read must not raise a badge by itself; after these 150 frames, one that
        // appears is due to the news.
        Check(!HasBadge());
        // The neighbours clap.
        World.Server.Prepare(Record.uid, new() { Trophies = 160 });
        Until(HasBadge);
        Check(Chat.GetUnreadMessages(ChatRoomType.GUILD) == 1);
        Tap(Picture("Nav_Social"));
        See(Words(Chat.GetChatHistory(ChatRoomType.GUILD)![^1].locMsg!.Value.ToString()));
        // Seeing the line must clear both the badge and the count, which may take some frames.
        Until(() => !HasBadge() && Chat.GetUnreadMessages(ChatRoomType.GUILD) == 0);
    }

    void CardsWaitAtTheNextStart()
    {
        var request = OwnRequest!;
        // Reckoned before the game closes, on the footing that the request is filled in the
        // meantime: with 17 cards, a maximum of 10 and 3 received, 24 are due.
        int due = Cards(request.unitId!) + (int)request.maxCount - request.GetTotalCardsReceived();
        // Nobody attacks a player of the first arena, the news of which would come first.
        World.Server.Prepare(Record.uid, new() { Trophies = 100 });
        CloseGame();
        // The hour passes while the game is closed, so the cards come in without the player and
        // must be announced at the next start.
        World.Jump(TimeSpan.FromHours(1));
        World.StartGame();
        See("GuildDonations/Received", seconds: 60);
        Frames(120);
        Admire("received");
        Tap("Word/Claim");
        ArriveInLobby();
        // Claiming must bring the whole remainder and also end the request, so that a new one can
        // be made.
        Check(Cards(request.unitId!) == due && OwnRequest == null);
        Tap(Picture("Nav_Social"));
        See("Word/Request");
        Check(Lines(ChatRoomType.GUILD, "Back again.") == 1);
    }
}
