/*
 * Buys offers for money and for gems, lets a set run out, holds the treasury pass for a day and
 * ends with the news and an error report. The scenes share one purse and one clock, which only
 * moves forward, so their order matters. Purchases made on screen are followed by TakeLoot, which
 * taps any chests open and returns to the lobby. Sums are checked against the record, and the
 * offers' state against their manager.
 */
using System.IO.Compression;
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("offers", "Takes offers for buttons and gems, sees one run out, buys the treasury pass and claims it, and reads the news")]
sealed class OffersTour : Tour
{
    protected override Preparation Newcomer => new() { TeamLevel = 7, Gems = 2000, Trophies = 100 };

    int Gems => Record.GetResourceCount(SpecType.GEMS);

    static OrvSpecialOfferSubManager Offers => OrvSpecialOfferSubManager.instance!;

    /// <summary>
    /// The offer's id sits on the button's parent, so the button is found through it and not by its
    /// label, which other offers may share.
    /// </summary>
    static Sight Price(string id) => Thing<UI.UIButton>(button => button.Transform.Parent?.GetComponent<UISpecialOffer>()?.OfferId == id);

    protected override void Play()
    {
        OpenGame();
        WelcomesOffers = true;
        See("Offer/Title");
        Admire("popup");
        WelcomesOffers = false;
        Tap("Ad/NotNow");
        See("Store/NewOffers");
        Admire("teaser");
        Tap(Picture("Nav_Store"));
        See("Offer/Welcome");
        SeeNoMore("Store/NewOffers");
        Admire("offers");
        var (welcome, weekly) = (Offers.Sets[0], Offers.Sets[1]);

        Tap(Price(welcome.GetOffers().First().id));
        Tap("Word/Cancel");
        // The same offer is tapped again after the cancelled purchase, so the manager must first
        // be ready once more.
        Until(() => IsCalm && Offers.IsInit());
        Tap(Price(welcome.GetOffers().First().id));
        Tap(Mention("Till/Pay"));
        TakeLoot();
        Check(Gems >= 560);
        See("Word/Purchased");

        Tap(Price(weekly.GetOffers().First().id));
        TakeLoot();
        Until(() => Count("Word/Purchased") == 2);
        // The welcome offer was paid for at the till, so only the weekly offer's price may count
        // as gems spent.
        Check(Record.totalGemsSpent == weekly.GetOffers().First().cost!.dropCount);
        Admire("bought");

        // What is bought in the popup makes no news of the rest.
        Tap(Picture("Nav_Battle"));
        // Buys through the manager, with no tap and no page to wait for; the 60 frames below give
        // a wrong teaser time to appear.
        Offers.Purchase(weekly.GetOffers().Last().id, null);
        Until(() => Offers.IsInit() && Offers.offersHash != 0);
        Frames(60);
        Check(!Sees("Store/NewOffers"));
        Tap(Picture("Nav_Store"));

        // Jumps exactly to the end of the weekly set, whose title must then vanish from the open
        // store.
        LetPass(weekly.end - ServerTime.Now);
        SeeNoMore(weekly.name.term!);
        TheTreasury();
        TheNews();
    }

    void TheTreasury()
    {
        ArriveInLobby();
        ScrollTo("Store/Deals");
        Admire("treasury");
        Tap(Picture("Sign_Info").Near(Thing<UIMonthlyOfferRow>()));
        See("TreasuryPass/MissedDays");
        Admire("passes");
        Press(Key.Escape);
        int gems = Gems;
        Tap(Thing<UI.UIButton>(static button => button.Transform.Parent?.GetComponent<UIMonthlyOffer>()?.OfferId == "zarkona.treasury.high"));
        Tap(Mention("Till/Pay"));
        TakeLoot();
        See(Mention("TreasuryPass/DaysLeft"));
        Admire("pass held");
        Check(Gems == gems + 700);

        LetPass(TimeSpan.FromDays(1));
        See(Mention("TreasuryPass/DailyClaimDays"));
        // Nobody attacks a player of the first arena, or the news of it might come before the pass.
        World.Server.Prepare(Record.uid, new() { Trophies = 200 });
        LetPass(TimeSpan.FromHours(12));
        PvPManager.instance!.SetDirty();
        Admire("the next day");
        Tap("Word/Claim");
        Unpack();
        Until(() => UIPvPDefendHistory.instance is { isOpen: true });
        // The history page opens by itself after the claim, so this is the moment when gems still
        // in flight would be caught.
        Check(!LootGainManager.instance!.IsPlaying, "the gems have landed before a page covers their purse");
        Tap(Picture("Arrow_Left"));
        ArriveInLobby();
        // Counted from before the purchase: 700 gems at once and 60 from the first daily claim
        // make 760. That claim leaves 29.
        Check(Gems == gems + 760 && Offers.treasuryPassManager!.GetNumClaimsLeft() == 29);
    }

    void TheNews()
    {
        Tap(Picture("Nav_Battle"));
        Tap(Picture("Sign_Settings"));
        Tap("Word/News");
        See("News/Season/Title");
        Admire("news");
        // Closes the page and asks for it again in the same frame, with nothing awaited in
        // between.
        UIOverlayController.instance!.GetFrontOverlay()!.Close();
        GameNewsManager.instance!.ShowNews();
        Frames(60);
        Check(Sees("News/Season/Title"), "news that are asked for while they close come back");
        Press(Key.Escape);
        // Ten taps on the version text bring up the way to write a report.
        for (int i = 0; i < 10; i++)
            Tap(OrvRestAPI.GetVersionString());
        using var reporter = new CrashReporter(Path.Combine(DataPath.persistentDataPath, "errors.txt"));
        var account = OrvAuthService.instance!.GetAllAccounts(false).allAccounts.Single();
        // Writes the account's id and token into the log on purpose; the report must show stars in
        // place of both.
        OrvDebug.Log($"Careless: {account.customID} {account.cognitoOpenIDToken}");
        Tap("Report/Write");
        See("Report/Title");
        Admire("report");
        // Single demands exactly one report on disk and exactly one entry in it, and throws
        // otherwise.
        using (var report = ZipFile.OpenRead(Directory.GetFiles(DataPath.persistentDataPath, "DEBUG_*.zip").Single()))
            Check(new StreamReader(report.Entries.Single().Open()).ReadToEnd().Contains("Careless: *** ***\n"), "the report holds the log without its secrets");
        Tap("Word/Ok");
    }

    void TakeLoot()
    {
        Unpack();
        ArriveInLobby();
    }

    void Unpack()
    {
        // The answer is ignored, since a purchase need not hold a chest. If none opens, the loop
        // ends at once; otherwise it taps until the chests are gone, 300 times at most.
        Within(2, static () => UIChestOpeningView.instance is { IsPlaying: true });
        for (int press = 0; press < 300 && UIChestOpeningView.instance is { IsShowing: true }; press++)
            Tap(At(0.5f, 0.62f));
    }
}
