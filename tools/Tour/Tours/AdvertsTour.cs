/*
 * Plays each place where an advert can be watched, and at each first breaks it off or leaves it
 * unwatched before seeing one through, except at the lucky draw, which is only watched. Watch sits
 * through an advert and TapThrough sits through a chest ceremony; the stories in between check
 * Record or the screen for what the advert did or did not grant. They run in a fixed order, and
 * each one must end in the lobby, where the next one starts.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("adverts", "Watches posters and breaks them off: to hurry a chest, for a better free one, for the lucky draw and for another opponent")]
sealed class AdvertsTour : Tour
{
    protected override Preparation Newcomer => new() { Trophies = 100, Chests = [ChestTypes.Giant] };

    static UIChestOpeningView? View => UIChestOpeningView.instance;
    /// <summary>
    /// The button is looked up anew at each test, so the sight follows whichever opening view is
    /// current and finds none when there is no view.
    /// </summary>
    static Sight LuckyDraw => Thing<UI.UIButton>(static button => button == View?.luckyDrawButton);

    protected override void Play()
    {
        OpenGame();
        HurryAChest();
        TheBetterFreeChest();
        TheLuckyDraw();
        AnotherOpponent();
    }

    void HurryAChest()
    {
        Tap("Chest/Unlock");
        See("Chest/UnlockQuestion");
        Tap("Chest/Unlock");
        ArriveInLobby();
        See(Picture("Ad"));
        Admire("marked");
        // Both values are taken before any advert, as the later checks measure against them: a
        // broken-off one must leave unlockAt alone, a full one must bring it forward.
        var (opensAt, ads) = (Record.chestUnlocks!.GetSlot(0)!.unlockAt, MetaSettingsData.Settings.adsPerRefresh);
        Tap(Thing<UIChestUnlockButton>());
        See("Word/Skip");
        Admire("hurry");
        Tap("Word/Skip");
        See("Ad/Stay");
        Press(Key.Escape);
        SeeNoMore("Ad/Stay");
        Until(() => IsCalm);
        Check(Record.chestUnlocks.GetSlot(0)!.unlockAt == opensAt);

        Tap("Word/Skip");
        Watch("poster");
        // The allowance starts at adsPerRefresh, so one advert seen through leaves one less; the
        // one broken off before must not have counted.
        Until(() => IsCalm && Record.ads!.numAds == ads - 1);
        Check(Record.chestUnlocks.GetSlot(0)!.unlockAt == opensAt - TimeSpan.FromSeconds(MetaSettingsData.Settings.adsChestOpenSpeedUpSec));
        // Emptying the allowance by hand reaches the "next in" notice without watching all the
        // rest.
        CurrentPlayer.data!.ads!.numAds = 0;
        See("Prefix/NextIn");
        Admire("none left");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void TheBetterFreeChest()
    {
        // Two free chests are opened plainly, because the offer of a better one is expected only
        // with the third, after the cooldown.
        for (int i = 0; i < 2; i++)
        {
            Tap("Chest/Free");
            TapThrough();
        }
        LetPass(TimeSpan.FromSeconds(ChestUnlockClientData.GetData()!.freeChestCooldownSec));
        Tap("Chest/Free");
        See("Ad/UpgradeQuestion");
        Admire("upgrade");
        Tap("Store/Watch");
        Tap("Ad/BreakOff");
        ArriveInLobby();
        // An index of 2 stands for the two chests already opened: breaking off has not used up the
        // third, so it can be tapped again below.
        Check(Record.freeChest!.freeChestIndex == 2);

        Tap("Chest/Free");
        Tap("Store/Watch");
        Watch("second poster");
        Until(() => View?.ZKChest?.chestType == ChestTypes.Silver, what: "the better chest");
        TapThrough();
    }

    void TheLuckyDraw()
    {
        // Whether a chest brings a lucky draw is not settled beforehand, so wooden chests are
        // unlocked and opened one after another until the button shows.
        while (!Sees(LuckyDraw))
        {
            Prepare(new() { Chests = [ChestTypes.Wood] });
            Tap("Chest/Unlock");
            See("Chest/UnlockQuestion");
            Tap("Chest/Unlock");
            ArriveInLobby();
            // Four minutes of game time must be enough for the wooden chest to be ready, else
            // there is no "open" to tap.
            LetPass(TimeSpan.FromMinutes(4));
            Tap(Words("Chest/Open").Near(Thing<UIChestUnlockSlot>()));
            TapThrough();
        }
        Admire("lucky draw");
        Tap(LuckyDraw);
        Watch("third poster");
        Until(() => View?.ZKChest?.chestType == ChestTypes.LuckyDraw, what: "the wheel");
        TapThrough();
        Check(!Record.chestUnlocks!.IsHaveLuckyDraw());
    }

    void AnotherOpponent()
    {
        var another = Thing<UI.UIButton>(static button => button == UIMatchmakingView.instance?.rerollButton);
        Tap("Word/Battle");
        Tap(another);
        Tap("Ad/BreakOff");
        SeeNoMore("Ad/Stay");
        // The button must survive the broken-off advert; only after a watched one does it go,
        // which the last wait of this method checks.
        See(another);
        Admire("opponent");
        Tap(another);
        Watch("fourth poster");
        Until(() => IsCalm && !Sees(another), what: "the last opponent");
    }

    /// <summary>
    /// Never taps: the button to stay appears with the advert and goes when it has run out, so its
    /// going is the sign of an advert seen through.
    /// </summary>
    void Watch(string picture)
    {
        See("Ad/Stay");
        Frames(60);
        Admire(picture, atOnce: true);
        SeeNoMore("Ad/Stay");
    }

    void TapThrough()
    {
        Until(() => View is { IsPlaying: true }, what: "the ceremony");
        // Stops early at a lucky draw, as another tap in the middle could pass it by. The ceremony
        // is then still open, so the lobby is awaited only when the view has closed.
        while (View!.IsShowing && !Sees(LuckyDraw))
            Tap(At(0.5f, 0.62f));
        if (!View.IsShowing)
            ArriveInLobby();
    }
}
