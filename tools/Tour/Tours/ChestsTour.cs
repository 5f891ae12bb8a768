/*
 * Drives the game through its chest features as a player would, tapping, waiting for sights and
 * checking the player's record. Play runs the scenes in a fixed order, and later ones lean on what
 * earlier ones leave: the locksmith's three chests are used up one by one, and the bounty's twelve
 * kills are prepared a scene before they are claimed. Watch and Hurry are the two ways through an
 * opening ceremony. Both wait for the view to start and finish in the lobby, so they belong right
 * after the press that starts a ceremony.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("chests", "A newcomer opens chests and finds heroes; one who owns everything pays for the wait, takes the bounty and spins the wheel")]
sealed class ChestsTour : Tour
{
    /// <summary>
    /// Page names already pictured, shared by all calls of Watch. TheFirstChests also reads it as
    /// proof that a "new hero" page came up.
    /// </summary>
    readonly HashSet<string> admired = [];

    static UIChestOpeningView? View => UIChestOpeningView.instance;
    int Gems => Record.GetResourceCount(SpecType.GEMS);
    /// <summary>
    /// A null slot counts as empty here, since null == false is false.
    /// </summary>
    int Chests => Record.chestUnlocks!.slots!.Count(static slot => slot?.IsEmpty() == false);

    static Sight InSlot(Sight sight) => sight.Near(Thing<UIChestUnlockSlot>());

    protected override void Play()
    {
        OpenGame();
        TheFirstChests();
        TheFreeChests();
        TheLocksmith();
        OneWhoOwnsEverything();
        TheBounty();
        TheWheelAndRareThings();
        TheArenasChests();
    }

    void TheFirstChests()
    {
        int gold = Record.GetResourceCount(SpecType.GOLD);
        Tap(InSlot("Chest/Open"));
        Watch();
        // Gold is compared with its earlier amount because the loot's exact size is not fixed
        // here. One filled slot remains for the double press below.
        Check(Chests == 1 && Record.GetResourceCount(SpecType.GOLD) > gold && admired.Contains("new hero"));

        // The second press comes before the view covers the slot.
        var place = See(Thing<UIChestUnlockButton>());
        // See hands back the place it found, so the second press needs no new search.
        Hold(place, frames: 0);
        Hold(place, frames: 0);
        Hurry();
        Check(Chests == 0 && Count("Chest/WinOne") == 4);
    }

    void TheFreeChests()
    {
        for (int stock = 2; stock > 0; stock--)
        {
            Tap("Chest/Free");
            Hurry();
        }
        Check(!Sees("Chest/Open"));
        Admire("bounty");
        // The wait is read from the game's own data, so the scene follows a changed cooldown.
        LetPass(TimeSpan.FromSeconds(ChestUnlockClientData.GetData()!.freeChestCooldownSec));
        See("Chest/Open");
    }

    void TheLocksmith()
    {
        // Without gems the attempt to open a waiting chest must end at the purchase page.
        Prepare(new() { Gems = 0, Chests = [ChestTypes.Silver, ChestTypes.King, ChestTypes.Golden] });
        // As shipped, all locks can run at once, and no chest ever waits.
        ChestUnlockClientData.GetData()!.maxUnlocks = 1;
        Tap("Chest/Unlock");
        See("Chest/UnlockQuestion");
        Tap("Chest/Unlock");
        // Three chests and a single lock: one is being unlocked, so two must wait.
        Until(() => IsInLobby && Count("Chest/Waiting") == 2);
        Admire("at work");

        Tap("Chest/Waiting");
        See("Chest/BusyHint");
        Admire("too dear");
        Tap("Chest/Open");
        See("IAP/PurchaseAssistTitle");
        // The refused purchase must leave everything as it was: no ceremony and all three chests.
        Check(View == null && Chests == 3);
        Press(Key.Escape);
        // The second Escape is meant for the dialog beneath, so the purchase page has to be gone
        // first.
        SeeNoMore("IAP/PurchaseAssistTitle");
        Press(Key.Escape);

        Tap(InSlot(Picture("Chest_Silver")));
        See("Chest/OpeningHint");
        Admire("countdown");
        LetPass(TimeSpan.FromMinutes(21));
        See("Chest/Ready");
        Tap("Chest/Open");
        Hurry();
        // With the silver chest gone the lock is free, and the two others offer to be unlocked
        // instead of waiting.
        Check(Chests == 2 && Count("Chest/Unlock") == 2);

        Prepare(new() { ChestOpeners = 2 });
        Tap(InSlot(Picture("Chest_King")));
        Admire("with a key");
        Tap("Chest/UseOpener");
        Hurry();
        Check(Record.GetResourceCount(SpecType.CHEST_OPENER) == 1 && Chests == 1);

        // The other key is gone, and only the server knows.
        World.Server.Prepare(Record.uid, new() { ChestOpeners = 0 });
        Tap(InSlot(Picture("Chest_Golden")));
        Tap("Chest/UseOpener");
        See("Word/Error");
        // The refusal must also correct the client: the question is still there, but the key is no
        // longer offered.
        Until(() => IsCalm && Sees("Chest/UnlockQuestion") && !Sees("Chest/UseOpener"));
        Press(Key.Escape);
        ArriveInLobby();
    }

    void OneWhoOwnsEverything()
    {
        // BountyKills is for TheBounty. The order of the chests matters as well: SuperMagical is
        // second, which makes it GetSlot(1) below.
        Prepare(Preparation.FarAdvanced with
        {
            Heroes = StarUnitData.GetAllStarUnitData()!.ToDictionary(static hero => hero.unitID, static hero => hero.GetMaxLevel()),
            TeamLevel = 20,
            BountyKills = 12,
            Chests = [ChestTypes.Magical, ChestTypes.SuperMagical, ChestTypes.Giant, ChestTypes.Wood],
        });
        Tap(InSlot(Picture("Chest_Magical")));
        Tap("Chest/Unlock");
        Until(() => IsInLobby && Count("Chest/Unlock") == 3);
        Tap(InSlot(Picture("Chest_SuperMagical")));
        Tap("Chest/Unlock");
        Until(() => IsInLobby && Count("Chest/Unlock") == 2);
        Tap(InSlot(Picture("Chest_SuperMagical")));
        int before = Gems, price = Record.chestUnlocks!.GetSlot(1)!.GetUnlockGemCost();
        See($"{price}");
        Tap("Chest/Open");
        Hurry();
        // The price read before the tap is an upper limit. With 100 gems and a price of 10, any
        // remainder from 90 to 99 passes.
        Check(Chests == 3 && Gems < before && Gems >= before - price);

        // The answer comes late, and the chest waits for it.
        StayAway(TimeSpan.FromHours(8));
        See(InSlot("Chest/Open"));
        Admire("ready");
        CutLine();
        Tap(InSlot("Chest/Open"));
        Until(() => View is { IsPlaying: true }, what: "the chest");
        Tap(At(0.5f, 0.5f));
        Frames(120);
        MendLine();
        // Both outcomes are accepted once the line is mended: the answer still arrives, or the
        // game asks to try again and needs one more tap.
        Until(() => Chests == 2 || Sees("Word/Retry"), seconds: 60);
        if (Sees("Word/Retry"))
            Tap("Word/Retry");
        Hurry();
        Check(Chests == 2);
    }

    void TheBounty()
    {
        Tap("Chest/Bounty");
        Hurry();
        // A claimed bounty has no kill count at all until its cooldown is over; then it starts
        // again from 0/12.
        Check(Record.bountyChest!.currentKills == null);
        StayAway(TimeSpan.FromSeconds(ChestUnlockClientData.GetData()!.bountyChestCooldownSec));
        See("0/12");
    }

    // Called for directly: the ways to them belong to the tours of the adverts, the pass and the store.
    void TheWheelAndRareThings()
    {
        Check(Record.chestUnlocks!.IsHaveLuckyDraw());
        CurrentPlayer.data!.chestUnlocks!.ServerWatchAdToLuckyDraw(static (_, loot) => LootGainManager.instance!.PlayLootGain(loot));
        See("ChestTypes/LuckyDraw");
        // The frames let the wheel get going, and atOnce takes the picture in mid-spin.
        Frames(270);
        Admire("wheel", atOnce: true);
        Hurry();
        var legend = StarUnitData.GetAllStarUnitData()!.First(static hero => hero.GetStarLevel() == 4);
        LootGainManager.instance!.PlayLootGain(LootData.Chest.ChestUnitShard(legend, 2));
        Frames(90);
        Admire("suspense", atOnce: true);
        Watch();
        LootGainManager.instance.PlayLootGain(
            [new LootData.Chest(SpecType.SKIN, 1, "PaladinDayOff"), LootData.Chest.ChestPerkNameHighlight(), LootData.Chest.ChestPerkBank(500)]);
        Watch();
    }

    void TheArenasChests()
    {
        UIOverlayManager.instance!.OpenChestContentsDialog(CurrentPlayer.arenaTier, null, null);
        Tap("ChestTypes/King");
        See("Chest/AtLeast");
        Admire("inside");
        Tap(Picture("Sign_Close"));
        ArriveInLobby();
    }

    /// <summary>Lets every page play to its end, and takes a picture of the first of each kind.</summary>
    void Watch()
    {
        // View may be null until the ceremony begins; the loop below relies on this wait.
        Until(() => View is { IsPlaying: true }, what: "the ceremony");
        while (View!.IsShowing)
        {
            Until(() => Sees("Chest/TapToGoOn") || Sees("Ad/NotNow"), what: "the next page");
            // Declining ends the ceremony, so the loop's condition is checked again at once.
            if (DeclineLuckyDraw())
                continue;
            // The order decides the name: a tier 4 page that also shows a new hero counts as
            // "legendary". Without a known sign, the first active child gives its name, or
            // "closed" if there is none.
            string page = Sees("Rarity/Tier4") ? "legendary" : Sees("Chest/NewHero") ? "new hero" : Sees("Chest/AllYours") ? "list"
                : View.itemsContainer.Children.FirstOrDefault(static page => page.GameObject.ActiveSelf)?.Name ?? "closed";
            if (admired.Add(page))
            {
                Frames(30);
                Admire(page);
            }
            Tap(At(0.5f, 0.5f));
            Frames(12);
        }
        ArriveInLobby();
    }

    /// <summary>
    /// Unlike Watch, this presses on without waiting for pages to finish. The limit of 300 presses
    /// turns a stuck ceremony into a failure instead of an endless loop.
    /// </summary>
    void Hurry()
    {
        Until(() => View is { IsPlaying: true }, what: "the ceremony");
        for (int press = 0; View!.IsShowing; press++)
        {
            Check(press < 300, "the ceremony to end");
            if (!DeclineLuckyDraw())
                Tap(At(0.5f, 0.62f));
        }
        ArriveInLobby();
    }

    /// <summary>
    /// Returns false when no draw is offered, and true once the offer is declined and the ceremony
    /// has closed.
    /// </summary>
    bool DeclineLuckyDraw()
    {
        if (!Sees("Ad/NotNow"))
            return false;
        Tap("Ad/NotNow");
        Until(() => !View!.IsShowing, what: "the ceremony to end");
        return true;
    }
}
