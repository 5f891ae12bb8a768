/*
 * Carries one player through a season of the pass: free rewards, a skipped tier, the paid row, a
 * battle that fills the money box, and the turn of the season. The scenes build on each other's
 * points and gems, so the sums in the checks hold only in this order. Collect needs the pass open
 * with a reward waiting, and returns once the pass is in focus again; OpenPass starts from the
 * lobby.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("pass", "The pass opens, a tier is skipped, the front row bought, a battle fills the money box, and the season ends with the screen open")]
sealed class PassTour : FightingTour
{
    protected override Preparation Newcomer => new() { ArenaHeroesAtLevel = 14, Chests = [], Gems = 50 };

    static BattlePassSubManager Pass => BattlePassSubManager.instance!;

    protected override void Play()
    {
        OpenGame();
        // The newcomer is below level 4 and sees the pass locked; the Prepare that follows grants
        // just that level.
        See(new StringParamLoc("MainView/Warnings/UnlocksAt", [4]));
        Prepare(new() { TeamLevel = 4, PassPoints = 130 });
        OpenPass();
        Admire("tiers");
        // The index names the last free tier taken, so it is 0 after the first claim and 1 after
        // the second.
        Collect(() => Pass.dbBattlePass!.freeClaimIndex == 0);
        Collect(() => Pass.dbBattlePass!.freeClaimIndex == 1);
        Tap(Words("20").Near("BattlePass/UnlockTierTitle"));
        Tap("Word/Ok");
        // Skipping the tier lifts the points from 130 to the next full step of 200 and costs 20 of
        // the 50 gems.
        Until(() => Pass.Points == 200 && Record.GetResourceCount(SpecType.GEMS) == 30);
        TheFrontRowIsBought();
        ABattleFillsTheMoneyBox();
        TheSeasonEnds();
    }

    void TheFrontRowIsBought()
    {
        Tap("Word/Activate");
        See("IAP/battlepass.high");
        Admire("prices");
        Tap(Thing<UIButton>(static button => button == UIBattlePassPurchaseDialog.instance!.content!.purchaseButton));
        Tap(Mention("Till/Pay"));
        See("BattlePass/Yours");
        // The two tiers already taken in the free row are claimed again in the paid one. Each wait
        // ends before tier moves on, so the captured variable still holds the right number.
        for (int tier = 0; tier < 2; tier++)
            Collect(() => Pass.dbBattlePass!.premiumClaimIndex == tier);
        Check(Pass.IsHasNoAdsPerk() && Pass.GetGoldBankSize() == 3000);
        Admire("front row");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void ABattleFillsTheMoneyBox()
    {
        StepUp();
        FightToTheEnd();
        See(Thing<View.BattlePassEndGamePointsView>());
        Admire("points for kills");
        Tap("Word/Claim");
        ArriveInLobby();
        // The skipped tier left exactly 200 points, so anything above that was earned in the
        // battle.
        Until(() => Pass is { Points: > 200, dbBattlePass.goldBank: > 0 });
        Admire("lobby");
    }

    void TheSeasonEnds()
    {
        // Reckoned before the clock jumps, because the payout empties the money box into the purse
        // and the sum could not be had afterwards.
        int gold = Record.GetResourceCount(SpecType.GOLD) + Pass.dbBattlePass!.goldBank;
        OpenPass();
        LetPass(Pass.TimeLeft + TimeSpan.FromMinutes(1));
        See("BattlePass/BankPayout");
        Admire("money box");
        Tap("Word/Claim");
        Until(() => Record.GetResourceCount(SpecType.GOLD) == gold);
        // The offer to activate is back: what was bought belonged to the old season only, as did
        // the points.
        See("Word/Activate");
        Check(Pass.Points == 0 && !Pass.IsHasNoAdsPerk());
        Until(() => IsCalm && UIBattlePassView.instance!.isInFocus);
        Admire("the next season");
        TheOfferTurnsWithTheSeason();
        Press(Key.Escape);
        ArriveInLobby();
        Prepare(new() { PassPoints = 3000 });
        OpenPass();
        ScrollTo("100/200");
        Admire("encore");
    }

    void TheOfferTurnsWithTheSeason()
    {
        // Worked out at each call, so the second look expects the costume featured in the season
        // that has begun meanwhile, while the dialog stays open.
        static StringParamLoc Costume() => new("BattlePass/SkinName", [Skins.SkinData.GetSkinDataById(Pass.GetFeaturedSkinId())!.skinName]);
        Tap("Word/Activate");
        See(Costume());
        LetPass(Pass.TimeLeft + TimeSpan.FromMinutes(1));
        Until(() => Pass.IsSeasonActive);
        See(Costume());
        Press(Key.Escape);
        Until(() => IsCalm && UIBattlePassView.instance!.isInFocus);
    }

    void OpenPass()
    {
        Tap("BattlePass/PremiumName");
        See("BattlePass/PaidLane");
        Until(() => IsCalm && Sees(Thing<UIBattlePassItem>()));
    }

    /// <summary>Takes the first reward that waits, and hurries its showing along.</summary>
    void Collect(Func<bool> isTaken)
    {
        Tap("Word/Claim");
        Until(isTaken);
        // Gives the showing time to take the focus from the pass, or the loop below would find it
        // in focus and stop too early.
        Frames(30);
        for (int taps = 0; taps < 80 && !UIBattlePassView.instance!.isInFocus; taps++)
        {
            Tap(At(0.5f, 0.93f));
            Frames(20);
        }
        Frames(45);
    }
}
